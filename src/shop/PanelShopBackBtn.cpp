/*
 * Declares PanelShopBackBtn as a component with PanelBtnBack as its base.
 */
#include "shop/PanelShopBackBtn.h"

namespace bowling {

COMPONENT(PanelShopBackBtn, PanelBtnBack)

}  // namespace bowling
