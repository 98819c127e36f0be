#include "social/battles/PlayWithFriendManager.h"

#include "core/ShardConfigInfo.h"
#include "core/TimeHelper.h"

namespace bowling {

static float Now() { return TimeHelper::realtimeSinceStartup(); }

// ---- the player's own challenge ------------------------------------------------------------------------------------

void PlayWithFriendManager::ReadyFriendBattle(OpponentInfo opponent, bool isFacebookOnlineBattle) {
    m_isFacebookOnlineBattle = isFacebookOnlineBattle;
    m_isMyChallange          = true;
    m_currentOpponentInfo    = std::move(opponent);
    m_cancelOpponentInfo.reset();
}

void PlayWithFriendManager::PlayFriendBattle(int stageId) {
    m_isMyChallange                  = true;
    m_currentStageID                 = stageId;
    m_playFriendBattleWaitingEndTime = Now() + ShardConfigInfo::Instance()->FriendBattleWaittingPeriod();
    ClearRecieveFriendBattle();
}

void PlayWithFriendManager::CancelFriendBattle() {
    m_currentOpponentInfo.reset();
    m_cancelOpponentInfo.reset();
    m_currentStageID = 0;
}

float PlayWithFriendManager::FriendBattleWaitingRemainTime() const {
    return std::max(m_playFriendBattleWaitingEndTime - Now(), 0.f);
}

// ---- one that has come ---------------------------------------------------------------------------------------------

void PlayWithFriendManager::PlayRecieveFriendBattle() {
    if (!m_isRecieved) return;
    m_isMyChallange       = false;
    m_currentOpponentInfo = m_receiveOpponentInfo;
    m_currentStageID      = m_receiveStageID;
    ClearRecieveFriendBattle();
}

void PlayWithFriendManager::RefuseRecieveFriendBattle() {
    CancelFriendBattle();
    ClearRecieveFriendBattle();
}

void PlayWithFriendManager::ClearRecieveFriendBattle() {
    m_isRecieved = m_isFacebookOnlineBattle = false;
    m_receiveOpponentInfo.reset();
    m_receiveStageID = 0;
    m_receiveEndTime = 0;
}

void PlayWithFriendManager::CancelFriendBattleFromRequester() {
    if (m_receiveOpponentInfo) m_cancelOpponentInfo = m_receiveOpponentInfo;
    ClearRecieveFriendBattle();
}

bool PlayWithFriendManager::IsRecieved() const { return m_isRecieved && Now() < m_receiveEndTime; }

}  // namespace bowling
