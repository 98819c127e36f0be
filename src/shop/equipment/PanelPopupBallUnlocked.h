// Tier completion and unlock popups.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupBallUnlocked : public UIPopupPanel {};

}  // namespace bowling
