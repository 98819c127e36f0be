/*
 * Fills the page of friends who can be invited and keeps it in step with the friend list while it
 * is enabled. UpdateFriendList fetches the friends, adds one scroll content for each and puts the
 * scroll position back; OnRow then finds the friend by the row's index. An account change renews
 * just the reward text, through ShowDay.
 */
#include "rewards/center/RewardCenterInvitations.h"

#include "data/AccountManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "social/friends/FriendManager.h"
#include "social/friends/InviteFriendManager.h"
#include "social/friends/PanelPopupInviteFriendsList.h"
#include "ui/PopupUI.h"
#include "ui/UIScrollSection.h"

namespace bowling {

COMPONENT(RewardCenterInvitations, Component)

void RewardCenterInvitations::OnEnabled() {
    FriendManager::ListChanged += Bind<&RewardCenterInvitations::UpdateFriendList>(this);
    AccountManager::Changed += Bind<&RewardCenterInvitations::ShowDay>(this);
    // Stopped first, or the remaining swing could carry the list away from the top again.
    scrollView->StopMomentum();
    scrollView->MoveTo({});
}
void RewardCenterInvitations::OnDisabled() {
    FriendManager::ListChanged -= Bind<&RewardCenterInvitations::UpdateFriendList>(this);
    AccountManager::Changed -= Bind<&RewardCenterInvitations::ShowDay>(this);
}

/// Whoever invites one after the other stays where he is.
void RewardCenterInvitations::UpdateFriendList() {
    const Vec3 place = scrollView->Owner()->LocalPosition();
    const bool isIn  = AccountManager::Instance()->IsFacebookLogin();
    // Without a login the list is empty, which also hides the button for inviting all and shows
    // the label with the FriendsConnect text.
    m_friends        = isIn ? InviteFriendManager::Invitable() : std::vector<FacebookInvitableFriend>();
    btnFacebookLogin->SetActive(!isIn);
    btnAllFriendInvite->SetActive(!m_friends.empty());
    labelNobody->SetActive(m_friends.empty());
    labelNobody->SetKey(isIn ? "InviteTomorrow" : "FriendsConnect");
    ShowDay();
    friendOriginalSlot->SetActive(false);
    friendUiGrid->AllRemoveScrollContent();
    for (const FacebookInvitableFriend& one : m_friends)
        friendUiGrid->AddScrollContent(std::make_shared<UIScrollContent>(UIScrollContent{
            // Count is read before the content is added, so the indices run 0, 1, 2 and match the
            // places in m_friends.
            friendUiGrid->Count(), one.inviteToken, friendOriginalSlot, Bind<&RewardCenterInvitations::OnRow>(this)}));
    friendUiGrid->CalculateBounds();
    friendUiGrid->Refresh();
    scrollView->MoveTo(place);
    if (place != Vec3()) scrollView->Restrict();  // what has just opened has no size yet
}

/// The server counts an invitation after it has gone out.
void RewardCenterInvitations::ShowDay() { InviteFriendManager::ShowReward(*labelInviteMsg); }

void RewardCenterInvitations::OnRow(UIScrollContent& content, Object* row) {
    row->Get<PanelPopupInviteFriendsListInviteSlot>()->Play(m_friends[static_cast<size_t>(content.nIndex)]);
}

void RewardCenterInvitations::OnConnect() {
    FacebookManager::Instance()->Login(Bind<&RewardCenterInvitations::OnConnected>(this), true);
}
void RewardCenterInvitations::OnConnected(bool isIn) {
    // A failed login leaves the page as it is.
    if (isIn) UpdateFriendList();
}
void RewardCenterInvitations::OnInviteAll() { InviteFriendManager::InviteAll(); }

}  // namespace bowling
