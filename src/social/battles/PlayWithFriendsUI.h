// The way into the friends screen, from anywhere.
#pragma once

#include "core/SceneComponent.h"

namespace bowling {

class PlayWithFriendsUI final : public SceneComponent, public SceneSingleton<PlayWithFriendsUI> {
public:
    static bool IsOpen() { return false; }
    static void Close() {}

private:
    void Wake() override { Register(this); }
};

}  // namespace bowling
