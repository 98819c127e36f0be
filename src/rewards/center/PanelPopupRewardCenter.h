// Reward center screen.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupRewardCenter : public UIPopupPanel {};

}  // namespace bowling
