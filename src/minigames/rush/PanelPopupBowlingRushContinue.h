// Bowling-rush top bar, continue offer and countdown.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupBowlingRushContinue : public UIPopupPanel {};

}  // namespace bowling
