// Equipment shop and change-equipment containers.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelShopBall : public UIPopupPanel {};

}  // namespace bowling
