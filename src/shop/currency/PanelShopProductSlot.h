// One product of a currency page: what it brings, how much more than usual, and its price.
#pragma once

#include "core/SceneComponent.h"

namespace engine {
class Button;
class Label;
class Sprite;
}  // namespace engine

namespace bowling {

struct CashShopInfo;
struct PackageItemInfo;

class PanelShopProductSlot final : public SceneComponent {
public:
    void Play(const std::shared_ptr<CashShopInfo>& product, bool isOnOffer);

    /// Written out below a million: 80,000 says more to a buyer than 80K.
    static std::string AmountText(int64_t amount);
    /// The bonus over the plain amount, as a share of it; 0 if there is no plain amount to compare with.
    static float BonusOf(const PackageItemInfo& item, bool isOnOffer);
    /// The same in whole percent. That of hearts is rounded up to tens.
    static int GetSailNum(const PackageItemInfo& item, float ratio);

private:
    void Buy();

    Ref<Sprite> spriteIcon;
    Ref<Button> btnBuy;  // says the price
    Ref<Label>  labelAmount, labelRetail;
    Ref<Label>  labelSalePercentage, labelEventSalePercentage;  // of the usual bonus, and of an offer's
    Ref<Label>  labelBest;

    std::shared_ptr<CashShopInfo> m_cashShopInfo;

    FIELDS(spriteIcon, btnBuy, labelAmount, labelRetail, labelSalePercentage, labelEventSalePercentage, OPTIONAL(labelBest))
    OPERATIONS(Buy)
};

}  // namespace bowling
