// The way into the friends screen, from anywhere.
#pragma once

#include "core/SceneComponent.h"

namespace bowling {

struct FriendInfo;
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

    // ---- the friends have changed
    static void RecreateAllFriendListSlot() {}
    static void RecreateFriendListSlot() {}
    static void DeleteAddFriendSlot(const std::string& uid) { (void)uid; }
    static void RefreshFriendListSlotButton(const FriendInfo& info, bool wasBlocked) { (void)info, (void)wasBlocked; }

private:
    void Wake() override { Register(this); }
};

}  // namespace bowling
