// One package of the page of offers: its banner, what is in it, until when, and its price.
#pragma once

#include "core/SceneComponent.h"

namespace engine {
class Button;
class Label;
class Sprite;
}  // namespace engine

namespace bowling {

class ShopBanner;
struct CashShopInfo;

class PanelShopLimitedEditionSlot final : public SceneComponent {
public:
    void Play(const std::shared_ptr<CashShopInfo>& product);
    /// What follows the clock. False when the sale has ended.
    bool Refresh();

private:
    void Buy();
    void Purchase();

    Ref<ShopBanner> texShopIcon;
    Ref<Label>      labelName, labelItemList, labelSalePercent;
    Ref<Button>     btnBuy, btnSoldOut;
    Ref<Object>     leftTimeObject;
    Ref<Label>      labelLeftTime;
    Ref<Object>     goRepurchaseInfo;
    Ref<Sprite>     spriteRepurchaseIcon;
    Ref<Label>      labelRepurchaseCount;

    std::shared_ptr<CashShopInfo> m_cashShopInfo;
    int64_t                       m_lastTotalSec = -1;

    FIELDS(texShopIcon, labelName, labelItemList, labelSalePercent, btnBuy, btnSoldOut, leftTimeObject, labelLeftTime,
           goRepurchaseInfo, spriteRepurchaseIcon, labelRepurchaseCount)
    OPERATIONS(Buy)
};

}  // namespace bowling
