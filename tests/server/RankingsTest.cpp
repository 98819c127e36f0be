#include "server/week/Rankings.h"

#include "HouseTest.h"

#include "engine/time/WallClock.h"
#include "net/web/WebCommon.h"
#include "server/week/Challenges.h"

namespace bowling {
namespace {

constexpr int64_t Monday = 1'800'230'400, Hour = 3600, Week = 7 * 24 * Hour;
constexpr int     Bronze = 1, Silver = 2, BestScore = 1, ClearStage = 2;
constexpr int64_t Fortune = 1'000'000'000;  // more than any of the house's people wins

class RankingsTest : public HouseTest {
protected:
    ~RankingsTest() { engine::WallClock::FollowMachine(); }

    static bool SetTime(int64_t time) {
        engine::WallClock::Set(TimeUtility::ToDateTime(static_cast<double>(time)));
        return true;
    }
    void Pass(int64_t seconds) {
        SetTime(UnixNow() + seconds);
        now += static_cast<double>(seconds);
        challenges.Move();
        rankings.Move();
    }
    void Enter(int pid) {
        SignIn(pid);
        TestClient& client                = *clients[pid];
        client.NotifyPlayerRankingInfoAck = [this, pid](HostId, const RmiContext&, const CRankingInfo& info, uint8_t scoreType) {
            places[{pid, info.Type == RankingType::League ? 0 : scoreType}] = info;
            return true;
        };
        client.NotifyRankingList = [this](HostId, const RmiContext&, RankingType, RankingListResultType, const auto& rows,
                                          uint8_t scoreType) {
            lists[scoreType] = rows;
            return true;
        };
        client.NotifyPlayerRankingHistoryAck = [this](HostId, const RmiContext&, const CRankingUserHistory& mine,
                                                      const auto& best) {
            if (!best.empty()) last[best[0].Type] = mine;
            return true;
        };
        house.Do([&] { rankings.Tell(*house.players.At(pid)); });
    }
    void Set(int pid, Value value, int64_t number) {
        house.Do([&] { house.players.Find(pid)->Set(value, number); });
    }
    void Climb(int pid, int challenge, int score) {
        house.Do([&] {
            house.Query("INSERT INTO climbs VALUES (?, ?, ?, ?, 0)", {pid, challenge, score, UnixNow()});
            rankings.TellChanges(*house.players.Find(pid));
        });
    }
    const CRankingInfo& League(int pid) { return places[{pid, 0}]; }

    const bool isMonday = SetTime(Monday);
    Matches    matches{house, nullptr};
    Challenges challenges{house, matches};
    Rankings   rankings{house, challenges};

    std::map<std::pair<int, int>, CRankingInfo>  places;  // by player and score type, 0 for the league
    std::map<int, std::vector<CRankingUserData>> lists;
    std::map<RankingType, CRankingUserHistory>   last;
};

TEST_F(RankingsTest, AnybodyClimbsInTheLeagueOfHisLevel) {
    Enter(1), Enter(2);
    EXPECT_EQ(League(1).i32MainLeagueID, Bronze);
    EXPECT_NE(League(1).State, RankingState::Started) << "he has won nothing yet";

    for (const int pid : {1, 2}) Set(pid, Value::ChipsWon, Fortune), Pass(10);
    EXPECT_EQ(League(1).Ranking, 1);
    EXPECT_EQ(League(2).Ranking, 2) << "he had as much, but later";
    Set(2, Value::ChipsWon, Fortune + 1);
    Pass(10);
    EXPECT_EQ(League(1).Ranking, 2);

    clients[2]->Heard();
    Set(2, Value::Level, 5);
    Pass(10);
    EXPECT_EQ(League(2).i32MainLeagueID, Silver);
    EXPECT_EQ(League(2).Ranking, 1);
    EXPECT_EQ(League(1).Ranking, 1);
    EXPECT_THAT(clients[2]->Heard(), testing::Contains(testing::StartsWith("NotifyRankingSeasonInfoAck")));
}

TEST_F(RankingsTest, TheHousesPeopleFillTheListsAndClimbAtTheirOwnPace) {
    Enter(1);
    const auto ask = [this] { Ask(1).RequestRankingList(ServerHost, context, RankingType::Single, 1, 50); };
    Pass(Hour);
    ask();
    const auto early = lists;
    Pass(4 * 24 * Hour);
    Climb(1, 1, 150), Climb(1, 2, 150);
    ask();
    for (const int type : {BestScore, ClearStage}) {
        ASSERT_EQ(lists[type].size(), 50u) << type;
        EXPECT_GT(lists[type][0].Score, early.at(type)[0].Score);
        EXPECT_TRUE(std::ranges::is_sorted(lists[type], std::greater(), &CRankingUserData::Score));
        const int place = places[{1, type}].Ranking;
        ASSERT_TRUE(place > 1 && place <= 50) << "some have come farther, others not";
        EXPECT_EQ(lists[type][static_cast<size_t>(place) - 1].UserPID, 1);
    }
    EXPECT_EQ((places[{1, BestScore}].Score), 300);
    EXPECT_EQ((places[{1, ClearStage}].Score), 2);
}

TEST_F(RankingsTest, TheWeeksEndPaysForEachPlaceOnceAndRemembersIt) {
    challenges.OnWeekEnd = [this] { rankings.CloseWeek(); };
    Enter(1), Enter(2);
    for (int challenge = 1; challenge <= 10; ++challenge) Climb(1, challenge, 300);
    Set(2, Value::ChipsWon, Fortune);
    const auto chips  = [this](int pid) { return house.players.Find(pid)->Get(Value::Chips); };
    const auto before = std::pair(chips(1), chips(2));
    const auto end    = [this] { Pass(Week), Pass(10); };
    end();
    Ask(1).RequestRankingReward(ServerHost, context);
    EXPECT_EQ(last[RankingType::Single].Ranking, 1);
    EXPECT_EQ(last[RankingType::Single].RankingReward.Value, 50'000);
    EXPECT_EQ(last[RankingType::League].Type, RankingType::None) << "he had no place there";
    end();
    EXPECT_EQ(chips(1) - before.first, 50'000 + 50'000 + 1'000) << "two first places, and for taking part";
    EXPECT_EQ(chips(2) - before.second, 2'000);
    EXPECT_EQ(League(2).Ranking, 0) << "a new season";
}

}  // namespace
}  // namespace bowling
