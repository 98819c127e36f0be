#include "shop/offers/PanelPopupHeartOffer.h"

namespace bowling {

COMPONENT(PanelPopupHeartOffer, UIPopupPanel)

}  // namespace bowling
