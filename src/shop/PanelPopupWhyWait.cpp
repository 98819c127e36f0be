/*
 * Declares PanelPopupWhyWait as a component with UIPopupPanel as its base.
 */
#include "shop/PanelPopupWhyWait.h"

namespace bowling {

COMPONENT(PanelPopupWhyWait, UIPopupPanel)

}  // namespace bowling
