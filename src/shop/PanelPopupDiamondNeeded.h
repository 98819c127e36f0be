// Shortage popups.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupDiamondNeeded : public UIPopupPanel {};

}  // namespace bowling
