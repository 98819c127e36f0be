#include "shop/PanelShopT.h"

namespace bowling {

COMPONENT(PanelShopT, UIPopupPanel)

}  // namespace bowling
