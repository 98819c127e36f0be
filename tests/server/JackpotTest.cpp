/*
 * Plays the jackpot through the requests of two clients, under two clocks that the tests move by
 * hand. The wall clock dates the seasons and the wait between games; the house's clock, now,
 * measures the pause between throws. Pass moves both and lets the jackpot act, while Throw moves
 * only the second. Open builds the services anew on the same house, which stands for a restart:
 * what has to survive it must be in the house or its database. Replies land in fields shared by
 * both clients, so they hold the latest answer, whoever asked.
 */
#include "HouseTest.h"

#include "core/define/Modes.h"
#include "engine/math/Random.h"
#include "engine/time/WallClock.h"
#include "net/web/WebCommon.h"
#include "server/cups/Tournaments.h"
#include "server/friends/Friends.h"
#include "server/friends/Gifts.h"
#include "server/minigames/Jackpot.h"

namespace bowling {
namespace {

namespace Random = engine::Random;
using enum EMINI_GAME_COST_TYPE;
using testing::Contains;
using testing::ElementsAre;
using testing::Not;
using testing::StartsWith;

// The sum is 1'800'489'600, exactly 20839 days or 2977 weeks after the start of Unix time, which
// was a Thursday: so it is a Thursday at midnight UTC, when a season ends. Early is the Friday
// before, leaving six days of play.
constexpr int64_t Hour = 3600, Day = 24 * Hour, Thursday = 1'800'230'400 + 3 * Day, Early = Thursday - 6 * Day;

class JackpotTest : public HouseTest {
protected:
    // The time is set before Open, so that the jackpot is not built on the machine's date.
    JackpotTest() {
        SetTime(Early);
        Open();
        for (const int pid : {1, 2}) Enter(pid);
    }
    // The wall clock is shared by the whole process; left standing, it would give later tests a
    // false date.
    ~JackpotTest() { engine::WallClock::FollowMachine(); }

    void SetTime(int64_t time) { engine::WallClock::Set(TimeUtility::ToDateTime(static_cast<double>(time))); }
    // The wall clock takes whole seconds only, the other one takes fractions too. Pass(0) moves no
    // clock and merely lets the jackpot act once.
    void Pass(double seconds) {
        SetTime(UnixNow() + static_cast<int64_t>(seconds));
        now += seconds;
        jackpot->Move();
    }
    /// Also for a server that was killed.
    void Open() {
        // Each service refers to ones built before it, so the order matters. OnLeave has to be set
        // again because it belongs to the new Matches.
        matches          = std::make_unique<Matches>(house, nullptr);
        cups             = std::make_unique<Tournaments>(house, *matches);
        friends          = std::make_unique<Friends>(house, *matches);
        gifts            = std::make_unique<Gifts>(house, *friends);
        jackpot          = std::make_unique<Jackpot>(house, *cups, *gifts);
        matches->OnLeave = [this](Player& player) { jackpot->Leave(player); };
    }
    void Enter(int pid) {
        // Comes first, because it makes a new client without handlers.
        SignIn(pid);
        TestClient& client            = *clients[pid];
        client.JoinJackpotKingGameAck = [this](HostId, const RmiContext&, int32_t code, int32_t, const auto&, const auto&) {
            answer = code;
            return true;
        };
        client.RequestJackpotKingTopRankingAckVer2 = [this](HostId, const RmiContext&, int64_t prize, const auto& ranks) {
            pool = prize, list = ranks;
            return true;
        };
        client.RequestJackpotKingSeasonInfoAckVer2 = [this](HostId, const RmiContext&, const auto&, const auto&, int64_t prize,
                                                            const auto& ranks, const auto& last, int16_t, int16_t) {
            pool = prize, list = ranks, history = last;
            return true;
        };
    }

    int Join(int pid, EMINI_GAME_COST_TYPE cost) {
        // Cleared first, so that a missing reply is not taken for the previous one. The reply
        // arrives within the request.
        answer = -1;
        Ask(pid).JoinJackpotKingGameReqVer2(ServerHost, context, static_cast<uint8_t>(cost));
        return answer;
    }
    // The default of 7 seconds is long enough for a first throw; shorter pauses are used to test
    // what is too fast.
    void Throw(int pid, int pins, double after = 7) {
        now += after;
        Ask(pid).NotifyPlayJackpotKingGame(ServerHost, context, static_cast<uint8_t>(pins));
    }
    void Play(int pid, std::initializer_list<int> throws) {
        // Lifts the wait left by an earlier game, so that one player can play several in a row.
        // The chips are still charged.
        house.Do([&] { house.players.At(pid)->Set(Value::JackpotTime, 0); });
        ASSERT_EQ(Join(pid, Chip), 1);
        for (const int pins : throws) Throw(pid, pins);
        SetTime(UnixNow() + 60);
    }
    void Look(int pid) { Ask(pid).RequestJackpotKingTopRankingReq(ServerHost, context); }
    void AskForSeason(int pid) { Ask(pid).RequestJackpotKingSeasonInfoReq(ServerHost, context); }

    /// What the games themselves bring about.
    std::vector<std::string> Heard(int pid) {
        // Takes everything the client has heard and drops the other lines for good.
        auto lines = clients.at(pid)->Heard();
        std::erase_if(lines, [](const std::string& line) { return line.find("JackpotKing") == line.npos; });
        return lines;
    }
    int64_t Has(int pid, Value value, int id = 0) { return house.players.Find(pid)->Get(value, id); }
    void    Set(int pid, Value value, int64_t number) {
           house.Do([&] { house.players.Find(pid)->Set(value, number); });
    }

    // Each of these may refer to those above it; the reverse order of destruction ends the jackpot
    // first.
    std::unique_ptr<Matches>     matches;
    std::unique_ptr<Tournaments> cups;
    std::unique_ptr<Friends>     friends;
    std::unique_ptr<Gifts>       gifts;
    std::unique_ptr<Jackpot>     jackpot;

    int                                              answer = 0;
    int64_t                                          pool   = 0;
    Dictionary<uint8_t, CJackpotKingTopRankInfoVer2> list;
    CJackpotKingSeasonHistoryVer2                    history;
};

TEST_F(JackpotTest, WhoMayPlayHowAndWhen) {
    constexpr int Yes = 1, Waits = 2503, TooPoor = 2504, NoFilm = 2501, FilmIsUsed = 2510, NoWait = 2511, FilmFirst = 2512;
    struct Case {
        const char*          what;
        int64_t              wait;
        bool                 hasSeenFilm;
        int64_t              chips, cash;
        EMINI_GAME_COST_TYPE cost;
        int                  answer;
    };
    // A game costs 300 chips or 5 cash. Chips need the wait to be over, with five seconds of
    // grace: 5 left is accepted, 6 is not. A film shortens a wait and may end a little after it,
    // so -40 passes and -60 does not. Cash has no such grace and is taken only once the film has
    // been used.
    for (const Case& one : std::vector<Case>{{"the first game", 0, false, 300, 0, Chip, Yes},
                                             {"too poor", 0, false, 299, 0, Chip, TooPoor},
                                             {"too early", 6, false, 900, 0, Chip, Waits},
                                             {"clocks differ", 5, false, 900, 0, Chip, Yes},
                                             {"no wait, no film", -60, false, 0, 0, ViewAD, NoWait},
                                             {"a film", 900, false, 0, 0, ViewAD, Yes},
                                             {"it was begun in time", -40, false, 0, 0, ViewAD, Yes},
                                             {"the second film", 900, true, 0, 0, ViewAD, FilmIsUsed},
                                             {"cash before the film", 900, false, 0, 50, Cash, FilmFirst},
                                             {"cash", 900, true, 0, 5, Cash, Yes},
                                             {"too little cash", 900, true, 0, 4, Cash, TooPoor},
                                             {"cash for nothing", -1, true, 0, 50, Cash, NoWait},
                                             {"something else", 0, false, 900, 50, Num, NoFilm}}) {
        // Lets the house's clock run on between the cases, since a film too soon after another is
        // refused, as the end of this test shows.
        now += 10;
        Set(1, Value::JackpotTime, UnixNow() + one.wait);
        Set(1, Value::JackpotAdvert, one.hasSeenFilm);
        Set(1, Value::Chips, one.chips);
        Set(1, Value::Cash, one.cash);
        const int64_t until = Has(1, Value::JackpotTime);
        EXPECT_EQ(Join(1, one.cost), one.answer) << one.what;
        EXPECT_EQ(jackpot->IsPlaying(1), one.answer == Yes) << one.what;
        EXPECT_EQ(Has(1, Value::Chips), one.chips - (one.answer == Yes && one.cost == Chip ? 300 : 0)) << one.what;
        EXPECT_EQ(Has(1, Value::Cash), one.cash - (one.answer == Yes && one.cost == Cash ? 5 : 0)) << one.what;
        // Leaving before the first throw undoes the whole entry: price, wait and used film are as
        // they were, also where the entry was refused.
        Ask(1).LeaveJackpotKingGameReq(ServerHost, context);
        EXPECT_EQ(std::tuple(Has(1, Value::Chips), Has(1, Value::Cash), Has(1, Value::JackpotTime), Has(1, Value::JackpotAdvert)),
                  std::tuple(one.chips, one.cash, until, one.hasSeenFilm))
            << one.what << ", left before the first throw";
    }
    // Leaving gives the film back, yet no time has passed since, so the second one is refused with
    // 2501 and not with 2510.
    Set(1, Value::JackpotTime, UnixNow() + 900);
    Set(1, Value::JackpotAdvert, 0);
    Join(1, ViewAD);
    Ask(1).LeaveJackpotKingGameReq(ServerHost, context);
    EXPECT_EQ(Join(1, ViewAD), NoFilm) << "nobody has seen another one so soon";
}

TEST_F(JackpotTest, AGameIsPaidOnceAndCountsFromItsFirstThrow) {
    Set(1, Value::Chips, 1000);
    Look(1);
    const int64_t before = pool;
    // Asking again during a game is answered with yes but charged once: 1000 - 300 = 700. The next
    // wait is four hours from the entry.
    for (int i = 0; i < 3; ++i) EXPECT_EQ(Join(1, Chip), 1);
    EXPECT_EQ(Has(1, Value::Chips), 700);
    EXPECT_EQ(Has(1, Value::JackpotTime), Early + 4 * Hour);

    // Without a throw, the restart returns price and wait. The second restart shows that the price
    // is not returned twice.
    Open();
    EXPECT_EQ(Has(1, Value::Chips), 1000) << "the server was killed";
    EXPECT_EQ(Has(1, Value::JackpotTime), 0);
    Open();
    EXPECT_EQ(Has(1, Value::Chips), 1000);

    Join(1, Chip);
    // From this throw on the price is spent and goes into the pool. Leaving now returns nothing,
    // and the unfinished game is not counted in deed 43.
    Throw(1, 40);
    Look(2);
    EXPECT_GE(pool, before + 300);
    matches->Leave(*house.players.At(1));
    EXPECT_FALSE(jackpot->IsPlaying(1));
    EXPECT_EQ(Has(1, Value::Chips), 700) << "he has had his chance";
    EXPECT_EQ(Has(1, Value::Deed, 43), 0);
    EXPECT_EQ(Join(1, Chip), 2503);
}

TEST_F(JackpotTest, WhatCannotHaveFallenCountsAsNothing) {
    // Plays one game from pairs of pins and seconds since the last throw, and reads the score out
    // of the closing message; -1 means that the game did not end. The 9 is the length of
    // "i16Score=".
    const auto total = [this](std::initializer_list<std::pair<int, double>> throws) {
        Set(1, Value::JackpotTime, 0);
        Join(1, Chip);
        Heard(1);
        for (const auto& [pins, after] : throws) Throw(1, pins, after);
        const auto lines = Heard(1);
        const auto end   = std::ranges::find_if(lines, [](const auto& line) { return line.starts_with("NotifyEndJackpot"); });
        return end == lines.end() ? -1 : std::atoi(end->substr(end->find("i16Score=") + 9).c_str());
    };
    EXPECT_EQ(total({{60, 7}, {30, 3}, {50, 7}, {40, 3}}), 180);
    EXPECT_EQ(total({{60, 7}, {41, 3}, {50, 7}, {40, 3}}), 150) << "only 40 stood";
    // 60 after 5 seconds, 30 after 2 and 255 pins all count as 0. The 100 then clears the second
    // frame and earns one more throw, which brings 0.
    EXPECT_EQ(total({{60, 5}, {30, 2}, {255, 7}, {100, 3}, {0, 3}}), 100) << "too fast, too many";
    // Scored as in bowling, with two frames: each strike adds the next two throws, so each frame
    // brings 300.
    EXPECT_EQ(total({{100, 7}, {100, 7}, {100, 3}, {100, 3}}), 600);
    Heard(1);
    // The game is over, so a further throw is answered with an error. The four finished games are
    // the 4 in deed 43.
    Throw(1, 50);
    EXPECT_THAT(Heard(1), ElementsAre(StartsWith("NotifyNextPlayJackpotKingGame(i32ErrorCode=2506")));
    EXPECT_EQ(Has(1, Value::Deed, 43), 4);
}

TEST_F(JackpotTest, TheTenBestShareThePoolOnce) {
    // Both reach the same score, player 2 first. The weak third game raises player 1's count to
    // two but leaves his best score alone.
    Play(2, {100, 100, 100, 100});
    Play(1, {100, 100, 100, 100});
    Play(1, {10, 0, 0, 0});
    AskForSeason(2);
    ASSERT_EQ(list.size(), 10u);
    EXPECT_EQ(list.Find(1)->cTopRanker.i32PID, 2) << "he had that score first";
    EXPECT_EQ(list.Find(2)->cTopRanker.i32PID, 1);
    EXPECT_EQ(list.Find(2)->i16PlayCnt, 2);
    // Player 2 asked, so his own entry carries his uid; the other player appears under an alias.
    EXPECT_EQ(list.Find(1)->cTopRanker.strUID.text, accounts.ByPid(2)->value().uid);
    EXPECT_EQ(list.Find(2)->cTopRanker.strUID.text, accounts.ByPid(1)->value().Alias());
    EXPECT_EQ(list.Find(1)->i64RewardPrize, pool * 30 / 100);

    SetTime(Thursday - 60);
    Set(1, Value::JackpotTime, 0), Set(2, Value::JackpotTime, 0);
    // Begun a minute before the end and still without a throw when the season closes. Until it is
    // played out, there is neither a pool nor a list, and nobody else may enter.
    ASSERT_EQ(Join(1, Chip), 1);
    Heard(1), Heard(2);
    Pass(60);
    EXPECT_THAT(Heard(2), ElementsAre("NotifyEndJackpotKingSeason()"));
    EXPECT_EQ(Join(2, Chip), 2507);
    AskForSeason(2);
    EXPECT_EQ(pool, 0);
    EXPECT_TRUE(list.empty());
    Pass(10);
    for (const int pins : {100, 100, 100, 100}) Throw(1, pins);
    // Lets the jackpot act on the finished game; after this the new season is announced.
    Pass(0);
    EXPECT_THAT(Heard(2), Contains("NotifyStartJackpotKingSeason()"));
    AskForSeason(1);
    EXPECT_EQ(history.listTopRankers.size(), 10u);
    // Two games before and the one played across the end.
    EXPECT_EQ(history.listTopRankers[1].i16PlayCnt, 3) << "it still counted";
    EXPECT_GT(history.i64TotalPrize, 500'000);
    EXPECT_LT(pool, 201'000);
    Open(), Pass(0), Pass(3);
    EXPECT_EQ(history.listTopRankers[0].i64RewardPrize, history.i64TotalPrize * 30 / 100);

    house.Do([&] { house.players.Withdraw(*house.players.Find(2)); });
    AskForSeason(1);
    EXPECT_EQ(history.listTopRankers.size(), 9u) << "who withdraws is forgotten";
}

TEST_F(JackpotTest, AfterAnEndByHandEverybodyBeginsAnew) {
    // Four days let the old season grow, so that a small pool and counts of 1 point to a new
    // beginning.
    Pass(4 * Day);
    house.Do([&] { jackpot->EndSeason(); });
    Pass(0), Pass(3);
    for (const char* when : {"at once", "after the server's death"}) {
        AskForSeason(1);
        EXPECT_LT(pool, 201'000) << when;
        for (const auto& [rank, entry] : list) EXPECT_EQ(entry.i16PlayCnt, 1) << when;
        Open();
    }
}

TEST_F(JackpotTest, WhatAPlayerHasMissedHappensBeforeHisEyes) {
    const auto scores = [this] {
        std::map<int, int> all;
        for (const auto& [rank, entry] : list) all[entry.cTopRanker.i32PID] = entry.i16BestScore;
        return all;
    };
    Look(1);
    // The three absences add up to five days and an hour, and the looks between them take only
    // minutes, so the season does not end on the way.
    for (const int64_t away : {Hour, Day, 4 * Day}) {
        house.Do([&] { jackpot->OnSignOut(*house.players.Find(1)); });
        Pass(static_cast<double>(away));
        size_t moves = 0;
        auto   last  = scores();
        for (int i = 0; i < 11; ++i) {
            const int64_t before = pool;
            Look(1);
            const auto next = scores();
            EXPECT_GE(pool, before) << "the pool never shrinks";
            // Whoever has dropped off the list is compared with his own score and so passes; a
            // score still listed must not fall.
            for (const auto& [pid, score] : last) EXPECT_GE(next.contains(pid) ? next.at(pid) : score, score);
            // The first look is left out, as it may differ merely because time has passed. Changes
            // between the later ones show that the missed events are spread over several looks.
            moves += i > 0 && next != last;
            last = next;
            Pass(10);
        }
        EXPECT_GT(moves, away == Hour ? 0u : 3u) << away;
        // Player 2 has not signed out and so sees the present. After his looks, player 1 must get
        // the same list, with nothing left to catch up on.
        Look(2), Pass(40);
        for (int i = 0; i < 10; ++i) Look(2);
        const auto present = scores();
        Look(1);
        EXPECT_EQ(scores(), present) << "he has come to the present";
    }
}

TEST_F(JackpotTest, WhateverClientsSendChipsGrowOnlyByPrizes) {
    Random::Seed(5);
    for (const int pid : {1, 2}) Set(pid, Value::Chips, 50'000);
    int64_t earned = 0;
    for (int i = 0; i < 20'000; ++i) {
        // The upper bound is excluded: this gives 1 or 2, and the throws below range from 0 to
        // 255, the whole of a byte.
        const int  pid   = Random::Range(1, 3);
        const auto chips = [this] { return Has(1, Value::Chips) + Has(2, Value::Chips); };
        switch (Random::Range(0, 12)) {
            case 0:
            case 1: Join(pid, EMINI_GAME_COST_TYPE(Random::Range(0, 6))); break;
            case 2: Ask(pid).LeaveJackpotKingGameReq(ServerHost, context); break;
            case 3: Look(pid); break;
            case 4: AskForSeason(pid); break;
            case 5:
                if (i % 20 == 0) Set(pid, Value::JackpotTime, 0);
                break;
            case 6:
                if (i % 100 == 0) Open();
                break;
            default: Throw(pid, Random::Range(0, 256), Random::Range(0, 8)); break;
        }
        // Taken after the request and before Pass, so that earned holds only what the passing of
        // time brings, such as prizes. Chips gained through a request itself would break the limit
        // below.
        const int64_t before = chips();
        // About 29.5 seconds on average, so 20'000 rounds take some 590'000 seconds. The season
        // ends after 518'400, so its prizes fall within the run.
        Pass(Random::Range(0, 60));
        earned += chips() - before;
    }
    EXPECT_TRUE(ended.empty());
    EXPECT_LE(Has(1, Value::Chips) + Has(2, Value::Chips), 100'000 + earned);
    // Shows that real games were finished and the limit was not kept merely because everything was
    // refused.
    EXPECT_GT(Has(1, Value::Deed, 43), 5);
}

}  // namespace
}  // namespace bowling
