/*
 * Declares the shop's back button as a component; its behaviour is that of PanelBtnBack.
 */
#include "shop/frame/PanelShopBackBtn.h"

namespace bowling {

COMPONENT(PanelShopBackBtn, PanelBtnBack)

}  // namespace bowling
