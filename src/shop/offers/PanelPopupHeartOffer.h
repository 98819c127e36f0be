// Shortage popups.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupHeartOffer : public UIPopupPanel {
public:
    /// Offers hearts to those who have run out of them.
    static void CheckHeardOffer() {}
};

}  // namespace bowling
