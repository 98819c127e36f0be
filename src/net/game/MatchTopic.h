// What client and game server tell each other about a match.
#pragma once

#include "core/CommonDefine.h"
#include "core/Countdown.h"
#include "core/define/Shop.h"
#include "engine/objects/Action.h"
#include "protocol/Records.h"

namespace bowling {

namespace OrventoGS2C {
class Stub;
}

class MatchTopic {
public:
    /// Where the player stands between looking for a match and its result.
    enum class LaneState { None, WaitPlayer, WaitAction, Ready, WaitServer, Game, Result };

    LaneState CurrentLaneState() const { return m_laneState; }
    bool      IsInLane() const { return m_laneState != LaneState::None; }
    void      ChangeLaneState(LaneState state) { m_laneState = state; }
    /// He asks to be let in, or goes.
    void WantLane(bool isWanted) { m_isLaneWanted = isWanted; }
    /// The answer to that. If he has gone before it came, he stays out.
    void OnLaneAnswer(bool isLetIn) { m_laneState = isLetIn && m_isLaneWanted ? LaneState::WaitPlayer : LaneState::None; }

    // ---- to and from the lane
    void JoinLane(CommonDefine::GameMode gameMode, int stageID, bool bIsNewJoin, int i32ChallengeID);
    void CancelJoinLane();
    void LeaveLane();
    void ReBattle();
    /// What the server calls the mode when a lane is joined.
    static uint8_t GameModeToByte(CommonDefine::GameMode gameMode);
    void           StageUserCntReq();

    // ---- what the phases report; the lane goes on in the frames after
    void InitGame() { m_isGameReadyComplete = m_isGameReadyActionComplete = false; }
    void GameReadyActionComplete() { m_isGameReadyActionComplete = true; }
    void GameReadyComplete() { m_isGameReadyComplete = true; }
    /// The entry is paid with a video.
    void VideoComplete() { m_isSawVideo = true; }

    // ---- in the match
    void StartRound();
    void SendScore(uint8_t turnType, int score, int pinFallCount, const std::vector<bool>& pinStates, bool isGutter);
    void SendScore_PinExpansion(uint8_t turnType, int score, int pinFallCount, const std::vector<uint8_t>& pinStates,
                                bool isGutter);
    void SendScore_QuickFire(int nPID, int btPinFallCount, const std::vector<uint8_t>& listPinState, bool bIsGutter);
    void UseItem(CommonDefine::InGameItem item, bool isPurchase);
    /// The answer to it is still on its way, and not for ever.
    bool IsItemAwaited() const;
    void UseItemSkillReq(int i32ItemID, int i32EffectID);
    /// Takes back the last frame: with the item, or with a skill. Touches are blocked until the answer.
    void RollBackFrameReq(bool bIsSkillRollBack);
    void NotifyPickupQuestionBox(int id);
    void SendChat(const std::string& message);
    void UserPingReq(const std::vector<int>& listUserPID);

    // ---- who hears the answers: one listener each, whoever set it last. Players are named by their PID
    Action<bool, int> JoinLaneAck;      ///< joined? error code
    Action<>          NotifyStartGame;  ///< the lane plays; the rival's first throw may follow in the same frame
    /// Thrower, score, fallen pins, which pins stand, gutter.
    Action<int, int, int, const std::vector<bool>&, bool> NotifyPlayResult;
    Action<int>                                           NotifyNextPlayer;
    /// Why it ended, the winner, the entry fee of a rematch, eGameMode, and statistics.
    Action<eLaneEndType, int, int64_t, uint8_t, const CPCWeeklyChallengeStatistics_CS&, const CPCFriendBattleStatistics_CS&,
           const CPCNormalBattleStatistics_CS&>
        NotifyGameResult;
    /// Why it ended, the winner and his score, the loser and his score, the entry fee of a rematch.
    Action<eLaneEndType, int, int, int, int, int64_t> NotifyQuickFireResult;
    Action<int, uint8_t, bool, int>                   NotifyPlayQuickFireResult;  ///< thrower, fallen pins, gutter, total score
    Action<int, int, int>                             NotifyOpponentPlayQuickFireResult;  ///< player, rival, the rival's total
    Action<int>                                       ReBattleAck;                        ///< who wants a rematch
    Action<>                                          NotifyExpiredReBattleWaittingTime;
    Action<const Dictionary<int32_t, int32_t>&>       UserPingAck;       ///< by player
    Action<bool, int, bool>                           RollBackFrameAck;  ///< done? from which frame on, with a skill?

    // ---- lists of listeners
    void AddNotifySendChatDelegate(const Action<int, const std::string&>& listener) { m_notifySendChat += listener; }
    void DeleteNotifySendChatDelegate(const Action<int, const std::string&>& listener) { m_notifySendChat -= listener; }
    /// Who used an item, with what outcome, which one, and how many are left.
    void AddUseItemAck(const Action<int, bool, int, int>& listener) { m_useItemAck += listener; }
    void DeleteUseItemAck(const Action<int, bool, int, int>& listener) { m_useItemAck -= listener; }
    /// The outcome, who used the skill, and its effect.
    void AddUseSkillAck(const Action<bool, int, int>& listener) { m_UseSkillAck += listener; }
    void DeleteUseSkillAck(const Action<bool, int, int>& listener) { m_UseSkillAck -= listener; }

protected:
    void Listen(OrventoGS2C::Stub& server);
    /// Once a frame.
    void LaneStep();

private:
    void OnJoinLane(bool bResult, int32_t nErrorCode);
    void OnReadyToStart(int nCompleteAchievementCnt, const std::vector<int32_t>& listCompleteAchievement,
                        const Dictionary<uint8_t, int32_t>& dicTrickShotPreset,
                        const Dictionary<uint8_t, int32_t>& dicQuestionBoxPreset, int nMissionID, int nJackpotRate);
    void OnStartGame(int64_t i64EntryFee, int64_t i64WinningPrize);
    void OnReBattle(int32_t nPID, bool bResult, int32_t nErrorCode, bool bIsAllIn);
    void OnGameResult();
    void OnRollBackFrame(bool bResult, int32_t nStartFrameIdx);

    LaneState m_laneState                 = LaneState::None;
    bool      m_isLaneWanted              = false;
    bool      m_isGameReadyActionComplete = false;  // the introduction is over
    bool      m_isGameReadyComplete       = false;  // the screens are ready to play
    bool      m_isSawVideo                = false;
    bool      m_bIsSkillRollBack          = false;
    Countdown m_itemAnswer;        // so long the answer to a used one is waited for
    uint8_t   m_standingCode = 1;  // of a pin, in the reports of this match

    Event<int, const std::string&> m_notifySendChat;
    Event<int, bool, int, int>     m_useItemAck;
    Event<bool, int, int>          m_UseSkillAck;
};

}  // namespace bowling
