// Friends who have not got the game, each with an invitation of his own.
#pragma once

#include "social/friends/InviteFriendManager.h"
#include "ui/UIPopupPanel.h"
#include "ui/UIScrollSection.h"

namespace engine {
class Label;
class Picture;
}  // namespace engine

namespace bowling {

struct WWWObject;

/// The face comes from the address that the network has named; without one the default face stays.
class InvitableFace final : public SceneComponent {
public:
    void Show(const FacebookInvitableFriend& info);

private:
    void OnLoaded(WWWObject& download);
};

class PanelPopupInviteFriendsListInviteSlot final : public SceneComponent {
public:
    void Play(const FacebookInvitableFriend& info);

private:
    void OnInvite();

    std::string        m_inviteToken;
    Ref<InvitableFace> texPicture;
    Ref<Label>         lblUsername, labelRewardChip;
    Ref<Object>        rewardChip;
    FIELDS(texPicture, lblUsername, labelRewardChip, rewardChip)
    OPERATIONS(OnInvite)
};

class PanelPopupInviteFriendsList final : public UIPopupPanel {
private:
    void OnIn(bool isFirstCall) override;
    void OnOut() override;
    void Show();
    void ShowDay();
    void OnFriend(UIScrollContent& content, Object* slot);
    void OnInviteAll();

    std::vector<FacebookInvitableFriend> m_friends;
    Ref<Label>                           labelInviteMsg;
    Ref<UIScrollSection>                 inviteFriendUiGrid;
    Ref<Object>                          inviteFriendOriginalSlot, goNobody;
    FIELDS(labelInviteMsg, inviteFriendUiGrid, inviteFriendOriginalSlot, goNobody)
    OPERATIONS(OnInviteAll)
};

}  // namespace bowling
