/*
 * Offers the sign-in to the social network in two places, each with the reward for it. Both panels
 * start it through FacebookManager::Login and share ShowGift for the badge and the amount. The
 * popup waits for the result and closes on success, whereas the lobby button redraws itself
 * whenever AccountManager reports a change.
 */
#include "social/network/PanelFacebookLoginAd.h"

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

/// What the server pays for the first sign-in, if it does and has not yet.
static void ShowGift(Object& badge, Label* amount) {
    const AccountRewardManager& rewards = *AccountRewardManager::Instance();
    // The badge depends on whether the reward can still be had, the text only on whether there is
    // a reward entry.
    badge.SetActive(rewards.IsRewardPossible(Gift));
    if (const auto reward = rewards.GetRewardInfo(Gift))
        amount->SetText(LocalMgr::Get("FacebookLoginAd_Chip", reward->rewardCost));
}

void PanelFacebookLoginAd::OnIn(bool) { ShowGift(*goLoginGift, labelRewardChip); }
void PanelFacebookLoginAd::Connect() { FacebookManager::Instance()->Login(Bind<&PanelFacebookLoginAd::OnConnected>(this), true); }
void PanelFacebookLoginAd::OnConnected(bool isSuccess) {
    if (isSuccess) Out();
}

void PanelFacebookIconT::OnIn(bool isFirstCall) {
    // Subscribed on the first call only: a second subscription would run Show twice for each
    // change.
    if (isFirstCall) AccountManager::Changed += Bind<&PanelFacebookIconT::Show>(this);
    Show();
}
void PanelFacebookIconT::Show() {
    btnFacebookLogin->SetActive(!AccountManager::Instance()->IsFacebookLogin());
    ShowGift(*labelLoginChip->Owner(), labelLoginChip);
}
void PanelFacebookIconT::Connect() { FacebookManager::Instance()->Login({}, true); }

}  // namespace bowling
