/*
 * Declares PanelPopupADFree as a component with UIPopupPanel as its base.
 */
#include "shop/PanelPopupADFree.h"

namespace bowling {

COMPONENT(PanelPopupADFree, UIPopupPanel)

}  // namespace bowling
