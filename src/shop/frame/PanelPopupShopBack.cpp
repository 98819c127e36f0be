#include "shop/frame/PanelPopupShopBack.h"

namespace bowling {

COMPONENT(PanelPopupShopBack, UIPopupPanel)

}  // namespace bowling
