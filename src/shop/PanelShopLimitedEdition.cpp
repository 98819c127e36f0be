/*
 * Declares PanelShopLimitedEdition as a component with UIPopupPanel as its base.
 */
#include "shop/PanelShopLimitedEdition.h"

namespace bowling {

COMPONENT(PanelShopLimitedEdition, UIPopupPanel)

}  // namespace bowling
