/*
 * Declares PanelShopBall as a component with UIPopupPanel as its base.
 */
#include "shop/PanelShopBall.h"

namespace bowling {

COMPONENT(PanelShopBall, UIPopupPanel)

}  // namespace bowling
