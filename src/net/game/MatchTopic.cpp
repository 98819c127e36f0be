/*
 * Leads the player into a match, through its turns and out again, as a chain of lane states driven
 * by the server's messages and by LaneStep. A call to the match enters the players and sets
 * WaitAction; LaneStep goes on to Ready and then WaitServer as the game reports its preparations
 * done; the server's start sets Game and its result sets Result. Leaving or an expired wait drops
 * the state to None, and messages that prepare or start a match are then ignored if the player is
 * no longer in the lane. Inside the match, throws, items and chat go out as messages, and the
 * answers are passed on to listeners.
 */
#include "net/game/MatchTopic.h"

#include "core/GameManager.h"
#include "data/awards/AchievementManager.h"
#include "data/awards/MissionManager.h"
#include "engine/loop/Time.h"
#include "modes/obstacles/HurdleManager.h"
#include "modes/obstacles/QuestionBoxManager.h"
#include "modes/stages/StageManager.h"
#include "modes/tournament/TournamentManager.h"
#include "net/game/MatchPlayers.h"
#include "net/game/Sending.h"
#include "simulation/BowlingGameSystem.h"
#include "simulation/paths/BowlingPlayRecorder.h"
#include "simulation/pins/BowlingPins.h"
#include "simulation/score/BowlingPlayerManager.h"
#include "ui/PopupUI.h"
#include "ui/PrefabManager.h"

namespace bowling {

using CommonDefine::GameMode;

// ---- to and from the lane ------------------------------------------------------------------------------------------

void MatchTopic::JoinLane(GameMode gameMode, int stageID, bool bIsNewJoin, int i32ChallengeID) {
    // The old state is dropped and the wish noted before the message goes out, so the answer does
    // not meet what is left of an earlier match.
    m_laneState = LaneState::None;
    WantLane(true);
    // The stage goes as one byte, which holds 0 to 255. The mark for a watched video is sent but
    // not cleared, because LaneStep sends it once more.
    Send(&C2GS::JoinLaneReq, GameModeToByte(gameMode), static_cast<uint8_t>(stageID), bIsNewJoin, m_isSawVideo, i32ChallengeID);
}

// Single gives 1, the three modes with friends give 2, and every other mode gives 0. A new mode
// with friends has to be added to the list, or it goes out as 0.
uint8_t MatchTopic::GameModeToByte(GameMode gameMode) {
    if (gameMode == GameMode::Single) return 1;
    const bool isWithFriend = gameMode == GameMode::PlayWithFriends || gameMode == GameMode::TrickShotPlayWithFriends ||
                              gameMode == GameMode::QuickfireWithFriends;
    return isWithFriend ? 2 : 0;
}

// Takes effect here at once, without waiting for the server.
void MatchTopic::CancelJoinLane() {
    m_laneState = LaneState::None;
    WantLane(false);
    Send(&C2GS::NotifyCancelJoinLane, OwnPID());
}
void MatchTopic::LeaveLane() {
    m_laneState = LaneState::None;
    WantLane(false);
    Send(&C2GS::NotifyLeaveLane, OwnPID());
}
void MatchTopic::ReBattle() { Send(&C2GS::ReBattleReq, OwnPID()); }
void MatchTopic::StageUserCntReq() { Send(&C2GS::StageUserCntReq); }

// Has to be called again and again, for one call makes one step at most. Ready is tested first, so
// a call that goes from WaitAction to Ready sends nothing yet; the message follows on a later
// call. Each flag is cleared as its step is taken and must be set anew for the next match.
void MatchTopic::LaneStep() {
    if (m_laneState == LaneState::Ready && m_isGameReadyComplete) {
        m_laneState = LaneState::WaitServer;
        Send(&C2GS::ReadyToStartAck, OwnPID(), m_isSawVideo);
        // Cleared only after the mark for the video has gone out in the line above.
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
// The first argument is not sent: this message has room for neither turn nor score.
void MatchTopic::SendScore_QuickFire(int, int btPinFallCount, const std::vector<uint8_t>& listPinState, bool bIsGutter) {
    Send(&C2GS::SendScore_QuickFire, OwnPID(), btPinFallCount, listPinState, bIsGutter);
}

void MatchTopic::UseItem(CommonDefine::InGameItem item, bool isPurchase) {
    constexpr double LongestWait = 10;
    // Another use before the answer starts the wait afresh.
    m_itemAnswer                 = Countdown(LongestWait);
    Send(&C2GS::UseItemReq, OwnPID(), item, isPurchase);
}
// True from UseItem until the player's own answer empties the countdown or its 10 run out, so a
// lost answer does not block items for good. An empty countdown has to count as over.
bool MatchTopic::IsItemAwaited() const { return !m_itemAnswer.IsOver(); }
void MatchTopic::UseItemSkillReq(int i32ItemID, int i32EffectID) { Send(&C2GS::UseItemSkillReq, i32ItemID, i32EffectID); }
void MatchTopic::RollBackFrameReq(bool bIsSkillRollBack) {
    // The answer does not tell why the frame was rolled back, so the reason is kept here for
    // OnRollBackFrame. Touches stay blocked until then.
    m_bIsSkillRollBack = bIsSkillRollBack;
    PopupUI::OpenTouchDefence(0);
    Send(&C2GS::RollBackFrameReq);
}
void MatchTopic::NotifyPickupQuestionBox(int id) { Send(&C2GS::NotifyPickupQuestionBox, id); }
void MatchTopic::SendChat(const std::string& message) { Send(&C2GS::SendChat, OwnPID(), message); }
void MatchTopic::UserPingReq(const std::vector<int>& listUserPID) { Send(&C2GS::UserPingReq, listUserPID); }

// ---- what the server says ------------------------------------------------------------------------------------------

void MatchTopic::OnJoinLane(bool bResult, int32_t nErrorCode) {
    // The lane takes in the answer before the listeners hear it, so they find it settled.
    OnLaneAnswer(bResult);
    JoinLaneAck(bResult, nErrorCode);
}

/// The players are entered; now the rest of the match.
void MatchTopic::OnReadyToStart(int nCompleteAchievementCnt, const std::vector<int32_t>& listCompleteAchievement,
                                const Dictionary<uint8_t, int32_t>& dicTrickShotPreset,
                                const Dictionary<uint8_t, int32_t>& dicQuestionBoxPreset, int nMissionID, int nJackpotRate) {
    AchievementManager::Instance()->SetOpponentClearInfo(nCompleteAchievementCnt, listCompleteAchievement);
    HurdleManager::Instance()->StartGame({dicTrickShotPreset.begin(), dicTrickShotPreset.end()});
    QuestionBoxManager::Instance()->StartGame({dicQuestionBoxPreset.begin(), dicQuestionBoxPreset.end()});
    MissionManager::Instance()->SetCurrentMission(nMissionID);
    BowlingGameSystem::Instance()->SetCurrentGameBonusRate(nJackpotRate);
    // Comes last, since from here on LaneStep may move on towards the start, and by then
    // obstacles, boxes, mission and bonus have to be set.
    m_laneState = LaneState::WaitAction;
}

void MatchTopic::OnStartGame(int64_t i64EntryFee, int64_t i64WinningPrize) {
    // Without a stage the prize is taken as the server gave it: a prize of 1000 is then also the
    // final win of 1000.
    const auto& stage = StageManager::Instance()->CurrentStageInfo();
    BowlingGameSystem::Instance()->SetCurrentGameChip(i64EntryFee, i64WinningPrize,
                                                      stage ? stage->FinalWinChip(i64WinningPrize) : i64WinningPrize);
    // Set before the listeners are told, so they already find the game running.
    m_laneState = LaneState::Game;
    NotifyStartGame();
}

void MatchTopic::OnReBattle(int32_t nPID, bool bResult, int32_t nErrorCode, bool bIsAllIn) {
    if (!bResult) {
        // A refusal shows an error only to the player whose wish it was; one that concerns the
        // rival is passed over.
        if (nPID == OwnPID()) ShowError(nErrorCode);
        return;
    }
    BowlingPlayerManager::Instance()->ReMatch(nPID, bIsAllIn);
    ReBattleAck(nPID);
}

void MatchTopic::OnGameResult() {
    // A result that comes after the player has left must not bring the state back from None.
    if (IsInLane()) m_laneState = LaneState::Result;
}

void MatchTopic::OnRollBackFrame(bool bResult, int32_t nStartFrameIdx) {
    // The listeners set the frame back while touches are still blocked. The block ends after a
    // refusal too.
    RollBackFrameAck(bResult, nStartFrameIdx, m_bIsSkillRollBack);
    PopupUI::CloseTouchDefence();
}

void MatchTopic::Listen(OrventoGS2C::Stub& server) {
    // ---- before the match
    server.JoinLaneAck.Bind(this, &MatchTopic::OnJoinLane);
    server.ReadyToStartReq.Bind([this](const CActorInfo_Opponent& opponent, const CEquipBallInfo& ball, const CEquipPinInfo& pin,
                                       const CEquipLaneInfo& lane, int32_t achieved, const std::vector<int32_t>& achievements,
                                       const auto& obstacles, const auto& boxes, int32_t mission, int32_t bonusRate,
                                       int32_t tournaments, int32_t tournamentsWon) {
        if (!IsInLane()) return;  // he has just gone
        EnterPlayers(opponent, ball, pin, lane, tournaments, tournamentsWon);
        OnReadyToStart(achieved, achievements, obstacles, boxes, mission, bonusRate);
    });
    server.ReadyToStartVer2Req.Bind(
        [this](const CActorInfo_Opponent& opponent, const CEquipBallInfo& ball, const CEquipPinInfo& pin,
               const CEquipLaneInfo& lane, int32_t achieved, const std::vector<int32_t>& achievements, const auto& obstacles,
               const auto& boxes, int32_t mission, const std::vector<CGameRecordForProfile>& games,
               const CEquipInteriorInfo& interior, uint8_t standingCode, uint8_t fallenCode, bool isVip) {
            if (!IsInLane()) return;
            // In quickfire the rival's alley is not loaded.
            EnterPlayers(opponent, ball, pin, lane, games, interior, isVip, !GameManager::Instance()->IsQuickfire());
            // Kept because later results give each pin as a code and have to be read against this
            // one. It is stored even if there are no pins to take the codes.
            m_standingCode = standingCode;
            if (const auto pins = Prefabs().bowlingPins()) pins->SetPinCodes(standingCode, fallenCode);
            // This message brings no bonus rate, so 0 is set, which also replaces the rate of an
            // earlier match.
            OnReadyToStart(achieved, achievements, obstacles, boxes, mission, 0);
        });
    server.NotifyStartGame.Bind([this](uint64_t, uint8_t sequence, int64_t entryFee, int64_t prize) {
        if (!IsInLane()) return;
        // The flag is true for sequence 1 alone; 2 gives false. The roster is ready before
        // OnStartGame tells the listeners.
        BowlingPlayerManager::Instance()->PlayGame(sequence == 1, entryFee);
        OnStartGame(entryFee, prize);
    });
    server.NotifyStartQuickFireGame.Bind([this](uint64_t, int64_t entryFee, int64_t prize, DateTime start, DateTime now) {
        if (!IsInLane()) return;
        BowlingPlayerManager::Instance()->PlayGame(entryFee);
        // Start time and clock difference are both set before OnStartGame, so a listener can work
        // out at once how much of the time has passed.
        BowlingGameSystem::Instance()->dtQuickfireStartTime = start;
        OVNetwork::Instance()->SetServerClientTimeSpan(now);
        OnStartGame(entryFee, prize);
    });
    const auto toNowhere = [this] { m_laneState = LaneState::None; };
    server.NotifyExpiredReadyTime.Bind(toNowhere);
    server.NotifyExpiredStartAckTime.Bind(toNowhere);
    server.StageUserCntAck.Bind([](const Dictionary<int32_t, int32_t>& players) {
        // The mode at the moment of the answer, not of the request, decides which table takes the
        // counts.
        for (const auto& [stage, count] : players)
            if (GameManager::Instance()->IsTournament())
                TournamentStageInfoManager::Instance()->SetUserCount(stage, count);
            else
                StageInfoManager::Instance()->SetUserCount(stage, count);
    });

    // ---- turns
    server.NotifyNextPlayer.Tell(NotifyNextPlayer);
    server.NotifyExpiredRemainTime.Bind([](int32_t pid) {
        BowlingPlayerManager::Instance()->TimeOut(pid);
        BowlingPlayRecorder::Instance()->TimeOut(pid);
    });
    server.NotifyPlayResult.Bind([this](int32_t thrower, uint8_t, uint8_t score, uint8_t fallen, const std::vector<bool>& pins,
                                        bool isGutter) { NotifyPlayResult(thrower, score, fallen, pins, isGutter); });
    server.NotifyPlayPinExpansionResult.Bind(
        [this](int32_t thrower, uint8_t, uint8_t score, uint8_t fallen, const std::vector<uint8_t>& codes, bool isGutter) {
            // Turns codes into the plain form of the older message, so one listener serves both.
            // With 1 as the standing code, the codes 1, 0, 1 become true, false, true. Any other
            // code counts as not standing.
            std::vector<bool> pins;
            for (const uint8_t code : codes) pins.push_back(code == m_standingCode);
            NotifyPlayResult(thrower, score, fallen, pins, isGutter);
        });
    server.NotifyPlayQuickFireResult.Tell(NotifyPlayQuickFireResult);
    server.NotifyOpponentPlayQuickFireResult.Tell(NotifyOpponentPlayQuickFireResult);
    server.UseItemAck.Bind([this](int32_t pid, bool isUsed, int32_t, int32_t item, int32_t left) {
        // Only the player's own answer ends his wait; the rival's leaves it running. It ends
        // before the listener is called, which may therefore use the next item at once.
        if (pid == OwnPID()) m_itemAnswer = {};
        m_useItemAck(pid, isUsed, item, left);
    });
    server.NotifyUseItemSkillAck.Tell(m_UseSkillAck);
    server.RollBackFrameAck.Bind(this, &MatchTopic::OnRollBackFrame);
    server.UserPingAck.Tell(UserPingAck);
    server.NotifySendChat.Bind([this](int32_t pid, const std::string& message) {
        // Without a listener the message is dropped, and the roster does not count it as a chat
        // either.
        if (m_notifySendChat.IsEmpty()) return;
        m_notifySendChat(pid, message);
        BowlingPlayerManager::Instance()->Chat(pid);
    });

    // ---- the end; who hears of it still sees the lane as it was in the game
    server.NotifyGameResult.Bind([this](uint8_t end, const auto&... rest) {
        NotifyGameResult(eLaneEndType(end), rest...);
        OnGameResult();
    });
    server.NotifyQuickFireGameResult.Bind([this](uint8_t end, auto... rest) {
        NotifyQuickFireResult(eLaneEndType(end), rest...);
        OnGameResult();
    });
    // The roster hears of the leaving first, and then the lane is given up. Unlike a result, this
    // does not ask whether the player is still in it, since None does no harm to a lane already
    // left.
    server.NotifyPlayerLeave.Bind([this] {
        BowlingPlayerManager::Instance()->OutPlayer();
        m_laneState = LaneState::None;
    });
    server.ReBattleAck.Bind(this, &MatchTopic::OnReBattle);
    server.NotifyExpiredReBattleWaittingTime.Tell(NotifyExpiredReBattleWaittingTime);
}

}  // namespace bowling
