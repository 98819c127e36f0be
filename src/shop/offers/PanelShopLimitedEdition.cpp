#include "shop/offers/PanelShopLimitedEdition.h"

#include "data/shop/ShopInfoManager.h"
#include "engine/widgets/ScrollView.h"
#include "shop/offers/PackageList.h"

namespace bowling {

COMPONENT(PanelShopLimitedEdition, UIPopupPanel)

void PanelShopLimitedEdition::OnUpdate() {
    constexpr float Height = 738, Clock = 62;  // that of the bonus for buying again hangs above the list
    area->SetSize({area->Size().x, ShopInfoManager::Instance()->IsPurchaseBonusTime() ? Height - Clock : Height});
}

void PanelShopLimitedEdition::OnIn(bool) {
    OnUpdate();
    content->Show({CommonDefine::ProductType::Special, CommonDefine::ProductType::DailyNonPUItem});
    list->ResetPosition();
}

}  // namespace bowling
