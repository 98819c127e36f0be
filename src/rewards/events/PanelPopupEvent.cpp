/*
 * Shows the shop's current offer with its time and one of two buttons. OnIn takes the product and
 * its end from ShopUI and keeps them while the panel is open. Buys then decides both which button
 * appears and whether OnPress starts a purchase or leads to the product's page.
 */
#include "rewards/events/PanelPopupEvent.h"

#include "data/shop/ShopInfoManager.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "net/game/OVNetwork.h"
#include "rewards/events/OfferCard.h"
#include "shop/frame/ShopManager.h"
#include "shop/frame/ShopUI.h"
#include "ui/TimeLeft.h"

namespace bowling {

COMPONENT(PanelPopupEvent, UIPopupPanel)

using CommonDefine::ProductType;

static bool IsSpecial(const CashShopInfo& product) {
    return product.productType == ProductType::Special || product.productType == ProductType::DailyNonPUItem;
}

void PanelPopupEvent::OnIn(bool) {
    ShopUI& shop         = *ShopUI::Instance();
    m_CashShopInfo       = ShopInfoManager::Instance()->GetCashShopInfo(shop.CurProductID());
    m_end                = shop.EndShopEventTime();
    // No clamped count of seconds equals -1, so the first OnUpdate writes the label even at 0.
    m_lastTotalSec       = -1;
    // Only the special kinds are checked for this; an offer without a product still opens, with an
    // empty card.
    const bool isSoldOut = m_CashShopInfo && IsSpecial(*m_CashShopInfo) && ShopManager::Instance()->IsSoldOut(m_CashShopInfo->id);
    if (isSoldOut) shop.DeleteEvent(m_CashShopInfo->id);
    if (isSoldOut) return OutNow();
    m_CashShopInfo ? card->Show(*m_CashShopInfo) : card->Show("", "");
    btnMoney->SetActive(Buys());
    btnLink->SetActive(!Buys());
    if (Buys()) btnMoney->SetText(ShopInfoManager::Instance()->GetStoreCost(m_CashShopInfo->productId, m_CashShopInfo->price));
    OnUpdate();
    shop.LoadShopEventTexture();  // the last one may be that of another offer
    Run(ShowDownloaded(
        texture, goLoading,
        {[] { return ShopUI::Instance()->ShopEventTexture(); }, [] { return ShopUI::Instance()->IsLoadingShopEventTexture(); },
         [] { ShopUI::Instance()->LoadShopEventTexture(); }}));
}

/// Special offers without a page of their own are bought here.
bool PanelPopupEvent::Buys() const {
    using CommonDefine::ButtonType;
    // Without a product the link button is shown, and pressing it just closes the panel.
    if (!m_CashShopInfo) return false;
    return m_CashShopInfo->buttonType == ButtonType::Purcahse ||
           (m_CashShopInfo->buttonType == ButtonType::None && IsSpecial(*m_CashShopInfo));
}

/// The button works after the time is up, too.
void PanelPopupEvent::OnUpdate() {
    const TimeSpan left    = m_end - OVNetwork::Instance()->ServerTime();
    const int      seconds = std::max(0, static_cast<int>(left.TotalSeconds()));
    // Writes only when the whole second changes: 61.9 and 61.2 both count as 61, and 60.9 as 60.
    if (std::exchange(m_lastTotalSec, seconds) == seconds) return;
    labelTime->SetText(TimeLeft::Clock(left));
}

void PanelPopupEvent::OnPress() {
    const auto product = m_CashShopInfo;
    const bool buys    = Buys();
    OutNow();
    // Buys is false without a product, so the pointer needs no check here.
    if (buys && product->id > 0) ShopManager::Instance()->Purchase(product->id);
    if (!buys && product) ShopUI::ShowPageOf(*product);
}

}  // namespace bowling
