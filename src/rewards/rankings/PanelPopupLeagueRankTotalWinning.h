// Total ranking popup.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupLeagueRankTotalWinning : public UIPopupPanel {
public:
    void SetTapType(int tap) { m_tap = tap; }

private:
    int m_tap = 0;
};

}  // namespace bowling
