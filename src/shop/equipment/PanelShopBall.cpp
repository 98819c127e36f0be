/*
 * Makes PanelShopBall known as a component based on UIPopupPanel.
 */
#include "shop/equipment/PanelShopBall.h"

namespace bowling {

COMPONENT(PanelShopBall, UIPopupPanel)

}  // namespace bowling
