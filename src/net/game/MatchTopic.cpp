#include "net/game/MatchTopic.h"

#include "core/GameManager.h"
#include "net/game/Sending.h"
#include "ui/PopupUI.h"

namespace bowling {

using CommonDefine::GameMode;

// ---- to and from the lane ------------------------------------------------------------------------------------------

void MatchTopic::JoinLane(GameMode gameMode, int stageID, bool bIsNewJoin, int i32ChallengeID) {
    m_laneState = LaneState::None;
    Send(&C2GS::JoinLaneReq, GameModeToByte(gameMode), static_cast<uint8_t>(stageID), bIsNewJoin, m_isSawVideo, i32ChallengeID);
}

uint8_t MatchTopic::GameModeToByte(GameMode gameMode) {
    if (gameMode == GameMode::Single) return 1;
    const bool isWithFriend = gameMode == GameMode::PlayWithFriends || gameMode == GameMode::TrickShotPlayWithFriends ||
                              gameMode == GameMode::QuickfireWithFriends;
    return isWithFriend ? 2 : 0;
}

void MatchTopic::CancelJoinLane() {
    m_laneState = LaneState::None;
    Send(&C2GS::NotifyCancelJoinLane, OwnPID());
}
void MatchTopic::LeaveLane() {
    m_laneState = LaneState::None;
    Send(&C2GS::NotifyLeaveLane, OwnPID());
}
void MatchTopic::ReBattle() { Send(&C2GS::ReBattleReq, OwnPID()); }
void MatchTopic::StageUserCntReq() { Send(&C2GS::StageUserCntReq); }

void MatchTopic::LaneStep() {
    if (m_laneState == LaneState::Ready && m_isGameReadyComplete) {
        m_laneState = LaneState::WaitServer;
        Send(&C2GS::ReadyToStartAck, OwnPID(), m_isSawVideo);
        m_isGameReadyComplete = m_isSawVideo = false;
    } else if (m_laneState == LaneState::WaitAction && m_isGameReadyActionComplete) {
        m_laneState                 = LaneState::Ready;
        m_isGameReadyActionComplete = false;
    }
}

// ---- in the match --------------------------------------------------------------------------------------------------

void MatchTopic::StartRound() {
    if (GameManager::Instance()->IsTournament())
        Send(&C2GS::NotifyThrowBallForTournament);
    else
        Send(&C2GS::StartRound);
}

void MatchTopic::SendScore(uint8_t turnType, int score, int pinFallCount, const std::vector<bool>& pinStates, bool isGutter) {
    Send(&C2GS::SendScore, OwnPID(), turnType, score, pinFallCount, pinStates, isGutter);
}
void MatchTopic::SendScore_PinExpansion(uint8_t turnType, int score, int pinFallCount, const std::vector<uint8_t>& pinStates,
                                        bool isGutter) {
    Send(&C2GS::SendScore_PinExpansion, OwnPID(), turnType, score, pinFallCount, pinStates, isGutter);
}
void MatchTopic::SendScore_QuickFire(int, int btPinFallCount, const std::vector<uint8_t>& listPinState, bool bIsGutter) {
    Send(&C2GS::SendScore_QuickFire, OwnPID(), btPinFallCount, listPinState, bIsGutter);
}

void MatchTopic::UseItem(CommonDefine::InGameItem item, bool isPurchase) { Send(&C2GS::UseItemReq, OwnPID(), item, isPurchase); }
void MatchTopic::UseItemSkillReq(int i32ItemID, int i32EffectID) { Send(&C2GS::UseItemSkillReq, i32ItemID, i32EffectID); }
void MatchTopic::RollBackFrameReq(bool bIsSkillRollBack) {
    m_bIsSkillRollBack = bIsSkillRollBack;
    PopupUI::OpenTouchDefence(0);
    Send(&C2GS::RollBackFrameReq);
}
void MatchTopic::NotifyPickupQuestionBox(int id) { Send(&C2GS::NotifyPickupQuestionBox, id); }
void MatchTopic::SendChat(const std::string& message) { Send(&C2GS::SendChat, OwnPID(), message); }
void MatchTopic::UserPingReq(const std::vector<int>& listUserPID) { Send(&C2GS::UserPingReq, listUserPID); }

// ---- what the server says ------------------------------------------------------------------------------------------

void MatchTopic::Listen(OrventoGS2C::Stub& server) {
    server.NotifyNextPlayer.Tell(NotifyNextPlayer);
    server.NotifyPlayQuickFireResult.Tell(NotifyPlayQuickFireResult);
    server.NotifyOpponentPlayQuickFireResult.Tell(NotifyOpponentPlayQuickFireResult);
    server.NotifyExpiredReBattleWaittingTime.Tell(NotifyExpiredReBattleWaittingTime);
    server.UserPingAck.Tell(UserPingAck);
    server.NotifyUseItemSkillAck.Tell(m_UseSkillAck);
}

}  // namespace bowling
