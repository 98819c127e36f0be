/*
 * Declares PanelPopupShopBack as a component with UIPopupPanel as its base.
 */
#include "shop/PanelPopupShopBack.h"

namespace bowling {

COMPONENT(PanelPopupShopBack, UIPopupPanel)

}  // namespace bowling
