/*
 * Ties a popup's time on the screen to a visit to the shop: OnIn opens the shop with a callback
 * and OnDisabled closes it. A successful purchase comes back through OnCompleted. If IsEnough says
 * no, it is announced at once and the popup stays; otherwise it is kept in completed, the popup
 * leaves, and OnDisabled announces it after closing the shop.
 */
#include "shop/offers/OfferPopup.h"

#include "core/AudioManager.h"
#include "engine/widgets/Button.h"
#include "shop/frame/ShopManager.h"
#include "ui/PopupUI.h"

namespace bowling {

COMPONENT(OfferPopup, UIPopupPanel)

void OfferPopup::OnIn(bool) {
    completed = nullptr;
    ShopManager::Instance()->OpenShop(this, Bind<&OfferPopup::OnCompleted>(this));
    AudioManager::Instance()->PlayAudioClip(openAudioClip, AudioType::Effect);
}

void OfferPopup::Offer(const std::shared_ptr<CashShopInfo>& offered) {
    product = offered;
    if (product) btnBuy->SetText(ShopInfoManager::Instance()->GetStoreCost(product->productId, product->price));
}

void OfferPopup::Buy() {
    if (product) ShopManager::Instance()->Purchase(product->id);
}

void OfferPopup::OnCompleted(bool isSuccess, std::shared_ptr<CashShopInfo> bought, bool isRestored) {
    if (!isSuccess) return;
    if (!IsEnough()) return PopupUI::OpenPopupPurchasesSuccessItem(bought, isRestored);
    completed        = bought;
    isCompletedAgain = isRestored;
    Out();
}

void OfferPopup::OnDisabled() {
    ShopManager::Instance()->CloseShop(this);
    // The exchange empties completed first, so a purchase is announced only once.
    if (const auto bought = std::exchange(completed, nullptr)) PopupUI::OpenPopupPurchasesSuccessItem(bought, isCompletedAgain);
}

}  // namespace bowling
