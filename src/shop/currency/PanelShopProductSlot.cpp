/*
 * Shows one product and passes its purchase on to ShopManager. Play fills the labels from the
 * product and its package item, using BonusOf and GetSailNum for the percentage; the category page
 * uses the same two for its headline, so both agree.
 */
#include "shop/currency/PanelShopProductSlot.h"

#include "core/CommonDefine.h"
#include "core/UILocalizationManager.h"
#include "core/define/Shop.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "shop/currency/ProductPictures.h"
#include "shop/frame/ShopManager.h"

namespace bowling {

COMPONENT(PanelShopProductSlot, Component)

std::string PanelShopProductSlot::AmountText(int64_t amount) {
    return amount < 1'000'000 ? LocalMgr::Get("Number", amount) : CommonDefine::NumberToString(amount);
}

void PanelShopProductSlot::Play(const std::shared_ptr<CashShopInfo>& product, bool isOnOffer) {
    m_cashShopInfo              = product;
    const ShopInfoManager& shop = *ShopInfoManager::Instance();
    btnBuy->SetText(shop.GetStoreCost(product->productId, product->price));
    if (labelBest) labelBest->SetActive(product->isBestDeal);

    const auto item = shop.GetPackageItemInfo(product->packageItemID);
    // Price and best-deal mark are set by now; without an item the rest keeps its former look.
    if (!item) return;
    if (const auto picture = ProductPicture(product->productType, item->iconID); !picture.empty()) spriteIcon->SetSprite(picture);

    const int64_t amount = isOnOffer ? item->EventAmount : item->amount;
    labelAmount->SetText(AmountText(amount));
    labelRetail->SetText(AmountText(item->retailAmount));
    // The plain amount is shown only where the product really brings more.
    labelRetail->SetActive(item->retailAmount > 0 && item->retailAmount < amount);

    const float bonus = BonusOf(*item, isOnOffer);
    labelSalePercentage->SetActive(bonus > 0 && !isOnOffer);
    labelEventSalePercentage->SetActive(bonus > 0 && isOnOffer);
    (isOnOffer ? labelEventSalePercentage : labelSalePercentage)
        ->SetText("+" + LocalMgr::Get("Percent", GetSailNum(*item, bonus)));
}

float PanelShopProductSlot::BonusOf(const PackageItemInfo& item, bool isOnOffer) {
    const int64_t amount = isOnOffer ? item.EventAmount : item.amount;
    // Cast before dividing, as whole numbers would drop the fraction: 125 against 100 gives 0.25.
    return item.retailAmount > 0 ? static_cast<float>(amount - item.retailAmount) / static_cast<float>(item.retailAmount) : 0;
}

int PanelShopProductSlot::GetSailNum(const PackageItemInfo& item, float ratio) {
    // Adding 0.5 rounds a positive share to the nearest percent, so 0.25 gives 25.
    const int percent = static_cast<int>(ratio * 100 + 0.5f);
    const int over    = percent % 10;
    // For hearts 25 becomes 25 + 10 - 5 = 30, while 30 stays 30.
    return item.packageItemType == CommonDefine::PackageItemType::Stamina && over > 0 ? percent + 10 - over : percent;
}

// Needs an earlier Play, which sets the product.
void PanelShopProductSlot::Buy() { ShopManager::Instance()->Purchase(m_cashShopInfo->id); }

}  // namespace bowling
