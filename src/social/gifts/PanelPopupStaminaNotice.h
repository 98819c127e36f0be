// Hearts and chips send/request popups.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupStaminaNotice : public UIPopupPanel {
public:
    bool SendHeart = false;  ///< tells of a gift that was sent, else of one that was asked for
};

}  // namespace bowling
