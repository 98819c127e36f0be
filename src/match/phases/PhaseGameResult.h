// After a match against somebody: who has won, and what next.
#pragma once

#include "core/CommonDefine.h"
#include "core/PhaseBase.h"
#include "net/game/OVNetwork.h"

namespace bowling {

class BowlingPlayer;

/// Shows outcome, sheets and results, then whatever the match has brought besides. The way on leads to a rematch, to another
/// rival or to the lobby; the phase takes it when all screens are closed.
class PhaseGameResult final : public PhaseBase {
    using LaneState = OVNetwork::LaneState;

    void OnInit() override;
    void OnEnter() override;
    void OnLeave(CommonDefine::Phase next) override;
    void Step() override;
    void LateStep() override { UpdateCashChip(); }

    // ---- what is shown
    void PlayResult();
    void UpdateCashChip();
    void TellNews();
    void ShowButtons(bool isRematch, bool isFindRegame, bool isLeave);
    void ReportLesson() const;

    // ---- as the lane goes on
    void UpdateLaneState();
    void GoOn();
    void LeaveRival();

    // ---- buttons and answers
    void OnClickFunction(Object* go);
    void Rematch();
    void FindRegame();
    void AdvertEnded();
    void BackBtnClick();
    void CloseResult();
    void ReBattleAck(int nPID);
    void NotifyExpiredReBattleWaittingTime();
    void OkNextPopup() {}

    LaneState m_laneState    = LaneState::None;
    bool      m_isPopupCheck = false, m_isPlayCachChipAnim = false;  // done already
    bool      m_isSendReBattle = false, m_isFindRegame = false;      // the player's wish
    bool      is_find_game          = false;                         // the same, until the advert has ended
    int       m_rebattleAckCount    = 0;
    double    m_toldAt              = 0;     // what the match has brought besides
    bool      m_bOpenNewUpdatePopup = true;  // once a run
};

}  // namespace bowling
