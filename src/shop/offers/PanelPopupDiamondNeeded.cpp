#include "shop/offers/PanelPopupDiamondNeeded.h"

#include "core/ShardConfigInfo.h"
#include "core/UILocalizationManager.h"
#include "core/define/Shop.h"
#include "data/AccountManager.h"
#include "data/UnityAds.h"
#include "data/shop/ShopInfoManager.h"
#include "engine/widgets/Label.h"
#include "net/game/OVNetwork.h"
#include "shop/currency/PanelShopProductSlot.h"
#include "shop/frame/ShopManager.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

COMPONENT(PanelPopupDiamondNeeded, OfferPopup)

/// The server's number for a video in this popup.
static constexpr int VideoForDiamonds = 14;

static int64_t AmountOf(const std::shared_ptr<CashShopInfo>& pack) {
    return ShopInfoManager::Instance()->GetPackageItemInfo(pack->packageItemID)->amount;
}

void PanelPopupDiamondNeeded::OnIn(bool isFirstCall) {
    OfferPopup::OnIn(isFirstCall);
    UnityAdsManager::Instance()->eventBrandEngageResult += Bind<&PanelPopupDiamondNeeded::OnVideo>(this);
    AccountManager::Changed += Bind<&PanelPopupDiamondNeeded::ShowPacks>(this);
    btnWatchVideo->SetActive(ShardConfigInfo::Instance()->CanRecvAdReward());
    ShowPacks();
}

void PanelPopupDiamondNeeded::ShowPacks() {
    if (ShopManager::Instance()->IsProcessing() || IsLeaving()) return;  // what he is buying stays in sight
    const int need = std::max(0, m_goalDiamond - AccountManager::Instance()->Diamond);
    labelNeedDiamond->SetText(LocalMgr::Get("PanelPopupDiamondNeeded_LabelDiamond", need));

    auto packs = ShopInfoManager::Instance()->GetCashShopInfos(CommonDefine::ProductType::Diamond);
    std::erase_if(packs, [](const auto& pack) { return !ShopInfoManager::Instance()->GetPackageItemInfo(pack->packageItemID); });
    std::stable_sort(packs.begin(), packs.end(), [](const auto& a, const auto& b) { return AmountOf(a) < AmountOf(b); });
    // The smallest that is enough, and the next one; or the largest there is.
    auto enough = std::find_if(packs.begin(), packs.end(), [need](const auto& pack) { return AmountOf(pack) >= need; });
    if (enough == packs.end() && !packs.empty()) --enough;
    const auto show = [&](const Ref<PanelShopProductSlot>& slot, auto pack) {
        const bool isThere = pack < packs.end();
        slot->SetActive(isThere);
        if (isThere) slot->Play(*pack, false);
    };
    show(slotEnough, enough);
    show(slotMore, enough == packs.end() ? enough : enough + 1);
}

bool PanelPopupDiamondNeeded::IsEnough() const { return AccountManager::Instance()->Diamond >= m_goalDiamond; }

void PanelPopupDiamondNeeded::WatchVideo() {
    UIPopupPanelManager::Instance()->SetInputDefenceBlackBack(true, 10);
    UnityAdsManager::Instance()->RequestRewardVideo("Free_Chips_Reward_Center", {});
}
void PanelPopupDiamondNeeded::OnVideo(const std::string&, bool isSkipped) {
    if (!isSkipped) OVNetwork::Instance()->NotifyADReward(VideoForDiamonds, "Diamond_Needed");
}

void PanelPopupDiamondNeeded::OnDisabled() {
    UnityAdsManager::Instance()->eventBrandEngageResult -= Bind<&PanelPopupDiamondNeeded::OnVideo>(this);
    AccountManager::Changed -= Bind<&PanelPopupDiamondNeeded::ShowPacks>(this);
    OfferPopup::OnDisabled();
}

}  // namespace bowling
