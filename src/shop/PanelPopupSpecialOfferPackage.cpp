/*
 * Declares PanelPopupSpecialOfferPackage as a component with UIPopupPanel as its base.
 */
#include "shop/PanelPopupSpecialOfferPackage.h"

namespace bowling {

COMPONENT(PanelPopupSpecialOfferPackage, UIPopupPanel)

}  // namespace bowling
