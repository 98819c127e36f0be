#include "shop/offers/PanelPopupDiamondNeeded.h"

namespace bowling {

COMPONENT(PanelPopupDiamondNeeded, UIPopupPanel)

}  // namespace bowling
