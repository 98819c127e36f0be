/*
 * Fills the bar when it comes in and keeps its heart countdown current. OnIn sets the badge and
 * the maximum once, then leaves the clock to a routine that looks at the account twice a second.
 * The buttons hand over to the shop, the gift request and the popups.
 */
#include "modes/challenge/PanelMySingleInfo.h"

#include "core/MainMenuBadgeManager.h"
#include "core/ShardConfigInfo.h"
#include "data/AccountManager.h"
#include "engine/widgets/Label.h"
#include "net/game/OVNetwork.h"
#include "services/ABTestManager.h"
#include "shop/frame/ShopUI.h"
#include "ui/PopupUI.h"
#include "ui/TimeLeft.h"
#include "ui/UIUtility.h"

namespace bowling {

COMPONENT(PanelMySingleInfo, PanelMyInfo)

void PanelMySingleInfo::OnIn(bool isFirstCall) {
    PanelMyInfo::OnIn(isFirstCall);
    const bool isByScore = ABTestManager::Instance()->GetChallengeNewRewardEnable();
    goRanking->SetActive(isByScore && MainMenuBadgeManager::Instance()->Get(EMAIN_MENU_ID::WeeklyChallengeBestScore) != 0);
    labelMaxStamina->SetText(" / " + std::to_string(ShardConfigInfo::Instance()->MaxStamina()));
    // The routine has no end of its own, so without this a second entry would leave two running.
    StopAll();
    Run(UpdateStaminaTime());
}

/// Until the next heart.
Routine PanelMySingleInfo::UpdateStaminaTime() {
    for (;; co_await Seconds(0.5f)) {
        // With a maximum of 5, the clock shows at 4 hearts and hides at 5 or more.
        const bool isGrowing = AccountManager::Instance()->Stamina < ShardConfigInfo::Instance()->MaxStamina();
        staminaRemainTimeClock->SetActive(isGrowing);
        if (isGrowing) labelStaminaTime->SetText(TimeLeft::Clock(AccountManager::Instance()->RemainStaminaChargeTime()));
    }
}

void PanelMySingleInfo::OnStamina() { ShopUI::OpenStaminaShop(); }
void PanelMySingleInfo::OnSendStamina() { OVNetwork::Instance()->GiftBoxInfoReq(false, true); }
void PanelMySingleInfo::OnRank() { PopupUI::OpenChallengeRanking(); }
void PanelMySingleInfo::OnReward() { PopupUI::OpenChallengeReward(); }

}  // namespace bowling
