// Bowling-rush top bar, continue offer and countdown.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupBowlingRushContinueNumber : public UIPopupPanel {};

}  // namespace bowling
