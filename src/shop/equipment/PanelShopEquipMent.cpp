#include "shop/equipment/PanelShopEquipMent.h"

namespace bowling {

COMPONENT(PanelShopEquipMent, UIPopupPanel)

}  // namespace bowling
