// Bowling-rush result and end request.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelBowlingRushResult : public UIPopupPanel {};

}  // namespace bowling
