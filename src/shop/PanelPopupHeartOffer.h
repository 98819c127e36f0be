// Shortage popups.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupHeartOffer : public UIPopupPanel {};

}  // namespace bowling
