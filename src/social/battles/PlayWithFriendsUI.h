// The way into the friends screen, from anywhere.
#pragma once

#include "core/SceneComponent.h"

namespace bowling {

struct FriendInfo;

class PlayWithFriendsUI final : public SceneComponent, public SceneSingleton<PlayWithFriendsUI> {
public:
    static bool IsOpen() { return false; }
    static void OpenPlayWithFriends();
    static void Close() {}
    /// The notice of a challenge that comes during a match.
    static void CloseGameMatch() {}

    // ---- the friends have changed
    static void RecreateAllFriendListSlot() {}
    static void RecreateFriendListSlot() {}
    static void DeleteAddFriendSlot(const std::string& uid) { (void)uid; }
    static void RefreshFriendListSlotButton(const FriendInfo& info, bool wasBlocked) { (void)info, (void)wasBlocked; }

private:
    void Wake() override { Register(this); }
};

}  // namespace bowling
