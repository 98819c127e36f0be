// Screen and object registry.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelShopCategory : public UIPopupPanel {};

}  // namespace bowling
