#include "shop/offers/PanelPopupSpecialOfferPackage.h"

namespace bowling {

COMPONENT(PanelPopupSpecialOfferPackage, UIPopupPanel)

}  // namespace bowling
