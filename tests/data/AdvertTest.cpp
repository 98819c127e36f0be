#include "data/UnityAds.h"
#include "engine/loop/Loop.h"
#include "engine/storage/Files.h"

#include <gtest/gtest.h>

namespace bowling {
namespace {

struct Offer {
    void OnFilm(const std::string& placement, bool isSkipped) { seen.emplace_back(placement, isSkipped); }
    void OnError(bool) { ++errors; }

    std::vector<std::pair<std::string, bool>> seen;
    int                                       errors = 0;
};

TEST(Adverts, AFilmIsShownWhileSomebodyWaitsForItAndOnlyThen) {
    Files::UseScratchFolders();
    UnityAdsManager& films = *UnityAdsManager::Instance();
    Offer            offer;
    films.eventBrandEngageResult += Bind<&Offer::OnFilm>(&offer);
    films.InitUnityAds();
    const auto ask = [&](const char* placement) { films.RequestRewardVideo(placement, Bind<&Offer::OnError>(&offer)); };

    SetMood("RewardedVideos", Mood::IsSilent);
    ask("Free_Jackpot_King_Play");
    RunFor(5);
    ask("Free_Bowling_Rush_Play");  // takes the place of the first
    RunFor(1);
    SetMood("RewardedVideos", Mood::Succeeds);
    RunFor(0.1f);
    EXPECT_EQ(offer.seen, (std::vector<std::pair<std::string, bool>>{{"Free_Bowling_Rush_Play", false}}));

    SetMood("RewardedVideos", Mood::IsSilent);
    ask("Free_Jackpot_King_Play");
    RunFor(11);
    EXPECT_EQ(offer.errors, 1) << "the input is free again";
    SetMood("RewardedVideos", Mood::Succeeds);
    RunFor(1);
    EXPECT_EQ(offer.seen.size(), 1u);

    SetMood("RewardedVideos", Mood::Fails);
    ask("Free_Jackpot_King_Play");
    RunFor(0.1f);
    EXPECT_EQ(offer.errors, 2);
    SetMood("RewardedVideos", Mood::Succeeds);
    ResetEngine();
}

}  // namespace
}  // namespace bowling
