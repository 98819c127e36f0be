/*
 * Fills the popup with a package and counts down to the end of its sale. SetProductId sets the
 * texts and the banner once, and ShowTimeLeft runs again on each update. It calls Out when the
 * time is up.
 */
#include "shop/offers/PanelPopupSpecialOfferPackage.h"

#include "core/DesignDataLocalization.h"
#include "core/UILocalizationManager.h"
#include "core/define/Shop.h"
#include "data/shop/ShopInfoManager.h"
#include "engine/widgets/Label.h"
#include "shop/offers/ShopBanner.h"
#include "ui/TimeLeft.h"

namespace bowling {

COMPONENT(PanelPopupSpecialOfferPackage, OfferPopup)

void PanelPopupSpecialOfferPackage::SetProductId(int productId) {
    Offer(ShopInfoManager::Instance()->GetCashShopInfo(productId));
    if (!product) return;
    labelName->SetText(DesignDataLocalization::Instance()->Get(product->productName));
    labelItemList->SetText(DesignDataLocalization::Instance()->Get(product->productDesc));
    labelSalePercent->SetActive(product->salePercentage > 0);
    labelSalePercent->SetText("-" + LocalMgr::Get("Percent", product->salePercentage));
    texShopIcon->Show(product->shopUrl);
    // Forgets the second shown for an earlier product, so that the call below writes the label
    // even if both have equally long to go.
    m_lastTotalSec = -1;
    ShowTimeLeft();
}

void PanelPopupSpecialOfferPackage::ShowTimeLeft() {
    // A popup on its way out keeps its last text and does not call Out again.
    if (!product || IsLeaving()) return;
    TimeSpan   left;
    const bool hasEnd = ShopInfoManager::Instance()->TryGetProductRemainTime(*product, left);
    leftTimeObject->SetActive(product->shopSalesPolicy != CommonDefine::ShopSalesPolicy::Always);
    const int64_t seconds = hasEnd ? static_cast<int64_t>(left.TotalSeconds()) : 0;
    // 59.9 and 59.2 seconds both become 59, so the label is written once for the two.
    if (std::exchange(m_lastTotalSec, seconds) == seconds) return;
    if (!hasEnd) return labelLeftTime->SetKey("PopupSpecialOfferPackage_LeftTime_NoTime");
    if (seconds > 0) return labelLeftTime->SetText(TimeLeft::Clock(left));
    labelLeftTime->SetKey("PopupSpecialOfferPackage_LeftTime_End");
    Out();
}

void PanelPopupSpecialOfferPackage::OnDisabled() {
    IsPopup = false;
    OfferPopup::OnDisabled();
}

}  // namespace bowling
