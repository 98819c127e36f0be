// Jackpot-king lobby.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelJackpotKing : public UIPopupPanel {};

}  // namespace bowling
