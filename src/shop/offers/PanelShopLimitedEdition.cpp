#include "shop/offers/PanelShopLimitedEdition.h"

namespace bowling {

COMPONENT(PanelShopLimitedEdition, UIPopupPanel)

}  // namespace bowling
