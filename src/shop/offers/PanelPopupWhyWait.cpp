/*
 * Offers to collect the free chips early for cash. OnIn fills in the amounts and registers
 * OnCollected for the answer, and OnOut has to take the same binding away. Collect sends the
 * request with touches blocked, and OnCollected lifts the block and closes the popup.
 */
#include "shop/offers/PanelPopupWhyWait.h"

#include "core/ShardConfigInfo.h"
#include "core/UILocalizationManager.h"
#include "core/define/Rewards.h"
#include "data/AccountManager.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "net/game/OVNetwork.h"
#include "shop/frame/ShopUI.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

COMPONENT(PanelPopupWhyWait, UIPopupPanel)

void PanelPopupWhyWait::OnIn(bool) {
    const ShardConfigInfo& config = *ShardConfigInfo::Instance();
    labelChipDefault->SetText(LocalMgr::Get("Number", config.CollectingReward()));
    // The usual amount is there for comparison: 100 shows beside 150, but not beside 100.
    labelChipDefault->SetActive(config.CollectingReward() < config.CollectingCoolTimeResetReward());
    labelChipUp->SetText(LocalMgr::Get("Number", config.CollectingCoolTimeResetReward()));
    btnCash->SetText(LocalMgr::Get("Number", config.CollectingCoolTimeResetCost()));
    OVNetwork::Instance()->AddCollectChipAck(Bind<&PanelPopupWhyWait::OnCollected>(this));
}

void PanelPopupWhyWait::OnOut() { OVNetwork::Instance()->DeleteCollectChipAck(Bind<&PanelPopupWhyWait::OnCollected>(this)); }

void PanelPopupWhyWait::Collect() {
    if (AccountManager::Instance()->IsInCollectTime()) return Out();  // free by now, and collected below
    // Exactly the cost is enough. With less, the cash shop opens and no request is sent.
    if (AccountManager::Instance()->Cash < ShardConfigInfo::Instance()->CollectingCoolTimeResetCost()) {
        ShopUI::CloseAll();  // it may lie below, and its pages with it
        return ShopUI::OpenCashShop();
    }
    UIPopupPanelManager::Instance()->OpenTouchDefence(10);  // a second tap would pay twice
    OVNetwork::Instance()->CollectChipReq(CommonDefine::CollectType::Befor_CoolTime);
}

void PanelPopupWhyWait::OnCollected() {
    // The block belongs to the request and not to this popup, so it is lifted here before leaving.
    UIPopupPanelManager::Instance()->CloseTouchDefence();
    Out();
}

}  // namespace bowling
