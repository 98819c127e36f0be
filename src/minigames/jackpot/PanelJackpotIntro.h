// Jackpot-king in-game screens.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelJackpotIntro : public UIPopupPanel {};

}  // namespace bowling
