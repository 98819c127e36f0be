/*
 * Declares PanelPopupVIPEnd as a component with UIPopupPanel as its base.
 */
#include "shop/PanelPopupVIPEnd.h"

namespace bowling {

COMPONENT(PanelPopupVIPEnd, UIPopupPanel)

}  // namespace bowling
