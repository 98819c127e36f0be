// Shop top bar, back button and background.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupShopBack : public UIPopupPanel {};

}  // namespace bowling
