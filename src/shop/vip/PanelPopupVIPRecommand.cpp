/*
 * Closes the popup, then opens the equipment shop at its VIP title, from one button operation.
 */
#include "shop/vip/PanelPopupVIPRecommand.h"

#include "core/define/Shop.h"
#include "shop/frame/ShopUI.h"

namespace bowling {

COMPONENT(PanelPopupVIPRecommand, UIPopupPanel)

void PanelPopupVIPRecommand::GoShop() {
    OutNow();
    ShopUI::OpenEquipmentShop(CommonDefine::EquipTitleType::VIP, false);
}

}  // namespace bowling
