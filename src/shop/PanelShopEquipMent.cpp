/*
 * Declares PanelShopEquipMent as a component with UIPopupPanel as its base.
 */
#include "shop/PanelShopEquipMent.h"

namespace bowling {

COMPONENT(PanelShopEquipMent, UIPopupPanel)

}  // namespace bowling
