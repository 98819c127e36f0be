// Jackpot-king rules and last-season popups.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupJackpotKingLastWeekResultOld : public UIPopupPanel {};

}  // namespace bowling
