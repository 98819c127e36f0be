/*
 * Builds one page of the currency shop and keeps its offer up to date. MakeShopSlot clears the old
 * cells, copies the template once for each listed product and notes the best bonus on offer for
 * the headline. OnUpdate counts down to the offer's end and then builds the page again at plain
 * amounts.
 */
#include "shop/currency/PanelShopCategory.h"

#include "core/UILocalizationManager.h"
#include "data/shop/ShopInfoManager.h"
#include "engine/text/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Layout.h"
#include "net/game/OVNetwork.h"
#include "services/ABTestManager.h"
#include "shop/currency/PanelShopProductSlot.h"
#include "shop/frame/ShopUI.h"
#include "ui/TimeLeft.h"

namespace bowling {

COMPONENT(PanelShopCategory, UIPopupPanel)

static DateTime Now() { return OVNetwork::Instance()->ServerTime(); }

/// Of the two largest packs of hearts each player sees one.
static bool IsListed(const CashShopInfo& product) {
    const auto item = ShopInfoManager::Instance()->GetPackageItemInfo(product.packageItemID);
    // Packs below 50, and products without an item, follow isDisplay alone. From 50 up, the amount
    // must also equal the test group's value: if that is 60, a pack of 60 is listed and one of 50
    // is not.
    if (product.productType != CommonDefine::ProductType::Stamina || !item || item->amount < 50) return product.isDisplay;
    return product.isDisplay && item->amount == ABTestManager::Instance()->Getheart_10dallor();
}

void PanelShopCategory::MakeShopSlot() {
    for (PanelShopProductSlot* slot : m_listSlots) slot->Owner()->Destroy();
    m_listSlots.clear();
    // The template itself stays hidden; its copies are switched on one by one below.
    originalObject->SetActive(false);

    const ShopUI& shop    = *ShopUI::Instance();
    const auto*   time    = shop.GetCashShopEventTime(productType);
    const auto*   onOffer = shop.GetCashShopEventItem(productType);
    // The end is exclusive. When OnUpdate rebuilds at that moment, isOffer is false and m_offerEnd
    // is emptied, so the rebuilding does not repeat.
    const bool    isOffer = time && onOffer && Now() >= time->dtStartTime && Now() < time->dtEndTime;
    int           highest = 0;
    m_offerEnd            = isOffer ? std::optional(time->dtEndTime) : std::nullopt;

    for (const auto& product : ShopInfoManager::Instance()->GetCashShopInfos(productType)) {
        if (!IsListed(*product)) continue;
        const bool            isOnOffer = isOffer && onOffer->contains(product->id);
        Object* const         cell      = originalObject->Owner()->Copy(uiGrid->Owner());
        PanelShopProductSlot* slot      = cell->Get<PanelShopProductSlot>();
        // Padded to three digits, so view 7 is named 007 and names sort like numbers up to 999.
        cell->SetName(Format("{0:000}", product->viewID));
        cell->SetActive(true);
        slot->Play(product, isOnOffer);
        m_listSlots.push_back(slot);
        const auto item = isOnOffer ? ShopInfoManager::Instance()->GetPackageItemInfo(product->packageItemID) : nullptr;
        if (item)
            highest = std::max(highest, PanelShopProductSlot::GetSailNum(*item, PanelShopProductSlot::BonusOf(*item, true)));
    }
    // Laid out once, after all cells exist.
    uiGrid->Reposition();
    ShowOffer(highest);
}

void PanelShopCategory::ShowOffer(int percent) {
    offer->SetActive(m_offerEnd.has_value());
    labelOffer->SetText(LocalMgr::Get("ShopOffer_UpTo", percent));
}

void PanelShopCategory::OnUpdate() {
    if (!m_offerEnd) return;
    const TimeSpan left = *m_offerEnd - Now();
    if (left <= TimeSpan()) return MakeShopSlot();
    labelOfferTime->SetText(TimeLeft::Clock(left));
}

}  // namespace bowling
