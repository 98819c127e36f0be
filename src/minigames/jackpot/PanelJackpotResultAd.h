// Jackpot-king result and replay offer.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelJackpotResultAd : public UIPopupPanel {};

}  // namespace bowling
