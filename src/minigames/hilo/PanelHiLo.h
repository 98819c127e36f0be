// Hi-lo game.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelHiLo : public UIPopupPanel {};

}  // namespace bowling
