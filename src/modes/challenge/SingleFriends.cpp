/*
 * Places friends' faces at one map node and opens or closes them as a list. SetFriend copies a
 * face from the template for each friend that has a position, then leaves the group closed. A
 * static reference shared by all nodes remembers the open group, so opening another node first
 * closes that one.
 */
#include "modes/challenge/SingleFriends.h"

#include "data/AccountInfoManager.h"
#include "engine/clips/ClipPlayer.h"
#include "engine/widgets/Sprite.h"
#include "net/game/OVNetwork.h"
#include "social/friends/FriendManager.h"
#include "social/network/FacebookManager.h"

namespace bowling {

COMPONENT(PanelSingleFriendIfno, Component)
COMPONENT(SingleFriends, Component)

void PanelSingleFriendIfno::SetProfile(const std::string& strFacebookUID) {
    // The default picture is set first, so it stays when the ID is empty or the download fails.
    texPicture->texture = AccountInfoManager::Instance()->DefaultProfileTexture;
    if (strFacebookUID.empty()) return;
    FacebookManager::Instance()->GetUserProfileTexture(strFacebookUID,
                                                       Bind<&PanelSingleFriendIfno::OnUserProfileTextureDelegate>(this));
}
void PanelSingleFriendIfno::OnUserProfileTextureDelegate(bool isSuccess, std::shared_ptr<Texture> picture) {
    if (isSuccess) texPicture->texture = std::move(picture);
}
void PanelSingleFriendIfno::SetBtnOnOff(bool bOn) { Owner()->Get<Widget>()->touch = bOn; }
void PanelSingleFriendIfno::OnHearts() { OVNetwork::Instance()->GiftBoxInfoReq(false, true); }

void SingleFriends::SetFriend(const std::vector<CNetWeeklyChallengeFriendState>& friends) {
    m_ListSingleFriendIfno.clear();
    // The shorter list sets the limit: five friends and three positions give three faces.
    for (size_t i = 0; i < std::min(friends.size(), m_tfFriendPos.size()); ++i) {
        const auto& face = m_ListSingleFriendIfno.emplace_back(
            m_tfOrgFriend->Owner()->Copy(m_tfFriendPos[i], Vec3())->Get<PanelSingleFriendIfno>());
        const auto* known = FriendManager::Instance()->GetFriendInfo(friends[i].strUID.text);
        face->SetActive(known != nullptr);
        if (known) face->SetProfile(known->facebookId);
    }
    SetOpen(false);
}

/// Closed, the marker takes the touches; open, its faces do.
void SingleFriends::SetOpen(bool isOpen) {
    // A single face leaves nothing to unfold, so the marker takes touches only from two faces
    // upwards.
    Owner()->Get<Widget>()->touch = !isOpen && m_ListSingleFriendIfno.size() > 1;
    for (const auto& face : m_ListSingleFriendIfno) face->SetBtnOnOff(isOpen);
}

void SingleFriends::OnClickOpenFriendList() {
    // This must come before the static reference is overwritten, or the group opened earlier could
    // no longer be found and closed.
    CloseFriendList();
    m_OpenedSingleFriends = this;
    _animation()->Play("SingleMapFriendOpen");
    SetOpen(true);
}

void SingleFriends::CloseFriendList() {
    // The reference is emptied as it is read, so a second call finds nothing open and returns.
    const Ref<SingleFriends> open = std::exchange(m_OpenedSingleFriends, nullptr);
    if (!open) return;
    open->_animation()->Play("SingleMapFriendClose");
    open->SetOpen(false);
}

}  // namespace bowling
