#include "shop/offers/PanelShopLimitedEdition.h"

#include "engine/widgets/ScrollView.h"
#include "shop/offers/PackageList.h"

namespace bowling {

COMPONENT(PanelShopLimitedEdition, UIPopupPanel)

void PanelShopLimitedEdition::OnIn(bool) {
    content->Show({CommonDefine::ProductType::Special, CommonDefine::ProductType::DailyNonPUItem});
    list->ResetPosition();
}

}  // namespace bowling
