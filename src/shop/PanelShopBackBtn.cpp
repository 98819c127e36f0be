#include "shop/PanelShopBackBtn.h"

namespace bowling {

COMPONENT(PanelShopBackBtn, UIPopupPanel)

}  // namespace bowling
