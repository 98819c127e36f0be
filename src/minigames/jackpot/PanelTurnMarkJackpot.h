// Jackpot-king in-game screens.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelTurnMarkJackpot : public UIPopupPanel {};

}  // namespace bowling
