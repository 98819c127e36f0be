/*
 * Lists friends who can be invited, each row with its own button, and what an invitation pays. A
 * button sends its token through InviteFriendManager, whose success raises ListChanged, and that
 * brings Show back to build the list anew. ShowDay follows the account instead, so the day's count
 * changes without touching the rows. InvitableFace, which loads a friend's picture, also serves
 * the popup with the ticks.
 */
#include "social/friends/PanelPopupInviteFriendsList.h"

#include "core/ShardConfigInfo.h"
#include "core/UILocalizationManager.h"
#include "data/AccountInfoManager.h"
#include "data/AccountManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "net/web/WWWManager.h"
#include "social/friends/FriendManager.h"

namespace bowling {

COMPONENT(PanelPopupInviteFriendsList, UIPopupPanel)
COMPONENT(InvitableFace, Component)
COMPONENT(PanelPopupInviteFriendsListInviteSlot, Component)

void InvitableFace::Show(const FacebookInvitableFriend& info) {
    // Set first, so there is a face while the download runs, or if none is needed.
    Owner()->Get<Picture>()->texture = AccountInfoManager::Instance()->DefaultFacebookProfileTexture;
    if (info.isDefaultPicture || info.pictureUrl.empty()) return;
    WWWManager::Instance()->LoadWWWAsync(DownLoadTypes::Texture, info.pictureUrl,
                                         {.isMemory = true, .onCallback = Bind<&InvitableFace::OnLoaded>(this)});
}
void InvitableFace::OnLoaded(WWWObject& download) {
    // A download that gives no texture leaves the default face.
    if (const auto picture = download.Texture()) Owner()->Get<Picture>()->texture = picture;
}

void PanelPopupInviteFriendsListInviteSlot::Play(const FacebookInvitableFriend& info) {
    m_inviteToken = info.inviteToken;
    texPicture->Show(info);
    lblUsername->SetText(info.name);
    const int chips = ShardConfigInfo::Instance()->InviteRewardChip();
    rewardChip->SetActive(chips > 0);
    labelRewardChip->SetText("+" + LocalMgr::Get("Number", chips));
}

void PanelPopupInviteFriendsListInviteSlot::OnInvite() { InviteFriendManager::Instance()->InviteOne(m_inviteToken); }

void PanelPopupInviteFriendsList::OnIn(bool isFirstCall) {
    // The panel stays subscribed after it closes, so this must happen only once.
    if (isFirstCall) {
        inviteFriendOriginalSlot->SetActive(false);
        FriendManager::ListChanged += Bind<&PanelPopupInviteFriendsList::Show>(this);
        AccountManager::Changed += Bind<&PanelPopupInviteFriendsList::ShowDay>(this);
    }
    Show();
    ShowDay();
}
void PanelPopupInviteFriendsList::OnOut() { inviteFriendUiGrid->AllRemoveScrollContent(); }

void PanelPopupInviteFriendsList::Show() {
    // The news also arrives while the panel is closed or leaving, and no rows are built then.
    if (!_activeSelf() || IsLeaving()) return;
    // Beyond fifty friends the choice is drawn anew each time, so the rows may change after an
    // invitation.
    m_friends = InviteFriendManager::Invitable();
    inviteFriendUiGrid->AllRemoveScrollContent();
    for (const FacebookInvitableFriend& one : m_friends)
        inviteFriendUiGrid->AddScrollContent(std::make_shared<UIScrollContent>(
            UIScrollContent{inviteFriendUiGrid->Count(), one.inviteToken, inviteFriendOriginalSlot,
                            Bind<&PanelPopupInviteFriendsList::OnFriend>(this)}));
    inviteFriendUiGrid->CalculateBounds();
    inviteFriendUiGrid->Refresh();
    goNobody->SetActive(m_friends.empty());
}
void PanelPopupInviteFriendsList::ShowDay() { InviteFriendManager::ShowReward(*labelInviteMsg); }

void PanelPopupInviteFriendsList::OnFriend(UIScrollContent& content, Object* slot) {
    // The index was given in Show, where m_friends and the rows are replaced together; to change
    // one alone would put the wrong friend on a row.
    slot->Get<PanelPopupInviteFriendsListInviteSlot>()->Play(m_friends[static_cast<size_t>(content.nIndex)]);
}
void PanelPopupInviteFriendsList::OnInviteAll() { InviteFriendManager::InviteAll(); }

}  // namespace bowling
