#include "core/Countdown.h"
#include "core/SceneComponent.h"
#include "engine/clips/ClipPlayer.h"
#include "engine/widgets/Label.h"
#include "shop/frame/ShopManager.h"
#include "ui/TimeLeft.h"

namespace bowling {

/// On the shop's button: a sale, how much the player could buy, or how long an offer still runs.
class PanelBtnOptionShop final : public SceneComponent {
    void    OnEnabled() override;
    Routine CountGoods();
    Routine CountDown(TimeSpan left);

    Ref<Object>     shopCountObject, shopSaleObject;
    Ref<Label>      labelShopCount, labelLimitedTime;
    Ref<ClipPlayer> timeAnimation;
    std::string     timeAnimationName, noTimeAnimationName;
    bool            m_wasEnabled = false;  // the shop knows nothing yet when the bar first appears
    int             m_prevCount  = -1;

    FIELDS(shopCountObject, shopSaleObject, labelShopCount, labelLimitedTime, timeAnimation, timeAnimationName,
           noTimeAnimationName)
};
COMPONENT(PanelBtnOptionShop, Component)

void PanelBtnOptionShop::OnEnabled() {
    if (!std::exchange(m_wasEnabled, true)) return;
    const ShopManager& shop    = *ShopManager::Instance();
    const bool         hasSale = shop.HasSaleItem();
    shopSaleObject->SetActive(hasSale);
    if (hasSale)
        shopCountObject->SetActive(false);
    else
        Run(CountGoods());
    if (TimeSpan left; shop.TryGetShortRemainTimeNonpu(left))
        Run(CountDown(left));
    else
        timeAnimation->Play(noTimeAnimationName);
}

Routine PanelBtnOptionShop::CountGoods() {
    for (;; co_await Seconds(1)) {
        const int count = ShopManager::Instance()->GetPossibleBuyCount();
        if (count == m_prevCount) continue;
        shopCountObject->SetActive(count > 0);
        labelShopCount->SetText(std::to_string(count));
        m_prevCount = count;
    }
}

Routine PanelBtnOptionShop::CountDown(TimeSpan left) {
    timeAnimation->Play(timeAnimationName);
    for (const Countdown end(left.TotalSeconds()); !end.IsOver();) {
        labelLimitedTime->SetText(TimeLeft::Clock(end.Left()));
        co_await Seconds(1);
    }
    timeAnimation->Play(noTimeAnimationName);
}

}  // namespace bowling
