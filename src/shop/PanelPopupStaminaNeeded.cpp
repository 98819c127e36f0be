/*
 * Declares PanelPopupStaminaNeeded as a component with UIPopupPanel as its base.
 */
#include "shop/PanelPopupStaminaNeeded.h"

namespace bowling {

COMPONENT(PanelPopupStaminaNeeded, UIPopupPanel)

}  // namespace bowling
