// Offers to sign in with the account of the machine's maker.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupAppleLogin final : public UIPopupPanel {
    void OnAppleLogin();
    OPERATIONS(OnAppleLogin)
};

}  // namespace bowling
