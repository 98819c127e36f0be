/*
 * Sells the one product found under a fixed store ID and shows how much of its package's item
 * comes with it. If the product is not found, the popup leaves again as soon as it has come in.
 */
#include "shop/offers/PanelPopupADFree.h"

#include "core/UILocalizationManager.h"
#include "data/shop/ShopInfoManager.h"
#include "engine/widgets/Label.h"

namespace bowling {

COMPONENT(PanelPopupADFree, OfferPopup)

void PanelPopupADFree::OnIn(bool isFirstCall) {
    OfferPopup::OnIn(isFirstCall);
    const ShopInfoManager& shop = *ShopInfoManager::Instance();
    Offer(shop.GetCashShopInfoFromProductID("com.dravgames.orvento.adfree"));
    const auto item = product ? shop.GetPackageItemInfo(product->packageItemID) : nullptr;
    if (item) labelChip->SetText(LocalMgr::Get("NumberX", item->amount));
    if (!product) Out();
}

}  // namespace bowling
