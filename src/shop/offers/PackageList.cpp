/*
 * Builds a column of product slots by copying one template. Show clears the old slots, filters and
 * sorts the products and gives each its own copy; Step then drops the slots that no longer
 * refresh. The list has to destroy the copies itself, which Clear does before a new Show and when
 * the component is disabled.
 */
#include "shop/offers/PackageList.h"

#include "core/ShardConfigInfo.h"
#include "data/AccountManager.h"
#include "data/shop/ShopInfoManager.h"
#include "shop/offers/PanelShopLimitedEditionSlot.h"

namespace bowling {

COMPONENT(PackageList, Component)

using CommonDefine::ProductType;
using Product = std::shared_ptr<CashShopInfo>;

static bool IsListed(const CashShopInfo& product) {
    const ShopInfoManager& shop = *ShopInfoManager::Instance();
    TimeSpan               left;
    if (product.productType == ProductType::DailyNonPUItem && !shop.NonPUSale) return false;
    if (!product.isDisplay || !shop.IsInProductRemainTime(product.id)) return false;
    // A product without a remaining time passes; one whose clock stands at zero or below does not.
    if (shop.TryGetProductRemainTime(product, left) && left <= TimeSpan()) return false;
    // Some packages take the place of what accounts that keep away from chance may not buy.
    return AccountManager::Instance()->IsDeliberate ||
           !ShardConfigInfo::Instance()->IsKoreanSpecialProduct(std::to_string(product.packageItemID));
}

void PackageList::Show(std::initializer_list<ProductType> types) {
    Clear();
    // The template itself stays hidden, so each copy has to be activated.
    originalObject->Owner()->SetActive(false);
    std::vector<Product> products;
    for (const ProductType type : types)
        std::ranges::copy_if(ShopInfoManager::Instance()->GetCashShopInfos(type), std::back_inserter(products),
                             [](const Product& product) { return IsListed(*product); });
    // Products with the same viewID keep the order in which their types were passed.
    std::ranges::stable_sort(products, {}, &CashShopInfo::viewID);
    for (const Product& product : products) {
        Object* const cell = originalObject->Owner()->Copy(Owner());
        cell->SetActive(true);
        m_listSlots.emplace_back(cell->Get<PanelShopLimitedEditionSlot>())->Play(product);
    }
}

void PackageList::Step() {
    std::erase_if(m_listSlots, [](const Ref<PanelShopLimitedEditionSlot>& slot) {
        // A slot whose Refresh returns false has its object destroyed before its reference leaves
        // the list.
        if (slot->Refresh()) return false;
        slot->Owner()->Destroy();
        return true;
    });
}

void PackageList::Clear() {
    for (const auto& slot : m_listSlots)
        if (slot) slot->Owner()->Destroy();
    m_listSlots.clear();
}

}  // namespace bowling
