// The way into the friends screen, from anywhere.
#pragma once

#include "social/friends/PanelFriendOnline.h"

namespace bowling {

struct StageInfo;

class PlayWithFriendsUI final : public SceneComponent, public SceneSingleton<PlayWithFriendsUI> {
public:
    static bool IsOpen() { return false; }
    static void OpenPlayWithFriends();
    static void Close() {}
    /// Against the friend who was chosen, or whose challenge is accepted: the search begins.
    static void PlayBattle(const StageInfo& stage);
    /// The notice of a challenge that comes while the player is busy. In the lobby he can answer at once.
    static void OpenGameMatch();
    static void CloseGameMatch();
    /// Tells of friends from the social network, unless the player does not want to hear of them.
    static void OpenFriendOnline(const FriendInfo& info, int64_t chip, int level, PanelFriendOnline::AlarmType type);

    // ---- the friends have changed
    static void RecreateAllFriendListSlot() {}
    static void RecreateFriendListSlot() {}
    static void DeleteAddFriendSlot(const std::string& uid) { (void)uid; }
    static void RefreshFriendListSlotButton(const FriendInfo& info, bool wasBlocked) { (void)info, (void)wasBlocked; }

private:
    void Wake() override { Register(this); }
};

}  // namespace bowling
