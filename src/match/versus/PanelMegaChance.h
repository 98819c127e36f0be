// Versus screen and mega chance.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelMegaChance : public UIPopupPanel {};

}  // namespace bowling
