/*
 * Tells the player about invitations, with or without a reward as the shard settings allow, and
 * leads on to the Facebook invitation popup.
 */
#include "social/friends/PanelPopupInviteFriendsReward.h"

#include "core/ShardConfigInfo.h"
#include "core/Utility.h"
#include "engine/storage/Preferences.h"
#include "ui/PopupUI.h"

namespace bowling {

COMPONENT(PanelPopupInviteFriendsReward, UIPopupPanel)

void PanelPopupInviteFriendsReward::OnIn(bool) {
    const bool pays = ShardConfigInfo::Instance()->CanRecvFacebookInviteReward();
    goReward->SetActive(pays);
    goNoReward->SetActive(!pays);
}

void PanelPopupInviteFriendsReward::OnUpdate() {
    if (IsBackPressed()) OnClose();
}

void PanelPopupInviteFriendsReward::OnInviteNow() {
    Out();
    PopupUI::OpenInviteFriendFacebook(true);
}
void PanelPopupInviteFriendsReward::OnClose() {
    // Closing or pressing back notes the day; OnInviteNow leaves without noting it.
    Preferences::Set("PlayerPrefs_InviteFriendPopupShowDay", Utility::DayCount());
    Out();
}

}  // namespace bowling
