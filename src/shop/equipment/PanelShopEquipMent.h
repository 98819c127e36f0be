// Equipment shop and change-equipment containers.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelShopEquipMent : public UIPopupPanel {};

}  // namespace bowling
