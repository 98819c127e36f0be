/*
 * Picks a hot deal for a player without hearts and fills the popup with it. CheckHeardOffer comes
 * first: it leaves the deal in ChosenDeal and the kind of offer in _isEnable, and both are static,
 * so they outlast the call. OnIn later reads them and sets _isEnable back to 0. The daily limit
 * lies in Preferences, under one key for each kind.
 */
#include "shop/offers/PanelPopupHeartOffer.h"

#include "core/Table.h"
#include "core/UILocalizationManager.h"
#include "core/Utility.h"
#include "data/AccountManager.h"
#include "data/shop/ShopInfoManager.h"
#include "engine/storage/Preferences.h"
#include "engine/time/WallClock.h"
#include "engine/widgets/Label.h"
#include "modes/challenge/WeeklyChallengeInfo.h"
#include "services/ABTestManager.h"
#include "shop/currency/PanelShopProductSlot.h"
#include "shop/offers/HotDealManager.h"

namespace bowling {

COMPONENT(PanelPopupHeartOffer, OfferPopup)

static std::shared_ptr<HotDealInfo>& ChosenDeal() {
    static std::shared_ptr<HotDealInfo> deal;
    return deal;
}

/// Once a day. Asking counts, whether or not the offer is then seen.
static bool IsDue(const char* key) {
    const TimeSpan day  = TimeSpan::FromDays(1);
    int64_t        kept = 0;
    const bool     has  = ReadCell(Preferences::Get(key, std::string_view()), kept);
    const auto     next = DateTime::FromBinary(kept);
    // The cell holds when the next offer is due, so a day comes off again to get the last asking.
    // A missing or unreadable cell counts as due.
    if (has && next && !Utility::HasPassed(*next - day, day)) return false;
    Preferences::Set(key, std::string_view(std::to_string((WallClock::Now() + day).ToBinary())));
    return true;
}

/// Who has cleared the whole week has no use for hearts before the next one.
bool PanelPopupHeartOffer::CheckHeardOffer() {
    if (AccountManager::Instance()->Stamina >= 1 || WeeklyChallengeInfo::Instance()->CheckClearLastStage()) return false;
    const int hearts = ABTestManager::Instance()->Getheart_10dallor();
    // The second key is tried only when the first is not due, so one call uses up at most one of
    // them.
    if (IsDue("isShowHeartOfferType1"))
        _isEnable = 1;
    else if (IsDue("isShowHeartOfferType2"))
        _isEnable = 2;
    // For the first offer 59 hearts give deal 16 and 60 give deal 15.
    const int wanted = _isEnable != 1 ? 14 : hearts < 60 ? 16 : 15;
    ChosenDeal()     = nullptr;
    // Without a break, the last deal that fits wins.
    for (const auto& deal : HotDealManager::Instance()->GetlistHotDealInfo())
        if (deal->id == wanted && deal->isDisplay) ChosenDeal() = deal;
    if (!ChosenDeal()) _isEnable = 0;
    return ChosenDeal() != nullptr;
}

void PanelPopupHeartOffer::OnIn(bool isFirstCall) {
    OfferPopup::OnIn(isFirstCall);
    const bool isFirstOfDay = std::exchange(_isEnable, 0) == 1;
    m_sprBack[0]->SetActive(isFirstOfDay);
    m_sprBack[1]->SetActive(!isFirstOfDay);
    if (!ChosenDeal()) return;
    Offer(ShopInfoManager::Instance()->GetCashShopInfo(ChosenDeal()->productId));
    if (!product) return OutNow();
    const auto item = ShopInfoManager::Instance()->GetPackageItemInfo(product->packageItemID);
    if (!item) return;
    const int percent = PanelShopProductSlot::GetSailNum(*item, PanelShopProductSlot::BonusOf(*item, false));
    m_strUpPercent->SetActive(percent > 0);
    m_strUpPercent->SetText("+" + LocalMgr::Get("Percent", percent));
    m_strPrevNum->SetText(std::to_string(item->retailAmount));
    m_strNextNum->SetText(std::to_string(item->amount));
}

void PanelPopupHeartOffer::Buy() {
    OfferPopup::Buy();
    OutNow();
}

}  // namespace bowling
