/*
 * Offers a film that pays and keeps the offer current. Show asks IsOffered whether this player
 * gets one at all, then ShowReward whether a reward is left, which also fills in label and
 * picture. Account changes call Show again while the button is enabled. OnWatch follows the same
 * reward center flag as ShowReward, so the film fits the reward on display.
 */
#include "match/result/ResultVideoButton.h"

#include "core/ShardConfigInfo.h"
#include "core/UILocalizationManager.h"
#include "data/AccountManager.h"
#include "data/AccountRewardManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "rewards/center/RewardCenterManager.h"
#include "services/ABTestManager.h"
#include "services/RewardFilm.h"
#include "ui/PopupUI.h"
#include "ui/UIUtility.h"

namespace bowling {

COMPONENT(ResultVideoButton, Component)

static RewardCenterManager& Center() { return *RewardCenterManager::Instance(); }

static bool IsOffered() {
    constexpr int         Lessons = 3;  // games without adverts for a new player
    const AccountManager& account = *AccountManager::Instance();
    // All conditions must hold. A new installer with 2 games is still refused, with 3 he is let
    // through.
    return ABTestManager::Instance()->GetOneOnOneResultAds() && !account.IsADFree &&
           (!account.IsNewInstaller || account.AllGamePlayCount >= Lessons) && ShardConfigInfo::Instance()->CanRecvAdReward();
}

// The order matters: without an offer, ShowReward is not called and the label stays untouched.
void ResultVideoButton::Show() { Owner()->SetActive(IsOffered() && ShowReward()); }

/// False if he has had all there is.
bool ResultVideoButton::ShowReward() {
    // Takes the rows of both sources; a missing row gives false, and Show then hides the button.
    const auto show = [this](const auto& row) {
        if (!row) return false;
        labelWatchVideo->SetText(LocalMgr::Get("PanelPopupWatchVideo_Count", row->rewardCost));
        UIUtility::SetRewardImage(row->rewardCostType, row->rewardItemId, spritrWatchVideo, nullptr);
        return true;
    };
    // While the sequence is on, its end means no button: there is no falling back to the fixed
    // reward.
    if (Center().ContinuouslyRewardOn) return !Center().IsEndPeriodicRewardInfo() && show(Center().GetPeriodicRewardInfo());
    constexpr auto              chips   = CommonDefine::RewardType::Advertisement;
    const AccountRewardManager& rewards = *AccountRewardManager::Instance();
    return rewards.IsRewardPossible(chips) && show(rewards.GetRewardInfo(chips));
}

void ResultVideoButton::OnEnabled() { AccountManager::Changed += Bind<&ResultVideoButton::Show>(this); }
void ResultVideoButton::OnDisabled() { AccountManager::Changed -= Bind<&ResultVideoButton::Show>(this); }

void ResultVideoButton::OnWatch() {
    // With the list open the player picks there, and Show runs as its callback to renew the offer.
    // Otherwise the film starts directly.
    if (Center().ContinuouslyRewardOn && Center().ContinuouslyPanelOn)
        return PopupUI::OpenRewardCenterList(Bind<&ResultVideoButton::Show>(this));
    RewardFilm::Instance()->Show(Center().ContinuouslyRewardOn ? Film::Step : Film::Chips, "Game_Result");
}

}  // namespace bowling
