// Other player's profile popup.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupFriendProfile : public UIPopupPanel {};

}  // namespace bowling
