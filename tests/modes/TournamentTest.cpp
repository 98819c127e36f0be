/*
 * Feeds match reports and results straight into the tournament manager and reads back the player's
 * match, seed and round. The managers are singletons that outlive a test, so the fixture loads the
 * cup table and clears the match data beforehand and resets the engine afterwards.
 */
#include "data/AccountManager.h"
#include "engine/loop/Loop.h"
#include "engine/storage/Files.h"
#include "modes/tournament/TournamentManager.h"

#include <gtest/gtest.h>

namespace bowling {
namespace {

using enum ETOURNAMENT_MATCH_TYPE;

constexpr int Me = 700'001;

class TournamentTest : public testing::Test {
protected:
    void SetUp() override {
        Files::UseScratchFolders();
        AccountManager::Instance()->ActorID = Me;
        TournamentStageInfoManager::Instance()->Load();
        cup().InitMatchData();
    }
    void                      TearDown() override { ResetEngine(); }
    static TournamentManager& cup() { return *TournamentManager::Instance(); }

    // Reports a single entry, by default the player's own. The round follows from the match
    // number, whose lookup is dereferenced unchecked, so the number must belong to an existing
    // match.
    static void Tell(int match, int seed, int actor = Me) {
        cup().UpdateMatchesInfo({.i32MatchID = match, .eMatchType = *MatchTypeOf(match), .listMatchEntries = {{seed, actor}}});
    }
};

TEST_F(TournamentTest, ThePlayersMatchIsTheLatestThatListsHim) {
    EXPECT_FALSE(cup().IsMatch());
    for (int match = 4; match < 8; ++match) Tell(match, 0, 1);
    EXPECT_EQ(TournamentManager::IdForServer(cup().MyMatchID), -1);
    Tell(6, 5);
    EXPECT_EQ(cup().MyMatchID, 6);
    EXPECT_EQ(cup().CurRoundType, Normal);
    // A lower number is a later round: semi-final 3 replaces match 6, and the report for 7 that
    // follows can't pull him back.
    Tell(3, 2);
    Tell(7, 7);
    EXPECT_EQ(cup().MyMatchID, 3);
    EXPECT_EQ(cup().MySeedID, 2);
    EXPECT_EQ(cup().CurRoundType, SemiFinal);
}

TEST_F(TournamentTest, AResultKeepsItsRoundWhileTheBracketMovesOn) {
    cup().IsNextRound = true;
    cup().SetResultTournament(2, EWIN_TYPE::Win, Me);
    Tell(1, 0);
    EXPECT_EQ(cup().ResultrRoundType, SemiFinal);
    EXPECT_EQ(cup().CurRoundType, Final);
    cup().SetResultTournament(8, EWIN_TYPE::Win, Me);
    EXPECT_EQ(cup().ResultrRoundType, SemiFinal) << "there is no match 8";
    // The flag has been true since the start of the test, so the final result must be what clears
    // it.
    cup().SetFinalResultTournament(EWIN_TYPE::UnearnedWin, {}, 3000, {}, 0);
    EXPECT_FALSE(cup().IsNextRound) << "nobody warns a champion who leaves";
}

TEST_F(TournamentTest, ACupIsKnownByItsNumberAndPaidForByRound) {
    const auto& cups = *TournamentStageInfoManager::Instance();
    ASSERT_FALSE(cups.GetStageInfos().empty());
    EXPECT_EQ(cups.GetStageInfo(1), cups.GetStageInfos().front());
    const TournamentStageInfo stage{.nRound1_EntryFee = 1000, .nRound2_EntryFee = 13};
    // The fee itself is enough: 1000 passes in round 1 and 999 does not.
    EXPECT_TRUE(stage.IsPlayPossible(1, 1000));
    EXPECT_FALSE(stage.IsPlayPossible(1, 999));
    EXPECT_TRUE(stage.IsPlayPossible(2, 13));
}

}  // namespace
}  // namespace bowling
