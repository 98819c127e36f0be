// Jackpot-king lobby.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelJackpotKingOld : public UIPopupPanel {};

}  // namespace bowling
