/*
 * Plays matches without a scene: the roster decides whose turn it is and keeps chips and streaks,
 * while the game system counts throws, results, clocks and bonus. The fixture enters two players
 * and keeps references to them, and Throw takes the current player through a frame, a round and
 * its result in the order both sides expect. Pin counts are given as numbers, so no ball or pin is
 * simulated. Results are read after both the game system and the roster have been told that a game
 * is over.
 */
#include "core/CommonDefine.h"
#include "core/GameManager.h"
#include "core/ShardConfigInfo.h"
#include "data/AccountManager.h"
#include "engine/loop/Loop.h"
#include "engine/loop/Time.h"
#include "protocol/AccountRecords.h"
#include "simulation/BowlingGameSystem.h"
#include "simulation/ball/BowlingBall.h"
#include "simulation/pins/BowlingPins.h"
#include "simulation/score/BowlingPlayerManager.h"
#include "simulation/throw/BowlingCaster.h"
#include "ui/PrefabManager.h"

#include <gtest/gtest.h>

using namespace bowling;
using CommonDefine::GameMode;

namespace {

// Neither may be 0: EndGame takes 0 as the winner of a draw, and the destructor sets the account
// back to it.
constexpr int Me = 7, Rival = 8;

class BowlingGameTest : public testing::Test {
protected:
    BowlingGameTest() {
        // The members below are initialised before this body runs, so both players already exist
        // with bare records, and the two calls to SetPlayerInfo fill them in.
        AccountManager::Instance()->PID = Me;
        GameManager::Instance()->ChangeGameMode(GameMode::OneOnOne);
        roster.SetPlayerInfo({.PID = Me, .Chip = 1000, .CurrentWinStreak = 2});
        roster.SetPlayerInfo({.PID = Rival, .Chip = 300, .WinCount = 7, .PlayCount = 9, .CurrentWinStreak = 4});
    }
    ~BowlingGameTest() {
        AccountManager::Instance()->PID = 0;
        ResetEngine();
    }

    /// A frame if the thrower needs one, and one throw.
    void Throw(int pins) {
        BowlingPlayer& player = *roster.CurrentPlayer();
        // For 10, 10, 7, 3 a frame starts before the first three throws; the 3 still belongs to
        // the frame of the 7.
        if (!player.CurrentFrame() || player.IsFrameComplete()) player.PlayFrame(10);
        game.PlayRound();
        player.EndRound(pins, false);
        // Comes after EndRound, since it takes over the result of the round just finished.
        game.SetLastRoundInfo(&player);
    }

    BowlingPlayerManager& roster = *BowlingPlayerManager::Instance();
    BowlingGameSystem&    game   = *BowlingGameSystem::Instance();
    // The player has to be entered before GetPlayer can be dereferenced, hence the comma
    // expression. It also relies on roster being declared further up, as members are initialised
    // in that order.
    BowlingPlayer&        me     = (roster.SetPlayerInfo({.PID = Me}), *roster.GetPlayer(Me));
    BowlingPlayer&        rival  = (roster.SetPlayerInfo({.PID = Rival}), *roster.GetPlayer(Rival));
};

TEST_F(BowlingGameTest, TurnsAndWhoLeaves) {
    roster.PlayGame(true, 100);
    EXPECT_EQ(roster.CurrentPlayer(), &me);
    roster.NextPlayer();
    EXPECT_EQ(roster.CurrentPlayer(), &rival);
    roster.NextPlayer();
    EXPECT_EQ(roster.CurrentPlayer(), &me);
    roster.PlayGame(false, 100);
    EXPECT_EQ(roster.CurrentPlayer(), &rival);

    // A Ref can be asked whether its player still exists, which the plain reference rival cannot.
    const Ref<BowlingPlayer> kept = &rival;
    // It is the rival's turn, so the rival is the one who leaves: gone from Players but kept in
    // AllPlayers.
    roster.OutPlayer();
    EXPECT_EQ(roster.CurrentPlayer(), &me);
    EXPECT_TRUE(rival.IsOut());
    EXPECT_EQ(roster.Players().size(), 1u);
    EXPECT_EQ(roster.AllPlayers().size(), 2u);

    // From here on me and rival refer to players that no longer exist, so everything goes through
    // roster.
    roster.Clear();
    EXPECT_FALSE(kept);
    EXPECT_EQ(roster.CurrentPlayer()->PinId, ShardConfigInfo::Instance()->DefalutPinID()) << "somebody stands by";
    roster.NextPlayer();
    roster.ChangeChip(Rival, 5);  // nobody of that number
}

TEST_F(BowlingGameTest, StakesStreaksAndPercent) {
    me.SetInfo(true, {.PID = Me, .Chip = 1000, .CurrentWinStreak = 2, .MaxWinStreak = 2});
    rival.SetInfo(true, {.PID = Rival, .Chip = 300, .WinCount = 7, .PlayCount = 9, .CurrentWinStreak = 4});
    // 7 wins in 9 games are 77.7 percent, cut to 77; without any games the answer is 0 instead of
    // a division by zero.
    EXPECT_EQ(rival.WinPercent(), 77);
    EXPECT_EQ(me.WinPercent(), 0);

    roster.PlayGame(true, 500);
    // A stake of 500 takes no more than the 300 the rival has, so RoomChip shows -300 and not
    // -500.
    EXPECT_EQ(rival.Chip, 0);
    EXPECT_EQ(rival.RoomChip(), -300);
    EXPECT_EQ(me.Chip, 1000);
    game.SetCurrentGameChip(500, 1000, 900);
    game.EndGame(150, 120, false, true, Me);
    roster.EndGame(false);
    // The 900 given to SetCurrentGameChip less the stake of 500.
    EXPECT_EQ(me.RoomChip(), 400);
    // The win lifts my streak from 2 to 3, past the old record of 2, and ends the rival's streak
    // of 4.
    EXPECT_EQ(me.MaxWinStreak, 3);
    EXPECT_EQ(rival.CurrentWinStreak, 0);

    game.EndGame(100, 100, false, true, 0);  // a draw
    roster.EndGame(false);
    EXPECT_EQ(me.CurrentWinStreak, 0);

    // Percentages come from the second and third number: 4 of 10 are 40, 3 of 6 are 50. The record
    // beginning with 2 leaves QuickFirePlayCnt at 0.
    const CGameRecordForProfile records[] = {{3, 10, 4}, {9, 6, 3}, {2, 99, 99}};
    roster.SetPlayerInfo({.PID = Rival}, records);
    EXPECT_EQ(rival.TournamentWinPercent(), 40);
    EXPECT_EQ(rival.Pin100WinPercent(), 50);
    EXPECT_EQ(rival.QuickFirePlayCnt, 0);
}

TEST_F(BowlingGameTest, CountsMyStrikesAndSpares) {
    roster.PlayGame(true, 0);
    for (BowlingPlayer* player : roster.Players()) player->ScoreBoard().InitGame(10);
    game.PlayGame();
    std::vector<int> runs;
    for (const int pins : {10, 10, 7, 3, 10}) {
        Throw(pins);
        runs.push_back(game.LastStrikeCombo());
    }
    // The spare of 7 and 3 breaks the run, so the last strike counts from 1 again.
    EXPECT_EQ(runs, (std::vector{1, 2, 0, 0, 1}));
    EXPECT_EQ(game.LastStrikeCount(), 3);
    EXPECT_EQ(game.LastSpareCount(), 1);
    roster.NextPlayer();
    // Marks the frame of the next throw; the frame after that is clean again.
    roster.TimeOut(Rival);
    Throw(10);
    Throw(10);
    // The rival's two strikes are not added to my 3, but the rounds of both players are: 5 and 2
    // make 7.
    EXPECT_EQ(game.LastStrikeCount(), 3);
    EXPECT_EQ(game.TotalEndRoundCount(), 7);
    EXPECT_EQ(game.LastRoundPlayer(), &rival);
    EXPECT_TRUE(rival.ScoreBoard().FrameInfos()[0].IsLastTimeOut);
    EXPECT_FALSE(rival.ScoreBoard().FrameInfos()[1].IsLastTimeOut);
}

TEST_F(BowlingGameTest, OutcomesClocksAndBonus) {
    struct Outcome {
        int  winner;
        bool isWin, isLose, isDraw;
    };
    for (const auto& [winner, isWin, isLose, isDraw] :
         {Outcome{Me, true, false, false}, {Rival, false, true, false}, {0, false, false, true}}) {
        game.PlayGame();
        game.EndGame(0, 0, false, true, winner);
        EXPECT_EQ(game.IsLastWin(), isWin);
        EXPECT_EQ(game.IsLastLose(), isLose);
        EXPECT_EQ(game.IsLastDraw(), isDraw);
        // Open after a defeat and closed again once it has been used; a win or a draw does not
        // open it.
        EXPECT_EQ(game.CanOpenRewardCenter(), isLose);
        game.OpenRewardCenter();
        EXPECT_FALSE(game.CanOpenRewardCenter());
    }

    // The period is in milliseconds: after 2.5 of 10 seconds, 0.75 is left.
    ShardConfigInfo::Instance()->SetValue("RoundLimitPeriod", "10000");
    game.PlayRound();
    RunFor(2.5f);
    EXPECT_NEAR(game.RemainRoundTime01(0, 1), 0.75f, 0.01f);
    RunFor(9.5f);
    EXPECT_EQ(game.RemainRoundTime01(0, 1), 0);
    // The last argument stretches the period: of 15 seconds 12 have passed, which leaves 3, or
    // 0.2. The plain period of 10 is over by then and stays at 0 instead of going negative.
    EXPECT_NEAR(game.RemainRoundTime01(0, 1.5f), 0.2f, 0.01f);
    EXPECT_EQ(game.RemainRoundTime01(0, 0), 0) << "no time at all";
    EXPECT_EQ(game.RemainQuickFireRoundTime(0), 0);

    game.SetCurrentGameBonusRate(20);
    // The rate of 20 is set once; PlayGame keeps it in quick fire and drops it in a tournament, so
    // the mode has to be changed first.
    for (const auto& [mode, rate] : {std::pair(GameMode::Quickfire, 20), {GameMode::Tournament, 0}}) {
        GameManager::Instance()->ChangeGameMode(mode);
        game.PlayGame();
        EXPECT_EQ(game.CurrentGameBonusRate(), rate);
    }
}

}  // namespace
