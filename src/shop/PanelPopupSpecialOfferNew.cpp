/*
 * Declares PanelPopupSpecialOfferNew as a component with UIPopupPanel as its base.
 */
#include "shop/PanelPopupSpecialOfferNew.h"

namespace bowling {

COMPONENT(PanelPopupSpecialOfferNew, UIPopupPanel)

}  // namespace bowling
