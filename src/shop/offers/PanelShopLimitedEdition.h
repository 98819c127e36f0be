// Limited-edition page and slots.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelShopLimitedEdition : public UIPopupPanel {};

}  // namespace bowling
