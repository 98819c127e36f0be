// Jackpot-king rules and last-season popups.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupJackpotKingInfo : public UIPopupPanel {};

}  // namespace bowling
