#include "shop/frame/PanelShopT.h"

namespace bowling {

COMPONENT(PanelShopT, UIPopupPanel)

}  // namespace bowling
