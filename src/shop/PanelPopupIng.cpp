/*
 * Declares PanelPopupIng as a component with UIPopupPanel as its base.
 */
#include "shop/PanelPopupIng.h"

namespace bowling {

COMPONENT(PanelPopupIng, UIPopupPanel)

}  // namespace bowling
