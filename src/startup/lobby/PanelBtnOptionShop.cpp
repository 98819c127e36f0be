/*
 * Refreshes the shop button once a second with a routine started whenever the component is
 * enabled. Each pass reads ShopManager anew, sets the sale mark or the count, and hands the
 * offer's remaining time to ShowTime. There the clock text is rewritten on each pass with an
 * offer, while the clip plays only when an offer appears or ends.
 */
#include "core/SceneComponent.h"
#include "data/AccountManager.h"
#include "engine/clips/ClipPlayer.h"
#include "engine/widgets/Label.h"
#include "shop/frame/ShopManager.h"
#include "ui/TimeLeft.h"

namespace bowling {

/// On the shop's button: a sale, or how much the player could buy, and how long an offer still runs. A beginner is led elsewhere.
class PanelBtnOptionShop final : public SceneComponent {
    void    OnEnabled() override { Run(KeepUpToDate()); }
    Routine KeepUpToDate();
    void    ShowTime(bool isOffered, TimeSpan left);

    Ref<Object>     shopCountObject, shopSaleObject;
    Ref<Label>      labelShopCount, labelLimitedTime;
    Ref<ClipPlayer> timeAnimation;
    std::string     timeAnimationName, noTimeAnimationName;
    bool            m_isOffered = false;

    FIELDS(shopCountObject, shopSaleObject, labelShopCount, labelLimitedTime, timeAnimation, timeAnimationName,
           noTimeAnimationName)
};
COMPONENT(PanelBtnOptionShop, Component)

Routine PanelBtnOptionShop::KeepUpToDate() {
    for (;; co_await Seconds(1)) {
        const ShopManager& shop    = *ShopManager::Instance();
        const bool         isReady = !AccountManager::Instance()->IsBeginner(), hasSale = isReady && shop.HasSaleItem();
        // A sale suppresses the count, and a beginner gets neither: with 3 possible purchases the
        // badge reads 3, but during a sale it is hidden.
        const int          count = isReady && !hasSale ? shop.GetPossibleBuyCount() : 0;
        shopSaleObject->SetActive(hasSale);
        shopCountObject->SetActive(count > 0);
        labelShopCount->SetText(std::to_string(count));
        TimeSpan   left;
        // For a beginner the shop is not asked and left keeps its initial value; ShowTime reads it
        // only when isOffered is true.
        const bool isOffered = isReady && shop.TryGetShortRemainTimeNonpu(left);
        ShowTime(isOffered, left);
    }
}

void PanelBtnOptionShop::ShowTime(bool isOffered, TimeSpan left) {
    if (isOffered) labelLimitedTime->SetText(TimeLeft::Clock(left));
    // m_isOffered starts false, so a first pass without an offer plays no clip.
    if (std::exchange(m_isOffered, isOffered) != isOffered)
        timeAnimation->Play(isOffered ? timeAnimationName : noTimeAnimationName);
}

}  // namespace bowling
