// What the game tells the publisher about how it is played.
#pragma once

#include "core/SceneComponent.h"

#include <string_view>

namespace bowling {

/// Nothing is sent yet.
class GameZephyn : public OVSingleton<GameZephyn> {
public:
    void EventVSFriend(bool isAccepted, std::string_view opponentUID, std::string_view stage) {
        (void)isAccepted, (void)opponentUID, (void)stage;
    }
    void EventTutorial(int score, int result, int count) { (void)score, (void)result, (void)count; }
    void EventGDPREvent(std::string_view step, std::string_view click_result, std::string_view context) {
        (void)step, (void)click_result, (void)context;
    }
    void EventInterstitial(std::string_view step) { (void)step; }
    void EventInvite(int friends, int rewardAmount) { (void)friends, (void)rewardAmount; }
    void EventShare(bool exposureResult, std::string_view socialPlatform, std::string_view context) {
        (void)exposureResult, (void)socialPlatform, (void)context;
    }
    void EventRanking(int position, std::string_view type) { (void)position, (void)type; }
    void EventVideoAds(std::string_view placement, int rewardAmount, std::string_view rewardType, std::string_view rewardID,
                       std::string_view videoStep) {
        (void)placement, (void)rewardAmount, (void)rewardType, (void)rewardID, (void)videoStep;
    }
};

}  // namespace bowling
