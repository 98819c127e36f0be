/*
 * Shows what the free pack holds and, depending on the first purchase state, leads to the shop or
 * lets the player collect. Collect blocks touches and sends the request; the answer arrives as
 * reward notices in OnPaid, which lifts the block and closes the popup. The notices are heard only
 * while the popup is enabled.
 */
#include "shop/offers/PanelPopupFreePack.h"

#include "core/UILocalizationManager.h"
#include "core/define/Shop.h"
#include "data/AccountManager.h"
#include "data/AccountRewardManager.h"
#include "engine/widgets/Label.h"
#include "net/game/OVNetwork.h"
#include "shop/frame/ShopUI.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

COMPONENT(PanelPopupFreePack, UIPopupPanel)

using CommonDefine::InGameItem;
using Reason = CommonDefine::RewardType;

static constexpr Reason Contents[] = {Reason::FreePack_19, Reason::FreePack_20, Reason::FreePack_21};

void PanelPopupFreePack::OnEnabled() { OVNetwork::Instance()->AddNotifyPayReward(Bind<&PanelPopupFreePack::OnPaid>(this)); }
void PanelPopupFreePack::OnDisabled() { OVNetwork::Instance()->DeleteNotifyPayReward(Bind<&PanelPopupFreePack::OnPaid>(this)); }

void PanelPopupFreePack::OnIn(bool) {
    const FIRST_PURCHASE_STATE state = AccountManager::Instance()->eFirstPurchaseState;
    // Reset at each opening, or OnPaid would ignore the rewards of a later one.
    bNotifyPayReward                 = false;
    const bool isEarned              = state == FIRST_PURCHASE_STATE::AfterFirstPurchase;
    // In any state other than before or after the first purchase, neither the shop part nor the
    // collect button is shown.
    goShop->SetActive(state == FIRST_PURCHASE_STATE::BeforeFirstPurchase);
    btnCollect->SetActive(isEarned);
    labelText->SetKey(isEarned ? "FreePack_Earned" : "ShopMain_FreePack");
    for (const Reason type : Contents) {
        const auto reward = AccountRewardManager::Instance()->GetRewardInfo(type);
        if (!reward) continue;
        // rewardItemId is read as an item only for a ConsumeItem reward. Any other kind becomes
        // None and so lands on the chips label.
        const auto item = reward->rewardCostType == CommonDefine::RewardCostType::ConsumeItem
                              ? static_cast<InGameItem>(reward->rewardItemId)
                              : InGameItem::None;
        if (item == InGameItem::SizeUp)
            labelSizeUp->SetText(LocalMgr::Get("PanelWeeklyCompetition_SizeUp", reward->rewardCost));
        else if (item == InGameItem::NoGutter)
            labelNoGutter->SetText(LocalMgr::Get("PanelWeeklyCompetition_NoGutter", reward->rewardCost));
        else
            labelChips->SetText(LocalMgr::Get("PanelWeeklyCompetition_Chip", reward->rewardCost));
    }
}

void PanelPopupFreePack::GoShopping() {
    OutNow();
    ShopUI::OpenSpecialShop();
}

void PanelPopupFreePack::Collect() {
    // Stays up until OnPaid closes it, so that Collect is not pressed again meanwhile.
    UIPopupPanelManager::Instance()->OpenTouchDefence(10);
    OVNetwork::Instance()->NotifyFirstPurchase();
}

void PanelPopupFreePack::OnPaid(Reason reason, CommonDefine::RewardCostType, int, int) {
    const bool isMine = std::find(std::begin(Contents), std::end(Contents), reason) != std::end(Contents);
    // The pack has three reward types, and the first notice of any of them closes the popup; the
    // exchange makes the later ones return here. Other rewards are sorted out first and do not set
    // the flag.
    if (!isMine || std::exchange(bNotifyPayReward, true)) return;
    UIPopupPanelManager::Instance()->CloseTouchDefence();
    OutNow();
}

}  // namespace bowling
