/*
 * Declares PanelShopCategory as a component with UIPopupPanel as its base.
 */
#include "shop/PanelShopCategory.h"

namespace bowling {

COMPONENT(PanelShopCategory, UIPopupPanel)

}  // namespace bowling
