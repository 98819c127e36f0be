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
}
void RewardCenterInvitations::OnDisabled() {
    FriendManager::ListChanged -= Bind<&RewardCenterInvitations::UpdateFriendList>(this);
}

void RewardCenterInvitations::UpdateFriendList() {
    const AccountManager& account = *AccountManager::Instance();
    const bool            isIn    = account.IsFacebookLogin();
    m_friends                     = isIn ? InviteFriendManager::Invitable() : std::vector<FacebookInvitableFriend>();
    btnFacebookLogin->SetActive(!isIn);
    btnAllFriendInvite->SetActive(!m_friends.empty());
    labelNobody->SetActive(m_friends.empty());
    labelNobody->SetKey(isIn ? "InviteTomorrow" : "FriendsConnect");
    labelInviteMsg->SetText(InviteFriendManager::GetInviteRewardText(account.DailyInviteCnt));
    friendOriginalSlot->SetActive(false);
    friendUiGrid->AllRemoveScrollContent();
    for (const FacebookInvitableFriend& one : m_friends)
        friendUiGrid->AddScrollContent(std::make_shared<UIScrollContent>(UIScrollContent{
            friendUiGrid->Count(), one.inviteToken, friendOriginalSlot, Bind<&RewardCenterInvitations::OnRow>(this)}));
    friendUiGrid->CalculateBounds();
    scrollView->StopMomentum();
    scrollView->MoveTo({});
    friendUiGrid->Refresh();
}

void RewardCenterInvitations::OnRow(UIScrollContent& content, Object* row) {
    row->Get<PanelPopupInviteFriendsListInviteSlot>()->Play(m_friends[static_cast<size_t>(content.nIndex)]);
}

void RewardCenterInvitations::OnConnect() {
    FacebookManager::Instance()->Login(Bind<&RewardCenterInvitations::OnConnected>(this), true);
}
void RewardCenterInvitations::OnConnected(bool isIn) {
    if (isIn) UpdateFriendList();
}
void RewardCenterInvitations::OnInviteAll() { InviteFriendManager::InviteAll(); }

}  // namespace bowling
