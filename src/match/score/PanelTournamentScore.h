// The score sheet of a match in a tournament.
#pragma once

#include "match/score/PanelScore.h"

namespace bowling {

class PanelTournamentScore final : public UIPopupPanel {
public:
    Ref<Label> labelRound;  ///< says which match it was

private:
    void OnIn(bool isFirstCall) override;
    void OnContinue();

    Ref<PanelScorePlayer> panelScorePlayerMy, panelScorePlayerRival;
    FIELDS(labelRound, panelScorePlayerMy, panelScorePlayerRival)
    OPERATIONS(OnContinue)
};

}  // namespace bowling
