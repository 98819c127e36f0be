// The way into the friends screen, from anywhere.
#pragma once

#include "social/friends/PanelFriendOnline.h"

namespace bowling {

struct StageInfo;

class PlayWithFriendsUI final : public SceneComponent, public SceneSingleton<PlayWithFriendsUI> {
public:
    static bool IsOpen();
    static void OpenPlayWithFriends();
    static void Close();
    /// Back to the lobby's menu; the battle that was being prepared is off.
    static void BackBtnClick();
    /// Leads to the halls, or to the kinds of battles first.
    static void Challenge(const FriendInfo& info);
    /// Against the friend who was chosen, or whose challenge is accepted: the search begins.
    static void PlayBattle(const StageInfo& stage);
    /// The notice of a challenge that comes while the player is busy. In the lobby he can answer at once.
    static void OpenGameMatch();
    static void CloseGameMatch();
    /// Tells of friends from the social network, unless the player does not want to hear of them.
    static void OpenFriendOnline(const FriendInfo& info, int64_t chip, int level, PanelFriendOnline::AlarmType type);

private:
    void Wake() override { Register(this); }
};

}  // namespace bowling
