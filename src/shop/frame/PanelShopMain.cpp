#include "shop/frame/PanelShopMain.h"

namespace bowling {

COMPONENT(PanelShopMain, UIPopupPanel)

}  // namespace bowling
