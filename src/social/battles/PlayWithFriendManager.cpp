/*
 * Keeps the state of battles between friends: the player's own challenge, one that has come in,
 * and a friend who came online. An own challenge goes from ReadyFriendBattle, which sets the
 * opponent, to PlayFriendBattle, which sets the stage and starts the wait.
 * NotifyReceiveFriendBattle refuses an incoming one, ignores it or stores it;
 * PlayRecieveFriendBattle then turns the stored one into the current battle, while the refusing
 * and cancelling methods drop it. Opponent and stage of the current battle are shared by both
 * ways, so each has to check what the other has left there.
 */
#include "social/battles/PlayWithFriendManager.h"

#include "core/PhaseManager.h"
#include "core/ShardConfigInfo.h"
#include "core/Utility.h"
#include "core/define/Modes.h"
#include "data/AccountManager.h"
#include "engine/math/Random.h"
#include "modes/stages/StageInfoManager.h"
#include "net/game/OVNetwork.h"
#include "protocol/FriendRecords.h"
#include "services/ABTestManager.h"
#include "social/battles/PlayWithFriendsUI.h"
#include "social/friends/FriendManager.h"

namespace bowling {

using CommonDefine::StageType;

// Both directions are dropped, so the next account finds neither a challenge of its own nor one
// meant for somebody else.
static const AccountSwitch::AtLogout logout([] {
    PlayWithFriendManager::Instance()->CancelFriendBattle();
    PlayWithFriendManager::Instance()->ClearRecieveFriendBattle();
});
static const AccountSwitch::AtChange change([] { PlayWithFriendManager::Instance()->OfflineChallenger = {}; });

// Until this has run, no incoming challenge reaches the manager.
void PlayWithFriendManager::Init() {
    OVNetwork::Instance()->AddNotifyReceiveFriendBattle(Bind<&PlayWithFriendManager::NotifyReceiveFriendBattle>(this));
}

// ---- the player's own challenge ------------------------------------------------------------------------------------

void PlayWithFriendManager::ReadyFriendBattle(OpponentInfo opponent, bool isFacebookOnlineBattle) {
    m_isFacebookOnlineBattle = isFacebookOnlineBattle;
    m_isMyChallange          = true;
    opponent.name            = Utility::ShownName(opponent.name, opponent.uid);
    // Just the opponent is known now. While the stage is still 0, the player counts as choosing,
    // which RefuseRecieveFriendBattle relies on.
    m_currentOpponentInfo    = std::move(opponent);
    m_cancelOpponentInfo.reset();
}

void PlayWithFriendManager::PlayFriendBattle(int stageId) {
    m_isMyChallange = m_isWaiting = true;
    m_currentStageID              = stageId;
    m_waiting                     = Countdown(ShardConfigInfo::Instance()->FriendBattleWaittingPeriod());
    // Whoever sends a challenge gives up the one that has come, and its popup closes.
    ClearRecieveFriendBattle();
}

// Leaves a received challenge alone; ClearRecieveFriendBattle is for that.
void PlayWithFriendManager::CancelFriendBattle() {
    m_currentOpponentInfo.reset();
    m_cancelOpponentInfo.reset();
    m_currentStageID = 0;
}

// ---- one that has come ---------------------------------------------------------------------------------------------

/// Two friends have asked each other, and both wait. They meet where it costs less; in the same hall the server has them meet.
static bool IsBetter(const StageInfo& his, int mine) {
    // Fees are compared first, then ids. His 500 chips beat my 1000; at 500 each, id 3 beats id 7.
    // Both devices thus reach the same choice and just one of them moves. The same stage isn't
    // better, so neither does. If the player's own stage is unknown, his is taken.
    const auto stage = StageInfoManager::Instance()->GetStageInfo(mine);
    return !stage || std::tie(his.entryChip, his.id) < std::tie(stage->entryChip, stage->id);
}

void PlayWithFriendManager::NotifyReceiveFriendBattle(const CUserMatchingInfo& info) {
    const auto stage       = StageInfoManager::Instance()->GetStageInfo(info.i32StageID);
    const bool isTrickShot = stage && stage->stageType == StageType::TrickShot;
    const bool isMutual    = m_currentOpponentInfo && m_currentOpponentInfo->pid == info.i32OpponentPID;
    // Having chosen an opponent, the player is taken for everybody but that one, even before a
    // stage is set.
    const bool isTaken     = m_currentOpponentInfo && !isMutual;
    // Refused at once, so the challenger gets an answer, when the player is taken, the stage is
    // unknown here, or it is a trick shot while those are switched off.
    if (isTaken || !stage || (isTrickShot && !ABTestManager::Instance()->GetTrickshotEnable()))
        return OVNetwork::Instance()->RefuseFriendBattleReq(info.strOpponentUID.text, info.i32ServerID, info.i32StageID);
    const bool isReady   = isMutual && PhaseManager::Instance()->IsInGamePhase(true, false, true);
    const bool isWaiting = isReady && m_isWaiting;
    // Neither stored nor refused: the player's own challenge goes on, and by the same comparison
    // the friend is the one to move.
    if (isWaiting && !IsBetter(*stage, m_currentStageID)) return;
    m_isRecieved          = true;
    m_receiveOpponentInfo = {info.strOpponentUID.text, info.i32OpponentPID,
                             Utility::ShownName(info.strOpponentNickName, info.strOpponentUID.text), info.strOpponentFBUID,
                             info.strOpponentCountryCode};
    m_receiveStageID      = info.i32StageID;
    m_receiveServerID     = info.i32ServerID;
    // The time left comes with the message, so a challenge that arrives late doesn't get a full
    // wait.
    m_receiving           = Countdown(info.i32RemainSec);
    m_isChangeServer      = info.bIsChangeServer;
    m_serverIP            = info.strServerIP;
    m_port                = static_cast<uint16_t>(info.nPort);
    m_isVIP               = info.IsOpponentVipMember;
    m_cancelOpponentInfo.reset();
    // Three ways on from here. If both wait, the battle starts at once on his stage; if the player
    // had chosen this friend but isn't waiting, the main menu comes first; otherwise the match
    // popup opens and asks.
    if (isWaiting) return PlayWithFriendsUI::PlayBattle(*stage);
    if (isReady) return PhaseManager::Instance()->ChangePhase(CommonDefine::Phase::Mainmenu);  // which shows it
    PlayWithFriendsUI::OpenGameMatch();
    // The challenge takes the place of an offer to play with a friend who came online.
    InitializeFacebookFriend();
}

void PlayWithFriendManager::PlayRecieveFriendBattle() {
    if (!m_isRecieved) return;
    m_isMyChallange       = false;
    m_isWaiting           = true;
    // Opponent and stage must be copied before ClearRecieveFriendBattle, which empties both.
    m_currentOpponentInfo = m_receiveOpponentInfo;
    m_currentStageID      = m_receiveStageID;
    ClearRecieveFriendBattle();
}

void PlayWithFriendManager::RefuseRecieveFriendBattle() {
    // With an opponent set and the stage still 0, the choice survives the refusal. With a stage
    // set, the player's own challenge is dropped as well.
    const bool isChoosing = m_currentOpponentInfo && !m_currentStageID;  // where to play with him, and goes on with that
    if (!isChoosing) CancelFriendBattle();
    ClearRecieveFriendBattle();
}

// Also forgets the friend who came online and closes the match popup, so every caller brings about
// both.
void PlayWithFriendManager::ClearRecieveFriendBattle() {
    m_isRecieved = m_isChangeServer = false;
    InitializeFacebookFriend();
    m_receiveOpponentInfo.reset();
    m_receiveStageID = 0;
    m_receiving      = {};
    m_serverIP.clear();
    m_port = 0;
    PlayWithFriendsUI::CloseGameMatch();
}

void PlayWithFriendManager::CancelFriendBattleFromRequester() {
    // Saved before the clearing resets it, so that it is still known who withdrew. If nothing had
    // come in, the earlier value stays.
    if (m_receiveOpponentInfo) m_cancelOpponentInfo = m_receiveOpponentInfo;
    ClearRecieveFriendBattle();
}

// ---- a friend who came online --------------------------------------------------------------------------------------

bool PlayWithFriendManager::InGameFacebookFriendBattleSetting(const FriendInfo* friendInfo, int64_t chip, int level) {
    // No friend counts as no stage. On false nothing has been changed, so an earlier offer stays
    // as it was.
    const auto stage = friendInfo ? GetPossibleStage(chip, level) : nullptr;
    if (!stage) return false;
    m_isFacebookOnlineBattle    = true;
    m_IngameFacebookFriendStage = stage;
    m_InGameFacebookFriend      = {friendInfo->uid, friendInfo->pid, friendInfo->name, friendInfo->facebookId,
                                   friendInfo->countryCode};
    return true;
}

void PlayWithFriendManager::InitializeFacebookFriend() {
    m_isFacebookOnlineBattle = false;
    m_InGameFacebookFriend.reset();
    m_IngameFacebookFriendStage = nullptr;
}

std::shared_ptr<StageInfo> PlayWithFriendManager::GetPossibleStage(int64_t chip, int level) {
    const AccountManager& account = *AccountManager::Instance();
    // Both must be able to enter, so the lower value of each counts. A friend with 3000 chips at
    // level 12 and a player with 5000 at level 8 are matched as 3000 chips at level 8.
    chip                          = std::min<int64_t>(chip, account.Chip);
    level                         = std::min<int>(level, account.Level);
    std::shared_ptr<StageInfo> best;
    for (const auto& stage : StageInfoManager::Instance()->GetStageInfos({StageType::Matching, StageType::TrickShot}, true)) {
        if (!stage->isAllowFriendBattle || !stage->IsPlayPossible(chip, level)) continue;
        const bool isEqual = best && stage->entryChip == best->entryChip;
        // The dearest stage possible wins, and a draw decides between equals. With fees of 100,
        // 500 and 500, the first 500 replaces the 100, and chance tells whether the second
        // replaces the first. If no stage fits, the result is null.
        if (!best || stage->entryChip > best->entryChip || (isEqual && Random::Range(0, 2) == 1)) best = stage;
    }
    return best;
}

}  // namespace bowling
