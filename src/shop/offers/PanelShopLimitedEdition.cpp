#include "shop/offers/PanelShopLimitedEdition.h"

#include "core/ShardConfigInfo.h"
#include "core/define/Shop.h"
#include "data/AccountManager.h"
#include "data/shop/ShopInfoManager.h"
#include "engine/widgets/ScrollView.h"
#include "net/web/WWWManager.h"
#include "shop/offers/PanelShopLimitedEditionSlot.h"

namespace bowling {

COMPONENT(PanelShopLimitedEdition, UIPopupPanel)

using Product = std::shared_ptr<CashShopInfo>;

static bool IsListed(const CashShopInfo& product) {
    const ShopInfoManager& shop = *ShopInfoManager::Instance();
    TimeSpan               left;
    if (!product.isDisplay || !shop.IsInProductRemainTime(product.id)) return false;
    if (shop.TryGetProductRemainTime(product, left) && left <= TimeSpan()) return false;
    // Some packages take the place of what accounts that keep away from chance may not buy.
    return AccountManager::Instance()->IsDeliberate ||
           !ShardConfigInfo::Instance()->IsKoreanSpecialProduct(std::to_string(product.packageItemID));
}

static std::vector<Product> Listed() {
    using CommonDefine::ProductType;
    const ShopInfoManager& shop     = *ShopInfoManager::Instance();
    std::vector<Product>   products = shop.GetCashShopInfos(ProductType::Special);
    if (shop.NonPUSale) {
        const auto& daily = shop.GetCashShopInfos(ProductType::DailyNonPUItem);
        products.insert(products.end(), daily.begin(), daily.end());
    }
    std::erase_if(products, [](const Product& product) { return !IsListed(*product); });
    std::stable_sort(products.begin(), products.end(), [](const Product& a, const Product& b) { return a->viewID < b->viewID; });
    return products;
}

void PanelShopLimitedEdition::OnIn(bool) {
    Clear();
    originalObject->SetActive(false);
    for (const Product& product : Listed()) {
        Object* const cell = originalObject->Owner()->Copy(content);
        cell->SetActive(true);
        m_listSlots.emplace_back(cell->Get<PanelShopLimitedEditionSlot>())->Play(product);
        m_banners.push_back(product->shopUrl);
    }
    list->ResetPosition();
}

void PanelShopLimitedEdition::OnUpdate() {
    std::erase_if(m_listSlots, [](const Ref<PanelShopLimitedEditionSlot>& slot) {
        if (slot->Refresh()) return false;
        slot->Owner()->Destroy();
        return true;
    });
}

void PanelShopLimitedEdition::OnDisabled() {
    for (const std::string& address : m_banners) WWWManager::Instance()->StopWWW(WWWManager::MakePrivateKey(address));
    Clear();
}

void PanelShopLimitedEdition::Clear() {
    for (const auto& slot : m_listSlots)
        if (slot) slot->Owner()->Destroy();
    m_listSlots.clear();
    m_banners.clear();
}

}  // namespace bowling
