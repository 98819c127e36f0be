/*
 * Keeps the player's subscription in step with the shop and resets its popup flags when the
 * account changes.
 */
#include "data/SubscribeManager.h"

#include "data/AccountSwitch.h"
#include "data/shop/ShopInfoManager.h"
#include "ui/PopupUI.h"

namespace bowling {

static const AccountSwitch::AtChange change([] { SubscribeManager::Instance()->ChangeAccount(); });

void SubscribeManager::UpdateItem(int productID) {
    const auto product = productID < 0 ? nullptr : ShopInfoManager::Instance()->GetCashShopInfo(productID);
    // An unknown product leaves the former id and info in place; SelectedItem at 0 is what tells
    // that there is none.
    if (product) m_product_id = productID, m_product_info = product;
    SelectedItem = product ? product->subscriptionPeriod : 0;
}

void SubscribeManager::OpenPanelPopupVIPPurchased(bool is_val) {
    if (!is_val) return;
    PopupUI::OpenSubscribePurchased();
    RestoredIsSubscribeItem = IsFirstSubscribeLogin = false;
}

}  // namespace bowling
