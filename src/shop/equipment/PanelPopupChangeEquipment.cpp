#include "shop/equipment/PanelPopupChangeEquipment.h"

namespace bowling {

COMPONENT(PanelPopupChangeEquipment, UIPopupPanel)

}  // namespace bowling
