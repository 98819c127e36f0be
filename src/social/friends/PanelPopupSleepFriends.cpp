/*
 * Lists Facebook friends who have been away for long and lets the player write to them. A slot's
 * button calls WakeFriend on the popup above it, which posts the feed; OnFeed then records it,
 * tells the game server and builds the list again. CanWake decides who is listed.
 */
#include "social/friends/PanelPopupSleepFriends.h"

#include "core/ShardConfigInfo.h"
#include "core/UILocalizationManager.h"
#include "data/AccountRewardManager.h"
#include "engine/widgets/Label.h"
#include "net/game/OVNetwork.h"
#include "social/friends/FriendList.h"
#include "social/friends/FriendRow.h"
#include "social/network/FacebookManager.h"

namespace bowling {

COMPONENT(PanelPopupSleepFriends, UIPopupPanel)

class PanelPopupSleepFriendSlot final : public FriendRow {
    // The slot holds no feed logic: it finds the popup above it, which keeps track of who is being
    // woken. Without friend info the tap does nothing.
    void OnWake() {
        if (const FriendInfo* info = Info()) Owner()->GetAbove<PanelPopupSleepFriends>()->WakeFriend(info->facebookId);
    }
    OPERATIONS(OnWake)
};
COMPONENT(PanelPopupSleepFriendSlot, FriendRow)

void PanelPopupSleepFriends::OnIn(bool isFirstCall) {
    if (isFirstCall) FriendManager::Changed += Bind<&PanelPopupSleepFriends::ShowFriends>(this);  // one may wake by himself
    constexpr auto deed   = CommonDefine::RewardType::InviteQuiescenceFriends;
    // May be null when no such reward is known; the text then shows 0.
    const auto     reward = AccountRewardManager::Instance()->GetRewardInfo(deed);
    goReward->SetActive(ShardConfigInfo::Instance()->IsRewardPossible(deed));
    labelRewardDescription->SetText(LocalMgr::Get("PanelSleepFriends_LabelRewardTxt", reward ? reward->rewardCost : 0));
    ShowFriends();
}

bool PanelPopupSleepFriends::CanWake(const FriendInfo& info) {
    // Measured by the server's clock, so the device's clock has no say. With a limit of 14 days,
    // 13 days and 23 hours is too short, and exactly 14 days is enough.
    const TimeSpan away = OVNetwork::Instance()->ServerTime() - info.lastLoginTime;
    return info.friendType == CommonDefine::FriendType::FacebookFriend &&
           away >= TimeSpan::FromDays(ShardConfigInfo::Instance()->SleepUserDayCount()) &&
           FacebookManager::Instance()->CanFeedToFriend(info.facebookId);
}

void PanelPopupSleepFriends::ShowFriends() {
    // The handler stays bound after the popup closes, so changes that come then are ignored; OnIn
    // fills the list anew.
    if (_activeSelf()) friends->Show(CanWake, "PanelSleepFriends_None");
}

void PanelPopupSleepFriends::WakeFriend(const std::string& facebookId) {
    // The feed's callback brings only success or failure, so OnFeed takes the friend from here.
    m_facebookId = facebookId;
    FacebookManager::Instance()->Feed({.to              = facebookId,
                                       .link            = LocalMgr::Get("SNSFeed_LinkURL"),
                                       .linkName        = LocalMgr::Get("SNSFeed_LinkName_WakeupFriend"),
                                       .linkDescription = LocalMgr::Get("SNSFeed_Description_WakeupFriend"),
                                       .picture         = LocalMgr::Get("SNSFeed_PictureUrl")},
                                      Bind<&PanelPopupSleepFriends::OnFeed>(this));
}

void PanelPopupSleepFriends::OnFeed(bool isSuccess) {
    if (!isSuccess) return;
    // Saved before the list is rebuilt, because CanWake asks CanFeedToFriend about the same
    // friend.
    FacebookManager::Instance()->Save_FeedDayToFriend(m_facebookId);
    OVNetwork::Instance()->NotifyFacebookInviteQuiescenceFriends(m_facebookId);
    ShowFriends();
    FriendManager::ListChanged();  // the friends screen leads here only as long as somebody sleeps
}

}  // namespace bowling
