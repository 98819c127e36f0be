/*
 * Switches the shared GameManager through the game modes and checks which ones answer yes to each
 * question about the rules, so that a change to one mode's row shows up by number.
 */
#include "core/CommonDefine.h"
#include "core/GameManager.h"

#include <gtest/gtest.h>

using namespace bowling;
using CommonDefine::GameMode;

TEST(GameModes, EachModeHasItsOwnRow) {
    GameManager& game   = *GameManager::Instance();
    const auto   before = game.CurrentGameMode();
    using Modes         = std::vector<int>;
    // Collects the numbers of the modes for which the test holds, from -1 to the last mode. The -1
    // lies below the first mode and must match nothing, so it is missing from the expected lists.
    const auto where    = [&](auto&& test) {
        Modes modes;
        for (int mode = -1; mode <= static_cast<int>(GameMode::QuickfireWithFriends); ++mode) {
            game.ChangeGameMode(static_cast<GameMode>(mode));
            if (test()) modes.push_back(mode);
        }
        return modes;
    };
    EXPECT_EQ(where([&] { return game.IsOneOnOne(); }), Modes({0, 4}));
    EXPECT_EQ(where([&] { return game.IsWithFriendGame(); }), Modes({4, 9, 10, 18}));
    EXPECT_EQ(where([&] { return game.IsTrickShot(); }), Modes({8, 9}));
    EXPECT_EQ(where([&] { return game.IsSingleMode(); }), Modes({2, 5, 13, 16}));
    EXPECT_EQ(where([&] { return game.IsNewObstacle(); }), Modes({8, 9, 13, 16}));
    EXPECT_EQ(where([&] { return game.IsQuickfire(); }), Modes({17, 18}));
    EXPECT_EQ(where([&] { return game.Rules().isOffline; }), Modes({5, 13}));
    EXPECT_EQ(where([&] { return game.Rules().rival == Rival::Bracket; }), Modes({1}));
    EXPECT_EQ(where([&] { return game.Rules().display == MatchDisplay::JackpotKing; }), Modes({6}));
    EXPECT_EQ(where([&] { return game.Rules().intro == FrameIntro::Single && !game.Rules().isRecorded; }), Modes({2, 6}));
    // The manager outlives this test, so its mode is put back. EXPECT goes on after a failure, so
    // this line is reached even then.
    game.ChangeGameMode(before);
}
