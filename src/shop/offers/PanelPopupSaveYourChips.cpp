/*
 * Offers the product named by a RefillInfo beside the chips staked on the current match, and
 * passes the same stake along with the purchase.
 */
#include "shop/offers/PanelPopupSaveYourChips.h"

#include "core/UILocalizationManager.h"
#include "engine/widgets/Label.h"
#include "shop/frame/ShopManager.h"
#include "simulation/BowlingGameSystem.h"

namespace bowling {

COMPONENT(PanelPopupSaveYourChips, OfferPopup)

static int64_t StakedChips() { return BowlingGameSystem::Instance()->CurrentGameEntryChip(); }

void PanelPopupSaveYourChips::SetRefillInfo(const std::shared_ptr<RefillInfo>& refillInfo) {
    Offer(ShopInfoManager::Instance()->GetCashShopInfo(refillInfo->shopProductId));
    labelChip->SetText(LocalMgr::Get("Number", StakedChips()));
    // The former price shows only when it is higher: 10 beside 8 does, 8 beside 8 does not.
    labelPriceBefore->SetActive(product && product->retailPrice > product->price);
    if (product) labelPriceBefore->SetText(LocalMgr::Get("PopupSaveYourChips_Chip", product->retailPrice));
}

void PanelPopupSaveYourChips::Buy() {
    // Without a product the button does nothing.
    if (product) ShopManager::Instance()->Purchase(product->id, StakedChips());
}

}  // namespace bowling
