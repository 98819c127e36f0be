// Map friends and reward popup.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupSingleReward : public UIPopupPanel {};

}  // namespace bowling
