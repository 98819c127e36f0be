// Bowling-rush lobby and entry.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelBowlingRush : public UIPopupPanel {};

}  // namespace bowling
