/*
 * Checks two kinds of films: those a player asks for, and the one shown between games, which is
 * loaded ahead. SetMood decides how the advertising service answers, RunFor lets time pass, and
 * Offer notes each film and error it is told of. The moods are shared, so each test sets them back
 * before it ends.
 */
#include "core/GlobalManager.h"
#include "data/AdManager.h"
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
    // Only the newest request is still waiting when the service recovers, so one film arrives,
    // under the second name.
    ask("Free_Bowling_Rush_Play");  // takes the place of the first
    RunFor(1);
    SetMood("RewardedVideos", Mood::Succeeds);
    RunFor(0.1f);
    EXPECT_EQ(offer.seen, (std::vector<std::pair<std::string, bool>>{{"Free_Bowling_Rush_Play", false}}));

    SetMood("RewardedVideos", Mood::IsSilent);
    ask("Free_Jackpot_King_Play");
    // By now the request has given up and reported an error. The total of 1 also shows that the
    // replaced request reported none.
    RunFor(11);
    EXPECT_EQ(offer.errors, 1) << "the input is free again";
    SetMood("RewardedVideos", Mood::Succeeds);
    // An answer that comes after the request has given up must not start a film.
    RunFor(1);
    EXPECT_EQ(offer.seen.size(), 1u);

    SetMood("RewardedVideos", Mood::Fails);
    // A refusal is reported at once, without the long wait that silence takes.
    ask("Free_Jackpot_King_Play");
    RunFor(0.1f);
    EXPECT_EQ(offer.errors, 2);
    SetMood("RewardedVideos", Mood::Succeeds);
    ResetEngine();
}

TEST(Adverts, TheFilmBetweenTwoGamesIsThereBeforeItIsWanted) {
    Files::UseScratchFolders();
    Offer offer;
    UnityAdsInterstial::Instance()->eventBrandEngageResult += Bind<&Offer::OnFilm>(&offer);
    UnityAdsInterstial::Instance()->InitUnityAds();
    AdManager& adverts = *AdManager::Instance();
    SetMood("Interstitials", Mood::Succeeds, 1);  // it takes a second to come, and lasts one
    // Runs first and counts afterwards, so the number includes films that ended in that time.
    const auto seenAfter = [&](float seconds) { return RunFor(seconds), offer.seen.size(); };

    AdManager::IsActivated = false;
    adverts.OnCashStart();
    // Longer than the second a film needs to load, so an empty store means that none was
    // requested.
    RunFor(1.1f);
    EXPECT_FALSE(GlobalManager::IsCashed) << "who paid to be spared needs none";

    AdManager::IsActivated = true;
    adverts.showInterstitialAd();
    // Nothing is loaded yet, so a second of loading comes before a second of showing: none is seen
    // after 1.5 seconds, one after 2.5.
    EXPECT_EQ(seenAfter(1.5f), 0u);
    EXPECT_EQ(seenAfter(1), 1u) << "shown as soon as it has come";
    // Gives the next film time to load, so that showing it takes only its own second.
    RunFor(1.1f);
    adverts.showInterstitialAd();
    EXPECT_EQ(seenAfter(1.1f), 2u) << "the next one was there";
    RunFor(1.1f);
    EXPECT_TRUE(GlobalManager::IsCashed);

    SetMood("Interstitials", Mood::Succeeds);
    AdManager::IsActivated = GlobalManager::IsCashed = false;
    ResetEngine();
}

}  // namespace
}  // namespace bowling
