#include "shop/offers/PanelPopupSpecialOfferNew.h"

namespace bowling {

COMPONENT(PanelPopupSpecialOfferNew, UIPopupPanel)

}  // namespace bowling
