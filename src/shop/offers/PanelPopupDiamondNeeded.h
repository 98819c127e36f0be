// Shortage popups.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupDiamondNeeded : public UIPopupPanel {
public:
    void SetGoalDiamond(int goal) { m_goalDiamond = goal; }

private:
    int m_goalDiamond = 0;
};

}  // namespace bowling
