// A stage of the weekly challenge, played alone: joining, playing, and what came of it.
#pragma once

#include "core/CommonDefine.h"
#include "match/phases/PhaseOnlineMatch.h"
#include "net/game/OVNetwork.h"

#include <set>

namespace bowling {

class UIPopupPanel;

/// There is nobody to wait for: it answers the server at once.
class PhaseSingleGameReady final : public PhaseBase {
    using LaneState = OVNetwork::LaneState;

    void OnInit() override {}
    void OnEnter() override;
    void OnLeave(CommonDefine::Phase) override {}
    void Step() override;
    void ChangeState(LaneState state);
    void JoinLaneAck(bool isSuccess, int nErrorCode);

    Ref<Object> m_ObjLoading;
    LaneState   m_lastLaneState = LaneState::None;
    bool        m_isLeaveLane   = false;

    FIELDS(OPTIONAL(m_ObjLoading))
};

/// The player's own game counts the throws; the server only says when it is over. Frames can be taken back.
class PhaseSingleGame final : public PhaseOnlineMatch {
    void OnEnter() override;
    void OnLeave(CommonDefine::Phase next) override;
    void OnFrame() override;
    void OnTurn() override;
    void AnnounceThrow() override;
    void EndRound() override;
    void UseItemAck(int nPID, bool bResult, int nItemID, int nRemainCnt) override;

    void OnNotifyGameResult(eLaneEndType btEndType, int, int64_t, uint8_t, const CPCWeeklyChallengeStatistics_CS&,
                            const CPCFriendBattleStatistics_CS&, const CPCNormalBattleStatistics_CS&);
    void OnRollBackFrameAck(bool bResult, int nStartFrameIdx, bool bIsSkillRollBack);
    bool IsOver() const;

    bool          m_bIsFirstStartUI = true;  // the goal was not shown yet
    std::set<int> m_itemsOnBall;             // used, and not thrown yet
};

/// Was the goal reached? The popups that tell lead back to the lobby.
class PhaseSingleGameResult final : public PhaseBase {
public:
    inline static bool bIsEndPlay = false;  ///< played to the end, and not left

    void BackBtnClick();

private:
    void          OnInit() override {}
    void          OnEnter() override;
    void          OnLeave(CommonDefine::Phase) override;
    void          Step() override;
    void          PlayResult();
    void          PopupCheck();
    UIPopupPanel* ResultPopup() const;

    bool m_isPopupCheck = false, m_isLeave = false;
};

}  // namespace bowling
