// The jackpot's lobby in its older layout.
#pragma once

#include "minigames/jackpot/PanelJackpotKing.h"

namespace bowling {

/// Shows only who leads, and me unless that is I. Whoever has seen his film waits for the next game.
class PanelJackpotKingOld final : public PanelJackpotKing {
    void ShowRanks() override;
    void HideRanks() override;
    void ShowReplayTime(const TimeSpan& left) override;
    void OnPlay() override;

    Ref<PanelJackpotKingSlot> m_FirstRankSlot;
    Ref<Label>                labelRePlayTime;
    int                       m_shownSeconds = -1;

    FIELDS(m_FirstRankSlot, labelRePlayTime)
};

}  // namespace bowling
