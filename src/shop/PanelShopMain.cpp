/*
 * Declares PanelShopMain as a component with UIPopupPanel as its base.
 */
#include "shop/PanelShopMain.h"

namespace bowling {

COMPONENT(PanelShopMain, UIPopupPanel)

}  // namespace bowling
