#include "shop/offers/PanelShopLimitedEdition.h"

#include "data/shop/ShopInfoManager.h"
#include "engine/widgets/ScrollView.h"
#include "shop/offers/PackageList.h"

namespace bowling {

COMPONENT(PanelShopLimitedEdition, UIPopupPanel)

void PanelShopLimitedEdition::OnUpdate() {
    constexpr float Top = 116, Clock = 62;  // that of the bonus for buying again hangs above the list
    area->margin.top = ShopInfoManager::Instance()->IsPurchaseBonusTime() ? Top + Clock : Top;
}

void PanelShopLimitedEdition::OnIn(bool) {
    OnUpdate();
    content->Show({CommonDefine::ProductType::Special, CommonDefine::ProductType::DailyNonPUItem});
    list->ResetPosition();
}

}  // namespace bowling
