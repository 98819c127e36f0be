/*
 * Shows up to two gem packs chosen by what the player still lacks. ShowPacks does the choosing,
 * when the popup comes in, when it gains focus and whenever the account changes, so the missing
 * number follows the balance. The goal has to be set before the popup opens. The base class runs
 * the purchase and asks IsEnough whether to close.
 */
#include "shop/offers/PanelPopupDiamondNeeded.h"

#include "core/UILocalizationManager.h"
#include "core/define/Shop.h"
#include "data/AccountManager.h"
#include "data/AccountRewardManager.h"
#include "data/shop/ShopInfoManager.h"
#include "engine/widgets/Label.h"
#include "services/RewardFilm.h"
#include "shop/currency/PanelShopProductSlot.h"
#include "shop/frame/ShopManager.h"
#include "shop/frame/ShopUI.h"

namespace bowling {

COMPONENT(PanelPopupDiamondNeeded, OfferPopup)

/// What it brings today.
static int64_t AmountOf(const std::shared_ptr<CashShopInfo>& pack) {
    const auto item = ShopInfoManager::Instance()->GetPackageItemInfo(pack->packageItemID);
    return ShopUI::Instance()->IsOnOffer(*pack) ? item->EventAmount : item->amount;
}

void PanelPopupDiamondNeeded::OnIn(bool isFirstCall) {
    OfferPopup::OnIn(isFirstCall);
    AccountManager::Changed += Bind<&PanelPopupDiamondNeeded::ShowPacks>(this);
    ShowPacks();
}

void PanelPopupDiamondNeeded::ShowPacks() {
    if (ShopManager::Instance()->IsProcessing() || IsLeaving()) return;  // what he is buying stays in sight
    // After the day's last one no film pays any more.
    btnWatchVideo->SetActive(AccountRewardManager::Instance()->IsRewardPossible(CommonDefine::RewardType::Advertisement_Diamond));
    // Never below 0, even if the player already has more than the goal.
    const int need = std::max(0, m_goalDiamond - AccountManager::Instance()->Diamond);
    labelNeedDiamond->SetText(LocalMgr::Get("PanelPopupDiamondNeeded_LabelDiamond", need));

    auto packs = ShopInfoManager::Instance()->GetCashShopInfos(CommonDefine::ProductType::Diamond);
    // Packs without an item must go before the sort, because AmountOf reads the item unchecked.
    std::erase_if(packs, [](const auto& pack) {
        return !pack->isDisplay || !ShopInfoManager::Instance()->GetPackageItemInfo(pack->packageItemID);
    });
    std::stable_sort(packs.begin(), packs.end(), [](const auto& a, const auto& b) { return AmountOf(a) < AmountOf(b); });
    // The smallest that is enough, and the next one; or the largest there is.
    auto enough = std::find_if(packs.begin(), packs.end(), [need](const auto& pack) { return AmountOf(pack) >= need; });
    if (enough == packs.end() && !packs.empty()) --enough;
    const auto show = [&](const Ref<PanelShopProductSlot>& slot, auto pack) {
        const bool isThere = pack < packs.end();
        slot->SetActive(isThere);
        if (isThere) slot->Play(*pack, ShopUI::Instance()->IsOnOffer(**pack));
    };
    show(slotEnough, enough);
    // Stepping past the end is avoided, so with no packs at all both slots are hidden.
    show(slotMore, enough == packs.end() ? enough : enough + 1);
}

// Compares with the whole goal, so after a pack that is too small the popup stays open.
bool PanelPopupDiamondNeeded::IsEnough() const { return AccountManager::Instance()->Diamond >= m_goalDiamond; }

void PanelPopupDiamondNeeded::WatchVideo() { RewardFilm::Instance()->Show(Film::Gems, "Diamond_Needed"); }

void PanelPopupDiamondNeeded::OnDisabled() {
    AccountManager::Changed -= Bind<&PanelPopupDiamondNeeded::ShowPacks>(this);
    OfferPopup::OnDisabled();
}

}  // namespace bowling
