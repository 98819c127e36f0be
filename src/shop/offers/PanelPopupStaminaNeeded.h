// Shortage popups.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupStaminaNeeded : public UIPopupPanel {};

}  // namespace bowling
