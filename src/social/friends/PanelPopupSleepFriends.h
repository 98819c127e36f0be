// Sleeping friends.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupSleepFriends : public UIPopupPanel {};

}  // namespace bowling
