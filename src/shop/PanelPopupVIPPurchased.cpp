/*
 * Declares PanelPopupVIPPurchased as a component with UIPopupPanel as its base.
 */
#include "shop/PanelPopupVIPPurchased.h"

namespace bowling {

COMPONENT(PanelPopupVIPPurchased, UIPopupPanel)

}  // namespace bowling
