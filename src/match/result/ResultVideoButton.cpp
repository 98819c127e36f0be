#include "match/result/ResultVideoButton.h"

#include "core/ShardConfigInfo.h"
#include "core/UILocalizationManager.h"
#include "data/AccountManager.h"
#include "data/AccountRewardManager.h"
#include "data/UnityAds.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "net/game/OVNetwork.h"
#include "rewards/center/RewardCenterManager.h"
#include "services/ABTestManager.h"
#include "services/GDPRManager.h"
#include "ui/PopupUI.h"
#include "ui/PrefabManager.h"
#include "ui/UIPopupPanelManager.h"
#include "ui/UIUtility.h"

namespace bowling {

COMPONENT(ResultVideoButton, Component)

using CommonDefine::PeriodicRewardType;

static const char*          Place = "Game_Result";
static RewardCenterManager& Center() { return *RewardCenterManager::Instance(); }

static bool IsOffered() {
    constexpr int         Lessons = 3;  // games without adverts for a new player
    const AccountManager& account = *AccountManager::Instance();
    return ABTestManager::Instance()->GetOneOnOneResultAds() && !account.IsADFree &&
           (!account.IsNewInstaller || account.AllGamePlayCount >= Lessons) && ShardConfigInfo::Instance()->CanRecvAdReward();
}

void ResultVideoButton::Show() {
    Hide();
    if (!IsOffered()) return;
    const auto show = [this](const auto& row) {
        if (!row) return;  // he has had all there is
        labelWatchVideo->SetText(LocalMgr::Get("PanelPopupWatchVideo_Count", row->rewardCost));
        UIUtility::SetRewardImage(row->rewardCostType, row->rewardItemId, spritrWatchVideo, nullptr);
        Owner()->SetActive(true);
    };
    if (!Center().ContinuouslyRewardOn)
        show(AccountRewardManager::Instance()->GetRewardInfo(CommonDefine::RewardType::Advertisement));
    else if (!Center().IsEndPeriodicRewardInfo())
        show(Center().GetPeriodicRewardInfo());
}

void ResultVideoButton::OnEnabled() {
    UnityAdsManager::Instance()->eventBrandEngageResult += Bind<&ResultVideoButton::OnWatched>(this);
}
void ResultVideoButton::OnDisabled() {
    UnityAdsManager::Instance()->eventBrandEngageResult -= Bind<&ResultVideoButton::OnWatched>(this);
}

void ResultVideoButton::OnWatch() {
    const bool hasList = Center().ContinuouslyRewardOn && Center().ContinuouslyPanelOn &&
                         Prefabs().IsFurnished(PrefabManager::Entry::panelPopupRewardCenterList);
    if (hasList) return PopupUI::OpenRewardCenterList(Bind<&ResultVideoButton::Show>(this));
    GDPRManager::Instance()->ClickGetAd(Bind<&ResultVideoButton::Request>(this), "video_ad", false);
}

void ResultVideoButton::Request(bool isAllowed) {
    constexpr float LongestWait = 10;  // for a film
    if (!isAllowed) return;
    UIPopupPanelManager::Instance()->SetInputDefenceBlackBack(true, LongestWait);
    UnityAdsManager::Instance()->RequestRewardVideo("Free_Chips_Reward_Center", {});
}

void ResultVideoButton::OnWatched(const std::string&, bool isSkipped) {
    constexpr float LongestAnswer = 7;
    if (isSkipped) return;
    UIPopupPanelManager::Instance()->OpenTouchDefence(LongestAnswer);
    if (Center().ContinuouslyRewardOn)
        OVNetwork::Instance()->PeriodicRewardReq(PeriodicRewardType::ePeriodicRewardType_Progressive, Place,
                                                 Bind<&ResultVideoButton::OnPaid>(this));
    else
        OVNetwork::Instance()->NotifyADReward(static_cast<int>(CommonDefine::RewardType::Advertisement), Place);
}

}  // namespace bowling
