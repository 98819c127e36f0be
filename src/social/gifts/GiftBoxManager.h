// The gifts that wait for the player.
#pragma once

#include "core/SceneComponent.h"

namespace bowling {

class GiftBoxManager : public OVSingleton<GiftBoxManager> {
public:
    int GiftCount = 0;
};

}  // namespace bowling
