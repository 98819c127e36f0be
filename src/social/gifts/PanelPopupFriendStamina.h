// Hearts and chips send/request popups.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupFriendStamina : public UIPopupPanel {};

}  // namespace bowling
