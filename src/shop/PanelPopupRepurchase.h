// Offer popups.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupRepurchase : public UIPopupPanel {};

}  // namespace bowling
