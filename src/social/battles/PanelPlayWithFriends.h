// Play-with-friends screen.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPlayWithFriends : public UIPopupPanel {};

}  // namespace bowling
