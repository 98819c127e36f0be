// Challenges between friends: the one that was received, and the one being played.
#pragma once

#include "core/SceneComponent.h"

namespace bowling {

class PlayWithFriendManager : public OVSingleton<PlayWithFriendManager> {
public:
    void Init() {}
    void CancelFriendBattle() {}
    void ClearRecieveFriendBattle() {}
};

}  // namespace bowling
