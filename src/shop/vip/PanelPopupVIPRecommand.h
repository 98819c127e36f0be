// Invites to the VIP club.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupVIPRecommand final : public UIPopupPanel {
    void GoShop();
    OPERATIONS(GoShop)
};

}  // namespace bowling
