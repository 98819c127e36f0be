/*
 * Plays the weekly challenges with two players, from single steps and gifts to the change of the
 * week and a long run of random requests. The fixture starts an hour before a week ends. Join and
 * PlayOut bring a player through one game, Pass moves both clocks and then lets matches and
 * challenges act, and Heard gives the lines that matter. Open builds new rooms on the same house,
 * so what they still know afterwards has come from there.
 */
#include "HouseTest.h"

#include "engine/math/Random.h"
#include "engine/time/WallClock.h"
#include "net/web/WebCommon.h"
#include "server/week/Challenges.h"

namespace bowling {
namespace {

namespace Random = engine::Random;
using testing::Contains;
using testing::ElementsAre;
using testing::Not;
using testing::StartsWith;

constexpr int64_t Monday = 1'800'230'400, Hour = 3600, Week = 7 * 24 * Hour;
constexpr int     Strikes = 10, Nothing = 0;

class ChallengesTest : public HouseTest {
protected:
    ChallengesTest() {
        // The time is set before the rooms are built, so that they find a week with one hour left.
        SetTime(Monday - Hour);
        Open();
        for (const int pid : {1, 2}) Enter(pid);
    }
    ~ChallengesTest() { engine::WallClock::FollowMachine(); }

    void SetTime(int64_t time) { engine::WallClock::Set(TimeUtility::ToDateTime(static_cast<double>(time))); }
    void Pass(double seconds) {
        SetTime(UnixNow() + static_cast<int64_t>(seconds));
        now += seconds;
        matches->Move();
        challenges->Move();
    }
    /// Also for a server that was killed.
    void Open() {
        // Matches comes first, as the new challenges are built on it.
        matches    = std::make_unique<Matches>(house, nullptr);
        challenges = std::make_unique<Challenges>(house, *matches);
    }
    void Enter(int pid) {
        SignIn(pid);
        // Both players' clients write to the same two fields, so these hold what was sent last.
        // The parameter hides the fixture's member of the same name.
        clients[pid]->NotifyWeeklyChallengeInfo = [this](HostId, const RmiContext&, int64_t left, const auto& challenges) {
            secondsLeft = left, map = challenges;
            return true;
        };
        house.Do([&] { challenges->OnSignIn(*house.players.At(pid)); });
    }

    void Join(int pid, int challenge, int stage) {
        Ask(pid).JoinLaneReq(ServerHost, context, 1, stage, true, false, challenge);
        Ask(pid).ReadyToStartAck(ServerHost, context, pid, true);
    }
    // Challenges count from 1, the map from 0: challenge 2 takes the stage of map entry 1.
    void Join(int pid, int challenge) { Join(pid, challenge, map.at(static_cast<size_t>(challenge) - 1).i32StageID); }
    void PlayOut(int pid, int pins) {
        std::vector<bool> standing(10, true);
        std::fill_n(standing.begin(), pins, false);
        // Throws the same ball until the game is over and he has no lane any more. A true pin
        // still stands, so Nothing fells none and Strikes fells all ten. Whoever has no lane
        // throws nothing.
        for (; matches->LaneOf(pid); now += 3) Ask(pid).SendScore(ServerHost, context, pid, 0, 0, 0, standing, false);
    }
    /// What he heard of: progress, gifts and results.
    std::vector<std::string> Heard(int pid) {
        auto lines = clients.at(pid)->Heard();
        std::erase_if(lines, [](const std::string& line) {
            return !line.starts_with("NotifyWeeklyChallenge") && !line.starts_with("NotifyGameResult") &&
                   !line.starts_with("JoinLaneAck(bIsSuccess=False");
        });
        // The text up to the first comma tells the lines apart. A line without one stays whole,
        // such as NotifyWeeklyChallengeJoinWait().
        for (std::string& line : lines) line = line.substr(0, line.find(','));
        return lines;
    }
    int64_t Has(int pid, Value value, int id = 0) { return house.players.Find(pid)->Get(value, id); }

    std::unique_ptr<Matches>         matches;
    std::unique_ptr<Challenges>      challenges;
    std::vector<CNetWeeklyChallenge> map;
    int64_t                          secondsLeft = 0;
};

TEST_F(ChallengesTest, OneChallengeAfterTheOtherAndAGiftForEach) {
    EXPECT_EQ(map.size(), 10u);
    EXPECT_EQ(secondsLeft, Hour);
    Heard(1);

    Join(1, 2);
    EXPECT_FALSE(matches->LaneOf(1)) << "the first one comes first";
    Heard(1);
    Join(1, 1);
    PlayOut(1, Nothing);
    EXPECT_THAT(Heard(1), ElementsAre("NotifyGameResult(btEndType=0"));
    Join(1, 1);
    PlayOut(1, Strikes);
    EXPECT_THAT(Heard(1), ElementsAre("NotifyWeeklyChallengeState(listWeeklyChallengeState=[1]", "NotifyGameResult(btEndType=0"));
    Join(1, 1);
    EXPECT_FALSE(matches->LaneOf(1));
    Join(1, 2);
    PlayOut(1, Strikes);
    // Three games were begun, one lost and two won, so 5 hearts are down to 2. The two refused
    // joins cost none.
    EXPECT_EQ(Has(1, Value::Hearts), 2);

    const int64_t chips = Has(1, Value::Chips), ups = Has(1, Value::Item, 4);
    const auto    ask = [this](int challenge) { Ask(1).WeeklyChallengeRewardReq(ServerHost, context, challenge); };
    Heard(1);
    // In order: not yet cleared, cleared and paid, already paid.
    ask(3), ask(1), ask(1);
    Open();  // a new server knows of it
    ask(1);
    const std::string none = "NotifyWeeklyChallengeReward(listReward=[0]", gift = "NotifyWeeklyChallengeReward(listReward=[1]";
    EXPECT_THAT(Heard(1), ElementsAre(none, gift, none, none));
    EXPECT_EQ(Has(1, Value::Chips), chips + 500);
    Ask(1).NotifyABTestType(ServerHost, context, {{EABTEST_TYPE::NewWeeklyChallengeTwo, false}});
    ask(2);
    EXPECT_EQ(Has(1, Value::Item, 4), ups + 1) << "his map shows the other set";
}

TEST_F(ChallengesTest, TheFirstStepsAreFreeAndPayOnce) {
    const int  reward = ShardConfigInfo::Instance()->TutorialChallengeRewardCnt();
    const auto earns  = [this] {
        const int64_t before = Has(1, Value::Chips);
        // The first steps go by challenge -1 and a stage of their own, so the map is not asked.
        Join(1, -1, ShardConfigInfo::Instance()->TutorialChallengeStageID());
        PlayOut(1, Nothing);
        return Has(1, Value::Chips) - before;
    };
    EXPECT_EQ(earns(), reward);
    EXPECT_LT(earns(), reward);  // at most what his new level brings
    EXPECT_EQ(Has(1, Value::Hearts), 5);
    EXPECT_EQ(challenges->ClimbOf(1).cleared, 0);
}

TEST_F(ChallengesTest, GamesThatRunAtTheEndOfTheWeekStillCount) {
    Climb last;
    challenges->OnWeekEnd = [&] { last = challenges->ClimbOf(1); };
    Join(1, 1), Join(2, 1);
    Heard(1), Heard(2);
    // The hour brings the clock exactly to Monday while both still play.
    Pass(Hour);
    EXPECT_THAT(Heard(1), ElementsAre("NotifyWeeklyChallengeJoinWait()"));
    PlayOut(1, Strikes);
    EXPECT_THAT(Heard(1), Contains(StartsWith("NotifyWeeklyChallengeState")));
    Join(1, 2);
    EXPECT_FALSE(matches->LaneOf(1));

    Pass(10);
    EXPECT_EQ(challenges->Week(), 1) << "somebody still plays";
    const auto before = map;
    // Player 2 has not thrown at all. His game is broken off so that the week can change, and the
    // heart it cost comes back.
    Pass(300);
    EXPECT_EQ(challenges->Week(), 2);
    EXPECT_THAT(Heard(2), Contains("NotifyGameResult(btEndType=1"));
    EXPECT_EQ(Has(2, Value::Hearts), 5);
    EXPECT_EQ(last.cleared, 1);
    EXPECT_EQ(last.score, 150);
    EXPECT_EQ(challenges->ClimbOf(1).cleared, 0);
    // The 10 and the 300 seconds since Monday are already gone from the new week.
    EXPECT_EQ(secondsLeft, Week - 310);
    EXPECT_FALSE(std::ranges::equal(before, map, {}, &CNetWeeklyChallenge::i32StageID, &CNetWeeklyChallenge::i32StageID));

    SetTime(Monday + 5 * Week);  // nobody was here to end it
    Open();
    // Several weeks went by, but the number goes up by one, from 2 to 3.
    Pass(0), Pass(3);
    EXPECT_EQ(challenges->Week(), 3);
    house.Do([&] { challenges->EndWeek(); });
    Pass(0), Pass(3);
    EXPECT_EQ(challenges->Week(), 4);

    SetTime(Monday);  // the clock was wrong
    Open();
    // The clock goes back by five weeks, yet no more than one week is left.
    EXPECT_EQ(challenges->SecondsLeft(), Week);
}

TEST_F(ChallengesTest, WhateverClientsSendNobodySkipsAChallenge) {
    Random::Seed(3);
    size_t gifts = 0, cleared = 0;
    challenges->OnClimb = [&](Player&) { ++cleared; };
    for (int i = 0; i < 20'000; ++i) {
        // The upper bound is left out: players 1 and 2, challenges -2 to 12, of which 1 to 10
        // exist, and 9 or 10 pins, so that lists of the wrong length come too.
        const int         pid = Random::Range(1, 3), challenge = Random::Range(-2, 13);
        std::vector<bool> pins(static_cast<size_t>(Random::Range(9, 11)), false);
        // Of 30 numbers 24 throw a ball, so that games get finished between the other requests.
        switch (Random::Range(0, 30)) {
            // A random stage goes with the challenge here. The next case takes the stage from the
            // map and so must stay within 1 to 10.
            case 0: Join(pid, challenge, Random::Range(10, 30)); break;
            case 1: Join(pid, std::clamp(challenge, 1, 10)); break;
            case 2: Ask(pid).WeeklyChallengeRewardReq(ServerHost, context, challenge); break;
            case 3: house.Do([&] { house.players.At(pid)->Set(Value::Hearts, Random::Range(0, 5)); }); break;
            case 4:
                if (i % 50 == 0) house.Do([&] { challenges->EndWeek(); });
                break;
            case 5:
                if (i % 5 == 0) Ask(pid).NotifyLeaveLane(ServerHost, context, pid);
                break;
            default: Ask(pid).SendScore(ServerHost, context, pid, 0, 0, 0, pins, false);
        }
        Pass(Random::Range(0, 4));
        const auto heard = Heard(pid);
        gifts += static_cast<size_t>(std::ranges::count(heard, "NotifyWeeklyChallengeReward(listReward=[1]"));
        if (i % 1000) continue;
        // Clears without a gap have as many rows as their highest number. With 1 and 3 alone the
        // maximum is 3 and the count 2, and the player would be listed.
        ASSERT_TRUE(database.Query("SELECT pid FROM climbs GROUP BY pid HAVING MAX(challenge) != COUNT(*)")->empty()) << i;
    }
    EXPECT_GT(challenges->Week(), 3);
    EXPECT_GT(gifts, 10u);
    EXPECT_LE(gifts, cleared);
    EXPECT_TRUE(ended.empty());
}

}  // namespace
}  // namespace bowling
