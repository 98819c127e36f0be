// Jackpot-king result and replay offer.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelJackpotResult : public UIPopupPanel {};

}  // namespace bowling
