// Friends who have not played for long. A word from the player may wake them, and is paid for.
#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
}

namespace bowling {

class FriendList;
struct FriendInfo;

class PanelPopupSleepFriends final : public UIPopupPanel {
public:
    /// He has been away for long, and nobody has tried to wake him lately.
    static bool CanWake(const FriendInfo& info);
    /// Writes on his page in the social network.
    void WakeFriend(const std::string& facebookId);

private:
    void OnIn(bool isFirstCall) override;
    void ShowFriends();
    void OnFeed(bool isSuccess);

    std::string     m_facebookId;  // who is being woken
    Ref<FriendList> friends;
    Ref<Label>      labelRewardDescription;
    Ref<Object>     goReward;
    FIELDS(friends, labelRewardDescription, goReward)
};

}  // namespace bowling
