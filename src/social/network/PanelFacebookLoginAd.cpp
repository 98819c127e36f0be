#include "social/network/PanelFacebookLoginAd.h"

#include "core/ShardConfigInfo.h"
#include "core/UILocalizationManager.h"
#include "core/define/Rewards.h"
#include "data/AccountManager.h"
#include "data/AccountRewardManager.h"
#include "engine/widgets/Label.h"
#include "social/network/FacebookManager.h"

namespace bowling {

COMPONENT(PanelFacebookLoginAd, UIPopupPanel)
COMPONENT(PanelFacebookIconT, UIPopupPanel)

constexpr auto Gift = CommonDefine::RewardType::FacebookLogin;

/// What the server pays for the first sign-in, if it does.
static void ShowGift(Object& badge, Label* amount, bool isOpen) {
    const auto reward = AccountRewardManager::Instance()->GetRewardInfo(Gift);
    badge.SetActive(isOpen && reward && ShardConfigInfo::Instance()->IsRewardPossible(Gift));
    if (reward) amount->SetText(LocalMgr::Get("FacebookLoginAd_Chip", reward->rewardCost));
}

void PanelFacebookLoginAd::OnIn(bool) { ShowGift(*goLoginGift, labelRewardChip, true); }
void PanelFacebookLoginAd::Connect() { FacebookManager::Instance()->Login(Bind<&PanelFacebookLoginAd::OnConnected>(this), true); }
void PanelFacebookLoginAd::OnConnected(bool isSuccess) {
    if (isSuccess) Out();
}

void PanelFacebookIconT::OnIn(bool) {
    ShowGift(*labelLoginChip->Owner(), labelLoginChip, !AccountManager::Instance()->IsFacebookAccount);
}
void PanelFacebookIconT::Connect() { FacebookManager::Instance()->Login({}, true); }

}  // namespace bowling
