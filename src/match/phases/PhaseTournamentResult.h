// After a match of a cup.
#pragma once

#include "core/CommonDefine.h"
#include "core/PhaseBase.h"

namespace bowling {

/// Shows how it ended, and leads on: back to the bracket, at once into the second round, or to the lobby.
class PhaseTournamentResult final : public PhaseBase {
    void OnInit() override {}
    void OnEnter() override;
    void OnLeave(CommonDefine::Phase next) override;
    void Step() override;
    void LateStep() override { UpdateCashChip(); }

    void PlayResult();
    void UpdateCashChip();
    void CheckLevelUp();

    void BackBtnClick() { ProcessNextRound(false); }
    void AutoBack();
    void ProcessNextRound(bool bAuto);
    bool IsSecondRoundOffered(bool bAuto) const;
    void MovetoNextTournamentRound(bool isNextRound);
    void LeaveTournamentReq();
    void OnClickYesSkipRound();
    void OnClickNoSkipRound();

    bool m_isPopupCheck = false, m_isPlayCachChipAnim = false;  // done already
};

}  // namespace bowling
