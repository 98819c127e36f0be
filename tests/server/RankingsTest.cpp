/*
 * Plays weeks of the game against the standings, by a clock that the tests set themselves, and
 * checks places, groups and prizes. The fixture ties the house's changes, its undone work and the
 * end of the challenges' week to the rankings, so a value added to a player reaches his place
 * without a direct call. What the server tells the clients lands in maps, from which the tests
 * read places and lists. Time goes on through Pass, which also moves the server's parts.
 */
#include "server/week/Rankings.h"

#include "HouseTest.h"

#include "engine/time/WallClock.h"
#include "net/web/WebCommon.h"
#include "server/friends/Gifts.h"
#include "server/week/Challenges.h"

namespace bowling {
namespace {

// Monday is 20836 whole days after Thursday, 1 January 1970; that is 2976 weeks and 4 days, so
// midnight UTC of a Monday.
constexpr int64_t Monday = 1'800'230'400, Hour = 3600, Week = 7 * 24 * Hour;
constexpr int     Bronze = 1, Silver = 2, BestScore = 1, ClearStage = 2;
constexpr int64_t Fortune = 1'000'000'000;  // more than any of the house's people wins

class RankingsTest : public HouseTest {
protected:
    // The callbacks look rankings up when they are called, so Open can put another object there
    // and the wiring still holds.
    RankingsTest() {
        house.OnChange       = [this](Player& player) { rankings->OnChange(player); };
        house.OnUndone       = [this] { rankings->OnUndone(); };
        challenges.OnWeekEnd = [this] { rankings->CloseWeek(); };
        Open();
    }
    ~RankingsTest() { engine::WallClock::FollowMachine(); }

    static bool SetTime(int64_t time) {
        engine::WallClock::Set(TimeUtility::ToDateTime(static_cast<double>(time)));
        return true;
    }
    // Moves the wall clock and the fixture's own by the same time, then gives a step to the
    // challenges before the rankings: a week's end that the challenges find closes the week first.
    // Pass(0) is a step without time.
    void Pass(int64_t seconds) {
        SetTime(UnixNow() + seconds);
        now += static_cast<double>(seconds);
        challenges.Move();
        rankings->Move();
    }
    /// Also for a server that was killed.
    void Open() { rankings = std::make_unique<Rankings>(house, challenges, gifts); }
    bool ArePrizesLeft() { return !house.Query("SELECT * FROM prizegiving").empty(); }
    // The first two passes stand in the loop's initializer and run once; then steps without time
    // follow until the table is empty, since prizes are given in portions over several moves.
    void EndWeek() {
        for (Pass(Week), Pass(10); ArePrizesLeft();) Pass(0);
    }
    void Enter(int pid) {
        SignIn(pid);
        TestClient& client                = *clients[pid];
        client.NotifyPlayerRankingInfoAck = [this, pid](HostId, const RmiContext&, const CRankingInfo& info, uint8_t scoreType) {
            places[{pid, info.Type, scoreType}] = info;
            return true;
        };
        client.NotifyRankingList = [this](HostId, const RmiContext&, RankingType type, RankingListResultType, const auto& rows,
                                          uint8_t scoreType) {
            lists[{type, scoreType}] = rows;
            return true;
        };
        client.NotifyPlayerRankingHistoryAck = [this](HostId, const RmiContext&, const CRankingUserHistory& mine,
                                                      const auto& best) {
            // Mine has no type when the player had no place, so the type comes from the first of
            // the best. Without a best one nothing is noted, and last stays as it was.
            if (!best.empty()) last[best[0].Type] = mine;
            return true;
        };
        house.Do([&] { rankings->Tell(*house.players.At(pid)); });
    }
    // The number comes before the id here, the other way round than in Player::Add.
    void Add(int pid, Value value, int64_t number, int id = 0) {
        house.Do([&] { house.players.Find(pid)->Add(value, id, number); });
    }
    void Climb(int pid, int challenge, int score) {
        house.Do([&] {
            // OnClimb gets no score, so the row must be written first; both happen in one Do,
            // which keeps them together if something throws.
            house.Query("INSERT INTO climbs VALUES (?, ?, ?, ?, 0)", {pid, challenge, score, UnixNow()});
            rankings->OnClimb(*house.players.Find(pid));
        });
    }
    // Returns the map's own entry, which the next answer of that type overwrites, whoever asks.
    // The request names no score type: for Single, one request brings the lists of both.
    const std::vector<CRankingUserData>& List(int pid, RankingType type, uint8_t scoreType = 0) {
        Ask(pid).RequestRankingList(ServerHost, context, type, 1, 100);
        return lists[{type, scoreType}];
    }
    const CRankingInfo& Place(int pid, RankingType type, uint8_t scoreType = 0) { return places[{pid, type, scoreType}]; }
    const CRankingInfo& League(int pid) { return Place(pid, RankingType::League); }
    int64_t             Chips(int pid) { return house.players.Find(pid)->Get(Value::Chips); }

    // Members are built in the order of declaration, so the clock stands on Monday before matches,
    // gifts and challenges are made. SetTime returns a bool for the sake of this line.
    const bool isMonday = SetTime(Monday);
    Matches    matches{house, nullptr};
    Friends    friends{house, matches};
    Gifts      gifts{house, friends};
    Challenges challenges{house, matches};

    std::unique_ptr<Rankings> rankings;

    std::map<std::tuple<int, RankingType, int>, CRankingInfo>            places;
    std::map<std::pair<RankingType, int>, std::vector<CRankingUserData>> lists;
    std::map<RankingType, CRankingUserHistory>                           last;
};

TEST_F(RankingsTest, TwentyPlayersAndThirtyOfTheHouseMakeAGroup) {
    for (int pid = 1; pid <= 21; ++pid) Enter(pid);
    EXPECT_NE(League(1).State, RankingState::Started) << "he has won nothing yet";
    for (int pid = 1; pid <= 21; ++pid) Add(pid, Value::ChipsWon, Fortune), Pass(1);
    Pass(2 * Hour);
    // 20 players and 30 of the house make 50; the 21st player begins a group with 30 others, which
    // makes 31.
    EXPECT_EQ(List(1, RankingType::League).size(), 50u);
    EXPECT_EQ(List(21, RankingType::League).size(), 31u) << "a new group";
    EXPECT_NE(League(1).i32SubLeagueID, League(21).i32SubLeagueID);
    EXPECT_EQ(League(1).Ranking, 1);
    EXPECT_EQ(League(2).Ranking, 2) << "he had as much, but later";
    // 1'000'000'001 against 1'000'000'000 puts him ahead. Nobody asks afterwards: the new place is
    // told during Pass.
    Add(2, Value::ChipsWon, 1);
    Pass(10);
    EXPECT_EQ(League(1).Ranking, 2);
}

TEST_F(RankingsTest, ANewLeagueIsANewGroupToWhichHisChipsGo) {
    Enter(1), Enter(2);
    for (const int pid : {1, 2}) Add(pid, Value::ChipsWon, Fortune), Pass(10);
    // Empties what was heard, so the season info found below must have come after the new level.
    clients[2]->Heard();
    Add(2, Value::Level, 4);
    Pass(10);
    EXPECT_EQ(League(2).i32MainLeagueID, Silver);
    EXPECT_EQ(League(2).Ranking, 1);
    EXPECT_EQ(League(2).Score, Fortune);
    EXPECT_THAT(clients[2]->Heard(), testing::Contains(testing::StartsWith("NotifyRankingSeasonInfoAck")));
    constexpr int Match = static_cast<int>(eGameMode::NormalBattle);
    Add(1, Value::Played, 5, Match), Add(1, Value::Won, 2, Match);
    const CRankingUserData best = List(1, RankingType::League)[0];
    EXPECT_EQ(best.UserPID, 1);
    EXPECT_EQ(std::pair(best.TotalWin, best.TotalGame), std::pair(2, 5)) << "his profile shows all his games";
}

TEST_F(RankingsTest, TheHousesPeopleClimbAtTheirOwnPace) {
    Enter(1);
    Pass(Hour);
    List(1, RankingType::Single);
    const auto early = lists;
    Pass(4 * 24 * Hour);
    Climb(1, 1, 150), Climb(1, 2, 150);
    List(1, RankingType::Single);
    for (const int type : {BestScore, ClearStage}) {
        const auto& rows = lists[{RankingType::Single, type}];
        ASSERT_GE(rows.size(), 50u) << type;
        EXPECT_GT(rows[0].Score, early.at({RankingType::Single, type})[0].Score);
        EXPECT_TRUE(std::ranges::is_sorted(rows, std::greater(), &CRankingUserData::Score));
        const int place = Place(1, RankingType::Single, static_cast<uint8_t>(type)).Ranking;
        // Also guards the index below: places count from 1, so place 1 is row 0, and a place of 0
        // would reach outside.
        ASSERT_TRUE(place > 1 && place <= static_cast<int>(rows.size())) << "some have come farther, others not";
        EXPECT_EQ(rows[static_cast<size_t>(place) - 1].UserPID, 1);
    }
    EXPECT_EQ(rankings->ClearedBy(1), 2);
    EXPECT_EQ(rankings->ClearedBy(999), 0);

    house.Do([&] { challenges.EndWeek(); });
    for (Pass(0), Pass(10); ArePrizesLeft();) Pass(0);
    Pass(Hour);
    for (const auto& row : List(1, RankingType::Tournament)) EXPECT_LE(row.Score, 3) << "they begin anew with the players";
}

TEST_F(RankingsTest, WorldAndCountryAreOneStandingAndCupsCountWonMatches) {
    accounts.Register(), accounts.Register(), accounts.Register();
    for (const int pid : {1, 2, 3}) accounts.SetCountry((*accounts.ByPid(pid))->uid, pid == 3 ? "xx" : "yy");
    // The scores are 299, 298 and 297. In his country player 3 stands alone and is first, while
    // player 2 follows player 1.
    for (const int pid : {1, 2, 3}) Enter(pid), Climb(pid, 1, 300 - pid);
    const auto placeOf = [&](int pid, RankingType type) {
        List(pid, type);
        return Place(pid, type).Ranking;
    };
    EXPECT_EQ(placeOf(3, RankingType::Country), 1);
    EXPECT_EQ(placeOf(2, RankingType::Country), 2);
    EXPECT_EQ(List(2, RankingType::Country).size(), 2u);
    EXPECT_EQ(placeOf(2, RankingType::Global) + 1, placeOf(3, RankingType::Global));

    Add(1, Value::Won, 100, static_cast<int>(eGameMode::Tournament));
    EXPECT_EQ(List(1, RankingType::Tournament)[0].UserPID, 1);
    EXPECT_EQ(Place(1, RankingType::Tournament).Score, 1) << "one step, one match";
}

TEST_F(RankingsTest, TheBestRunOfTheWeekCountsAndAUsualOneStandsInTheMiddle) {
    const auto run = [&](int pid, int64_t score) { house.Do([&] { rankings->OnRun(*house.players.Find(pid), score); }); };
    Enter(1), Enter(2);
    run(2, 70'000);
    Pass(Hour);
    // The 5'000 neither replaces player 2's 70'000 nor moves its time, or he would fall behind
    // player 1.
    run(1, 70'000), run(2, 5'000);
    EXPECT_EQ(Place(2, RankingType::BowlingRush).Ranking, 1);
    EXPECT_EQ(Place(1, RankingType::BowlingRush).Ranking, 2) << "of equal ones the earlier";

    Pass(6 * 24 * Hour);
    const auto& rows = List(1, RankingType::BowlingRush);
    ASSERT_GT(rows.size(), 50u);
    // Rows 0 and 1 are the two players with 70'000, so row 2 is the best of the house.
    EXPECT_LT(rows[2].Score, 60'000);
    EXPECT_GE(rows.back().Score, 3'000);
    EXPECT_NEAR(static_cast<double>(rows[rows.size() / 2].Score), 14'000, 5'000);
}

TEST_F(RankingsTest, TheWeeksEndGivesEachPrizeOnceAndRemembersThePlaces) {
    Enter(1), Enter(2);
    for (int challenge = 1; challenge <= 10; ++challenge) Climb(1, challenge, 300);
    Add(2, Value::ChipsWon, Fortune);
    EndWeek();
    Ask(1).RequestRankingReward(ServerHost, context);
    EXPECT_EQ(last[RankingType::Single].Ranking, 1);
    EXPECT_EQ(last[RankingType::Single].RankingReward.Value, 50'000);
    EXPECT_EQ(last[RankingType::Global].Ranking, 1);
    EXPECT_EQ(last[RankingType::League].Type, RankingType::None) << "he had no place there";
    EndWeek();
    const auto given = house.Query("SELECT pid, COUNT(*) AS count FROM gifts GROUP BY pid ORDER BY pid");
    ASSERT_EQ(given.size(), 2u);
    EXPECT_EQ(given[0]["count"].To<int>(), 13) << "two first places, for taking part, and ten gifts that lay on the map";
    EXPECT_EQ(given[1]["count"].To<int>(), 1);
    EXPECT_EQ(League(2).Ranking, 0) << "a new season";
}

TEST_F(RankingsTest, EachPrizeComesOnceThoughTheServerDiesAndPlayersGoOn) {
    constexpr int Many = 700;
    database.Query("BEGIN");
    for (int pid = 1; pid <= Many; ++pid) accounts.Register();
    database.Query("COMMIT");
    house.Do([&] {
        // Scores run from 9'999 down to 9'300, so each place equals the pid, which a query below
        // relies on. Climb opens a Do inside this one.
        for (int pid = 1; pid <= Many; ++pid) Climb(pid, 1, 10'000 - pid);
    });
    Pass(Week), Pass(10);
    int lives = 0;
    for (; ArePrizesLeft(); ++lives) {
        // A new object knows nothing of the old one's memory and must carry on from what the
        // database holds, in the midst of the prizes.
        Open();
        Enter(1);
        Ask(1).RequestRankingReward(ServerHost, context);
        EXPECT_TRUE(last.empty()) << "while prizes are given nobody sees a half-written list";
        Add(1, Value::ChipsWon, Fortune);
        Climb(1, lives + 1, 300);
        house.Do([&] {
            // This Fortune is lost with the exception. Had it been counted, the League score below
            // would be twice lives * Fortune.
            house.players.Find(1)->Add(Value::ChipsWon, Fortune);
            throw std::runtime_error("lost");
        });
        Pass(0);
    }
    EXPECT_GT(lives, 4);
    for (int i = 0; i < 100 && !last.contains(RankingType::Single); ++i) Pass(0);
    EXPECT_EQ(last[RankingType::Single].Ranking, 1) << "the answer comes now";
    EXPECT_EQ(last[RankingType::Single].Score, 9'999) << "of the week before";
    EXPECT_EQ(League(1).Score, lives * Fortune) << "of the new week";

    const auto count = [&](const std::string& what) {
        return house.Query("SELECT COUNT(*) AS count " + what)[0]["count"].To<int>();
    };
    EXPECT_EQ(count("FROM gifts WHERE text = 'RankPrize_TakingPart'"), Many);
    EXPECT_EQ(count("FROM (SELECT 1 FROM gifts GROUP BY pid, text HAVING COUNT(*) > 1)"), 0);
    // Places have to run without gaps: 1, 2, 4 would be three rows with a highest place of 4.
    EXPECT_EQ(count("FROM (SELECT 1 FROM results GROUP BY type, part, team HAVING COUNT(*) <> MAX(place))"), 0);
    EXPECT_EQ(count("FROM results WHERE type = 0 AND place = pid AND pid <= 700"), Many);
    EXPECT_EQ(count("FROM standings WHERE week = 1"), 0);
}

TEST_F(RankingsTest, WhatCouldNotBeStoredHasNotBeen) {
    Enter(1);
    house.Do([&] {
        // The same addition, when stored, starts the league; here the rankings must forget it too,
        // which they are told through OnUndone.
        house.players.Find(1)->Add(Value::ChipsWon, Fortune);
        throw std::runtime_error("lost");
    });
    Pass(10);
    EXPECT_NE(League(1).State, RankingState::Started);
}

}  // namespace
}  // namespace bowling
