/*
 * Declares PanelPopupChangeEquipment as a component with UIPopupPanel as its base.
 */
#include "shop/PanelPopupChangeEquipment.h"

namespace bowling {

COMPONENT(PanelPopupChangeEquipment, UIPopupPanel)

}  // namespace bowling
