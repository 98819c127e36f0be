// Bowling-rush lobby and entry.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelBowlingRushInfo : public UIPopupPanel {};

}  // namespace bowling
