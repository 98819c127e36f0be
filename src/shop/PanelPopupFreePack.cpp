/*
 * Declares PanelPopupFreePack as a component with UIPopupPanel as its base.
 */
#include "shop/PanelPopupFreePack.h"

namespace bowling {

COMPONENT(PanelPopupFreePack, UIPopupPanel)

}  // namespace bowling
