// Popup facade.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupVIPPurchased : public UIPopupPanel {};

}  // namespace bowling
