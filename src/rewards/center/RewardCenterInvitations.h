#pragma once

#include "core/SceneComponent.h"
#include "social/network/FacebookManager.h"

namespace engine {
class Label;
class ScrollView;
}  // namespace engine

namespace bowling {

struct UIScrollContent;
class UIScrollSection;

/// The reward center's page of friends who have not got the game: each can be invited for chips, or all of them.
class RewardCenterInvitations final : public SceneComponent {
public:
    void UpdateFriendList();

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void ShowDay();
    void OnRow(UIScrollContent& content, Object* row);
    void OnConnect();
    void OnConnected(bool isIn);
    void OnInviteAll();

    std::vector<FacebookInvitableFriend> m_friends;

    Ref<ScrollView>      scrollView;
    Ref<UIScrollSection> friendUiGrid;
    Ref<Object>          friendOriginalSlot, btnAllFriendInvite, btnFacebookLogin;
    Ref<Label>           labelInviteMsg, labelNobody;
    FIELDS(scrollView, friendUiGrid, friendOriginalSlot, btnAllFriendInvite, btnFacebookLogin, labelInviteMsg, labelNobody)
    OPERATIONS(OnConnect, OnInviteAll)
};

}  // namespace bowling
