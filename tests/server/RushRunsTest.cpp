/*
 * Plays rush runs from the request to join until the booked end, and checks what they cost, what
 * comes back after a crash and how much of a reported result is believed. Join pays, End books,
 * and RushRuns looks after the open run between them; replacing that object stands for a server
 * that died. Tests move the fixture's clock by hand, because the length of a run limits what it
 * can bring.
 */
#include "server/rush/RushRuns.h"

#include "HouseTest.h"
#include "minigames/rush/RushCourse.h"

namespace bowling {
namespace {

using Cost = EMINI_GAME_COST_TYPE;
using testing::ElementsAre;

class RushRunsTest : public HouseTest {
protected:
    RushRunsTest() {
        player.Set(Value::Level, 5);
        // Belongs to this object alone: a RushRuns made later in a test reports no scores here.
        runs->OnRun = [this](Player&, int64_t score) { scores.push_back(score); };
    }

    // Empties what was heard, asks, and reads the code from the answer; 0 means that no join
    // answer came.
    int Join(Cost cost) {
        now += 10;  // so that a film can have been seen
        clients[1]->Heard();
        Ask(1).JoinBowlingRushGameReq(ServerHost, context, static_cast<uint8_t>(cost));
        int code = 0;
        for (const std::string& heard : clients[1]->Heard())
            std::sscanf(heard.c_str(), "JoinBowlingRushGameAck(i32ErrorCode=%d", &code);
        return code;
    }
    void End(int score, int chips, int distance, int pins) {
        clients[1]->Heard();
        Ask(1).EndBowlingRushGameReq(ServerHost, context, score, chips, distance, pins, 0);
    }
    std::pair<int64_t, int64_t> Purse() { return {player.Get(Value::Chips), player.Get(Value::Cash)}; }
    int64_t                     Left(Cost cost) { return player.Get(Value::RushChance, static_cast<int>(cost)); }

    std::unique_ptr<RushRuns> runs   = std::make_unique<RushRuns>(house);
    Player&                   player = SignIn(1);
    std::vector<int64_t>      scores;
};

TEST_F(RushRunsTest, ARunCostsAChanceAFilmOrCashInThisOrder) {
    player.Set(Value::Level, 1);
    EXPECT_EQ(Join(Cost::Chip), 2801);
    player.Set(Value::Level, 5);
    // A chance for chips is still left, so cash is refused.
    EXPECT_EQ(Join(Cost::Cash), 2805);
    player.Set(Value::Chips, 299);
    EXPECT_EQ(Join(Cost::Chip), 2804);
    player.Set(Value::Chips, 1000);
    // 1000 - 300 = 700; with 299 before, one chip was missing.
    EXPECT_EQ(Join(Cost::Chip), 1);
    EXPECT_EQ(Purse(), std::pair(700L, 20L));
    // Without an end, the next Join would count as the first one asked again.
    End(0, 0, 0, 0);
    EXPECT_EQ(Join(Cost::Chip), 2803);
    EXPECT_EQ(Join(Cost::ViewAD), 1);
    End(0, 0, 0, 0);
    EXPECT_EQ(Join(Cost::ViewAD), 2806);
    EXPECT_EQ(Join(Cost::Cash), 1);
    EXPECT_EQ(Purse(), std::pair(700L, 15L));
    End(0, 0, 0, 0);
    player.Set(Value::Cash, 4);
    EXPECT_EQ(Join(Cost::Cash), 2804);
    EXPECT_EQ(Join(Cost::None), 2801);
}

TEST_F(RushRunsTest, WhoAsksTwicePaysOnceAndAKilledServerGivesBack) {
    EXPECT_EQ(Join(Cost::Chip), 1);
    EXPECT_EQ(Join(Cost::Chip), 1) << "the first answer was lost with the cable";
    EXPECT_EQ(Purse(), std::pair(9'700L, 20L));
    EXPECT_EQ(Left(Cost::Chip), 0);
    Ask(1).ContinueBowlingRushGameReq(ServerHost, context);
    EXPECT_EQ(Purse(), std::pair(9'700L, 15L));

    // The open run is given back whole: 300 chips, 5 cash for going on, and the chance.
    runs = std::make_unique<RushRuns>(house);
    EXPECT_EQ(Purse(), std::pair(10'000L, 20L));
    EXPECT_EQ(Left(Cost::Chip), 1);

    EXPECT_EQ(Join(Cost::Chip), 1);
    // Leaving ends the run for good, so the next object finds nothing to give back.
    house.Do([&] { runs->OnSignOut(player); });
    runs = std::make_unique<RushRuns>(house);
    EXPECT_EQ(Purse(), std::pair(9'700L, 20L)) << "or one would begin again until it suits";

    player.Set(Value::RushChance, static_cast<int>(Cost::Chip), 1);
    EXPECT_EQ(Join(Cost::Chip), 1);
    // SQLite now refuses writes, so neither the end nor the sign-out reaches the database. Signing
    // in again then returns the 300 chips: 9'400 becomes 9'700.
    database.Query("PRAGMA query_only = ON");
    End(0, 0, 0, 0);
    EXPECT_FALSE(house.Do([&] { runs->OnSignOut(player); }));
    database.Query("PRAGMA query_only = OFF");
    house.Do([&] { runs->OnSignIn(player); });
    EXPECT_EQ(Purse(), std::pair(9'700L, 20L)) << "its end could not be stored";
    EXPECT_EQ(Join(Cost::Chip), 1);
    // With Join's own ten seconds that makes 50, too late for a lost answer; ten seconds alone
    // still passed for one above.
    now += 40;
    EXPECT_EQ(Join(Cost::Chip), 2803) << "he has run, and would begin again until it suits";
}

TEST_F(RushRunsTest, OnlyWhatCanBeReachedIsBookedAndOnlyOnce) {
    Join(Cost::Chip);
    now += 60;
    const auto most  = RushScore::Most(60, 1 << 30);
    // 20 pins at 100 points are the 2000; the 999'999 that the client claims counts for nothing.
    // Chips: 10'000 - 300 + 100 = 9'800.
    const int  score = RushScore::OfDistance(500) + 2000;
    End(999'999, 100, 500, 20);
    EXPECT_THAT(clients[1]->Heard(), ElementsAre("NotifyChangeChip(i64RemainChip=9800,)",
                                                 "EndBowlingRushGameAck(i32ErrorCode=1,i32TotalScore=" + std::to_string(score) +
                                                     ",i32TotalChip=100,)"));
    End(1, 100, 1, 1);
    EXPECT_THAT(clients[1]->Heard(), ElementsAre("EndBowlingRushGameAck(i32ErrorCode=2808,i32TotalScore=0,i32TotalChip=0,)"));
    Ask(1).ContinueBowlingRushGameReq(ServerHost, context);
    EXPECT_THAT(clients[1]->Heard(), ElementsAre("ContinueBowlingRushGameAck(i32ErrorCode=2808,)"));

    Join(Cost::ViewAD);
    now += 60;
    End(0, 0, 0, 0);
    EXPECT_THAT(scores, ElementsAre(score)) << "who leaves has not run";

    Join(Cost::Cash);
    now += 60;
    End(0, 1 << 30, 1 << 30, 1 << 30);
    EXPECT_EQ(scores.back(), RushScore::OfDistance(most.distance) + 100 * most.pins);
    EXPECT_LT(player.Get(Value::Chips), 9'800 + 10 * 100);

    player.Set(Value::Cash, 100);
    Join(Cost::Cash);
    const int64_t before = player.Get(Value::Chips);
    now += 60 * 60;
    // However long the run lasted, the chips are also bounded by the distance of 100.
    End(0, 1 << 30, 100, 0);
    EXPECT_LT(player.Get(Value::Chips), before + 100) << "he has waited, not run";
}

TEST_F(RushRunsTest, ChancesComeWhenTheyWereDueNotWhenSomebodyLooks) {
    constexpr int64_t Day  = 24 * 60 * 60;
    const auto        look = [&](int64_t due) {
        player.Set(Value::RushRefill, due);
        player.Set(Value::RushChance, 1, 0);
        Ask(1).RequestBowlingRushGameInfoReq(ServerHost, context);
        return std::pair(player.Get(Value::RushRefill), Left(Cost::Chip));
    };
    const int64_t today = UnixNow();
    EXPECT_EQ(look(today + 100), std::pair(today + 100, 0L));
    // Being 4 seconds early counts as due, and the next day is counted from now, not from the due
    // time.
    EXPECT_EQ(look(today + 4), std::pair(today + Day, 1L)) << "clocks differ by some seconds";
    EXPECT_EQ(look(today - 100), std::pair(today - 100 + Day, 1L));
    // Three days late still give one chance, and the due time keeps its place in the day: three
    // days and 100 seconds back, plus four days.
    EXPECT_EQ(look(today - 3 * Day - 100), std::pair(today - 100 + Day, 1L));
    EXPECT_LE(look(today + 9 * Day).first, today + Day + 1) << "the machine's clock was ahead";
}

}  // namespace
}  // namespace bowling
