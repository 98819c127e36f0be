// Whom the player invites, and what the next steps bring.
#pragma once

#include "social/friends/InviteFriendManager.h"
#include "ui/UIPopupPanel.h"
#include "ui/UIScrollSection.h"

#include <set>

namespace engine {
class Button;
class Gauge;
class Label;
class ScrollView;
}  // namespace engine

namespace bowling {

/// When it opens, as many are ticked as can be invited today.
class PanelPopupInviteFriendFacebook final : public UIPopupPanel {
public:
    bool IsTicked(const std::string& inviteToken) const { return m_ticked.contains(inviteToken); }
    void Tick(const std::string& inviteToken);

    /// Raised when other friends are ticked.
    Event<> Ticked;

private:
    void OnIn(bool isFirstCall) override;
    void OnOut() override;
    void ShowRewards();
    void OnFriend(UIScrollContent& content, Object* slot);
    void OnSelectAll();
    void TickAll();
    void OnInvite();
    void ShowTicks();

    std::vector<FacebookInvitableFriend> m_friends;
    std::set<std::string>                m_ticked;

    Ref<Object>          rewards, goNoReward, goRewardChip, goNobody, friendOriginalSlot, goAllTicked;
    Ref<Label>           lblInviteCount, lblInviteFacebookCount, labelRewardChip;
    Ref<Gauge>           steps;
    Ref<ScrollView>      list;
    Ref<UIScrollSection> friendUiGrid;
    Ref<Button>          btnInvite;
    FIELDS(rewards, goNoReward, goRewardChip, goNobody, friendOriginalSlot, goAllTicked, lblInviteCount, lblInviteFacebookCount,
           labelRewardChip, steps, list, friendUiGrid, btnInvite)
    OPERATIONS(OnSelectAll, OnInvite)
};

}  // namespace bowling
