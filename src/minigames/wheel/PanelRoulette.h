// Roulette phase and wheel.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelRoulette : public UIPopupPanel {};

}  // namespace bowling
