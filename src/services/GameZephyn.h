// What the game tells the publisher about how it is played.
#pragma once

#include "core/SceneComponent.h"

#include <string_view>

namespace bowling {

/// Nothing is sent yet.
class GameZephyn : public OVSingleton<GameZephyn> {
public:
    void EventInvite(int friends, int rewardAmount) { (void)friends, (void)rewardAmount; }
    void EventVideoAds(std::string_view placement, int rewardAmount, std::string_view rewardType, std::string_view rewardID,
                       std::string_view videoStep) {
        (void)placement, (void)rewardAmount, (void)rewardType, (void)rewardID, (void)videoStep;
    }
};

}  // namespace bowling
