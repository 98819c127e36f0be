#include "shop/vip/PanelPopupVIPPurchased.h"

namespace bowling {

COMPONENT(PanelPopupVIPPurchased, UIPopupPanel)

}  // namespace bowling
