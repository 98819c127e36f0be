/*
 * Runs whole bowling matches against the server's match code on a simulated clock and checks what
 * each player hears, what his chips come to and what stays in the database. The fixture signs in
 * players 1 and 2, and its helpers form the path of a game: Begin pairs them and learns who
 * starts, Throw plays one ball for whoever has the turn, and Wait moves the clock and the matches
 * and then takes in the messages. Those messages are shared state: they set the turn and fill the
 * lists that Says searches, so a test clears the lists before it looks for a line that may have
 * come earlier. Purse strips level and mission rewards from the chips, which leaves only what the
 * matches themselves have moved. Later tests add friend battles and gifts on the same house, and
 * the last one sends random requests while it checks the sum of chips.
 */
#include "HouseTest.h"

#include "engine/math/Random.h"
#include "server/friends/Gifts.h"
#include "server/matches/FriendBattles.h"
#include "server/matches/HouseRivals.h"
#include "server/matches/Missions.h"

namespace bowling {
namespace {

using testing::AllOf;
using testing::Contains;
using testing::HasSubstr;
using testing::Not;

// Two fees make a pot of 400, of which the winner gets 360. The 40 that are kept back matter to
// the last test, where the chips of both players may shrink but not grow.
constexpr int    Hall = 2, Fee = 200, Won = 360;  // three frames
// 200 * 2 / 100 = 4, so a finished match pays out 364 and 4, which is still 32 less than the pot.
constexpr int    Benefit = Fee * 2 / 100;         // what the first lane adds to a win, and the first pins to a defeat
constexpr double Roll    = 3;                     // seconds: no ball is quicker

// Fixture for two players who meet in one match. Tests that need a third sign him in themselves,
// and those about challenges build Friends and FriendBattles on the same house and matches.
class LaneTest : public HouseTest {
protected:
    LaneTest() {
        // With such patience no rival from the house steps in while a test waits for minutes. The
        // one test that wants such a rival lowers patience alone and gets him after about six
        // seconds.
        matches.patience = matches.beginnersPatience = 1e9;
        for (const int pid : {1, 2}) {
            Player& player = SignIn(pid);
            house.Do([&] { player.Set(Value::BeginnerGames, 2); });
        }
        Ask(2).NotifyABTestType(ServerHost, context, {{EABTEST_TYPE::MissionReward, false}});
    }

    // Both ask for the same stage, so they are paired with each other, but the match does not
    // start before both have sent ReadyToStartAck.
    void Join(int stage = Hall) {
        for (const int pid : {1, 2}) Ask(pid).JoinLaneReq(ServerHost, context, 0, stage, true, false, 0);
    }
    // Leaves the match started, turn set and the racks empty. It does not clear heard, so before a
    // second match in the same test the caller must do so, or the old NotifyStartGame would decide
    // the turn.
    void Begin(int stage = Hall) {
        Join(stage);
        for (const int pid : {1, 2}) Ask(pid).ReadyToStartAck(ServerHost, context, pid, true);
        Listen();
        // Listen has just emptied the client's own list, so the answer lies in heard. Player 1
        // starts if his NotifyStartGame gives him sequence 1, otherwise player 2 does.
        turn = clients.at(1)->Heard().empty() && Says(1, "NotifyStartGame", "btPlaySequence=1") ? 1 : 2;
        racks.clear();
    }
    /// Takes in what both have heard.
    void Listen() {
        for (const int pid : {1, 2})
            for (const std::string& line : clients.at(pid)->Heard()) {
                heard[pid].push_back(line);
                constexpr std::string_view Next = "NotifyNextPlayer(nTargetPID=";
                // atoi stops at the first character that is no digit, so whatever follows the pid
                // in the line does no harm.
                if (line.starts_with(Next)) turn = std::atoi(line.c_str() + Next.size());
            }
    }
    // Both parts must stand in the same line: the name at its start and the rest anywhere in it.
    // An empty second part fits every line of that name.
    bool Says(int pid, const std::string& name, const std::string& what = "") {
        return std::ranges::any_of(
            heard[pid], [&](const std::string& line) { return line.starts_with(name) && line.find(what) != line.npos; });
    }
    // Goes forward in steps of at most half a second, so that deadlines which follow from one
    // another fall due one by one as on a running server. After each Move the next deadline must
    // lie ahead; one that stayed in the past would make a server that sleeps until NextDue spin.
    void Wait(double seconds) {
        for (double end = now + seconds; now < end;) {
            now = std::min(end, now + 0.5);
            matches.Move();
            EXPECT_GT(matches.NextDue(), now) << "the server would turn without a pause";
        }
        Listen();
    }
    /// Whoever has the turn fells so many of the pins that stand.
    void Throw(int pins) {
        const int          thrower = turn;
        // True means that the pin stands. A rack lasts for one player's frame, so throws of 7 and
        // 3 clear pins 0 to 6 and then 7 to 9, and the second report shows all ten down.
        std::vector<bool>& rack    = racks[thrower];
        // Holds for an empty rack at the start of a frame and for one cleared by a strike, after
        // which the same player may throw again in the last frame.
        if (std::ranges::count(rack, true) == 0) rack.assign(10, true);
        for (auto pin = rack.begin(); pin != rack.end() && pins > 0; ++pin)
            if (*pin) *pin = false, --pins;
        Ask(thrower).StartRound(ServerHost, context);
        Wait(Roll);
        Ask(thrower).SendScore(ServerHost, context, thrower, 0, 0, 0, rack, false);
        // The pause lets the server pass on the turn. If it did, the rack is dropped and this
        // player's next frame starts with ten pins; if not, his next ball meets what is left.
        Wait(2);
        if (turn != thrower) rack.clear();
    }
    int64_t Chips(int pid) { return house.players.Find(pid)->Get(Value::Chips); }
    /// Without what new levels and missions have brought.
    int64_t Purse(int pid) {
        int64_t chips = Chips(pid);
        for (int64_t level = house.players.Find(pid)->Get(Value::Level); level > 1; --level) {
            int reward, cash, tickets;
            AccountInfoManager::Instance()->GetLevelUpReward(static_cast<int>(level), reward, cash, tickets);
            chips -= reward;
        }
        // The reward table depends on whether the player is in the trial, and the constructor has
        // taken player 2 out of it, so each player is asked rather than one answer used for both.
        const bool isInTrial = house.players.Find(pid)->Sees(EABTEST_TYPE::MissionReward);
        for (int64_t done = house.players.Find(pid)->Get(Value::MissionsDone); done > 0; --done) {
            const CReward reward = Missions::Instance().RewardOf(static_cast<int>(done), isInTrial);
            if (reward.Type == RewardType::Chip) chips -= reward.Value;
        }
        return chips;
    }

    // It refers to the house of the base class, which is built before this member and destroyed
    // after it.
    Matches                                 matches{house, std::make_unique<HouseRivals>(house)};
    // The pid of whoever throws next, 0 until Begin has run.
    int                                     turn = 0;
    std::map<int, std::vector<bool>>        racks;
    // Lines by pid in the order of their arrival, since the test last cleared them.
    std::map<int, std::vector<std::string>> heard;
};

TEST_F(LaneTest, AWholeMatchAndItsRematch) {
    Begin();
    // The pids are 1 and 2, so 3 minus one of them is the other.
    const int first = turn, second = 3 - first;
    EXPECT_EQ(Chips(1) + Chips(2), 20000 - 2 * Fee);
    // Strike, spare and open frame against gutters; the last frame has a throw more for its strike.
    for (const int pins : {10, 0, 0, 7, 3, 0, 0, 10, 5, 4, 0}) Throw(pins);
    // Eleven balls are thrown and the second player still has one to come. Until then nobody may
    // be told of a result, however clear it is.
    EXPECT_FALSE(Says(1, "NotifyGameResult"));
    Throw(0);
    // The rematch costs 400, twice the fee. The prize checked at the end is 800, the full pot, so
    // nothing is kept back from it.
    const std::string winner = "btEndType=0,nWinnerPID=" + std::to_string(first) + ",i64NextReBattleEntryFee=400";
    EXPECT_TRUE(Says(1, "NotifyGameResult", winner)) << testing::PrintToString(heard[1]);
    EXPECT_TRUE(Says(2, "NotifyGameResult", winner));
    EXPECT_EQ(Purse(first), 10000 - Fee + Won + Benefit);
    EXPECT_EQ(Purse(second), 10000 - Fee + Benefit);
    const Player& best = *house.players.At(first);
    // The strike counts 10 + 7 + 3 = 20, the spare 10 + 10 = 20 with the strike that follows it,
    // and the last frame 10 + 5 + 4 = 19. The best score is kept by the number of frames, here 3.
    EXPECT_EQ(best.Get(Value::BestScore, 3), 20 + 20 + 19);
    EXPECT_EQ(best.Get(Value::Strikes), 2);
    EXPECT_EQ(best.Get(Value::WinStreak), 1);
    constexpr int Ended = static_cast<int>(CommonDefine::AchievementType::PlayAtStage1);
    EXPECT_EQ(best.Get(Value::Deed, Ended), 1) << "a match to its end, though not in the hall for beginners";

    heard.clear();
    for (const int pid : {1, 2}) Ask(pid).ReBattleReq(ServerHost, context, pid);
    for (const int pid : {1, 2}) Ask(pid).ReadyToStartAck(ServerHost, context, pid, true);
    Listen();
    // Whoever threw second in the first match opens the rematch.
    EXPECT_TRUE(Says(second, "NotifyStartGame", "btPlaySequence=1,i64EntryFee=400,i64WinningPrize=800"));
}

TEST(Missions, WhoThrowsNothingHasNotKeptOutOfTheGutter) {
    const Mission mission{.type = 6, .target = 1};
    Bowler        idle, good;
    for (Bowler* bowler : {&idle, &good}) {
        bowler->Begin(1, 10);
        // Neither bowler fells a pin: the good one reports ten standing pins twice and the idle
        // one lets both throws pass. Only the balls that were really thrown can tell them apart,
        // and they must.
        for (int i = 0; i < 2; ++i)
            bowler == &good ? void(bowler->Throw(std::vector<bool>(10, true), false)) : bowler->MissThrow();
    }
    EXPECT_EQ(mission.ProgressOf(good, true), 1);
    EXPECT_EQ(mission.ProgressOf(idle, true), 0);
}

TEST_F(LaneTest, AMegaChanceIsForMoreUntilTheRematch) {
    matches.megaChances = 100;
    Begin();
    EXPECT_TRUE(Says(1, "ReadyToStartReq", "nJackpotRate=3"));
    // The rate of 3 applies to the fee and the prize alike: 3 * 200 = 600 from each, 1200 in the
    // pot. The next rematch is priced at 400 again, from the ordinary fee.
    EXPECT_TRUE(Says(2, "NotifyStartGame", "i64EntryFee=600,i64WinningPrize=1200"));
    Ask(1).NotifyLeaveLane(ServerHost, context, 1);
    Listen();
    EXPECT_TRUE(Says(2, "NotifyGameResult", "nWinnerPID=2,i64NextReBattleEntryFee=400"));
    EXPECT_EQ(Purse(1), 10000 - 3 * Fee);
    // The share that is kept back and the benefit grow with the rate as well: 10000 + 3 * (360 + 4
    // - 200) = 10492. The one who left gets no benefit and is 600 poorer.
    EXPECT_EQ(Purse(2), 10000 + 3 * (Won + Benefit - Fee));

    heard.clear();
    // With 1000 chips the threefold fee of 600 would be more than 500, so the match falls back to
    // 200 although megaChances is still 100.
    house.Do([&] { house.players.At(1)->Set(Value::Chips, 5 * Fee); });  // it would cost him more than half
    Begin();
    EXPECT_TRUE(Says(1, "NotifyStartGame", "i64EntryFee=200"));
}

TEST_F(LaneTest, HoweverItEndsTheChipsAreWhereTheyBelong) {
    const auto leave = [this](int pid) { Ask(pid).NotifyLeaveLane(ServerHost, context, pid); };
    const auto away  = [this](int pid, bool isAway) { house.Do([&] { matches.OnAway(*house.players.At(pid), isAway); }); };
    // The trigger makes each insert of a 'Played' row fail, so a match that ends while play runs
    // cannot be stored. It has to go before the next case, or no later result could be stored
    // either.
    const auto withoutStorage = [this](auto play) {
        database.Query(
            "CREATE TRIGGER torn BEFORE INSERT ON holdings WHEN new.name = 'Played' BEGIN SELECT RAISE(ABORT, ''); END");
        play();
        database.Query("DROP TRIGGER torn");
    };
    struct Case {
        const char*           name;
        std::function<void()> play;
        int64_t               mine, others;  // the chips of players 1 and 2 afterwards, beside their first ones
        const char*           heard;         // by player 2
    };
    // The cases run one after another on the same two players, so the sums are differences and
    // every case must leave both of them free. Who leaves or stays away too long loses the whole
    // fee without the benefit. A match that never started, ended in a draw or could not be stored
    // gives both fees back.
    const Case cases[] = {
        {"leaves before the start", [&] { Join(), leave(1); }, 0, 0, "NotifyPlayerLeave"},
        {"nobody is ready", [&] { Join(), Wait(21); }, 0, 0, "NotifyExpiredStartAckTime"},
        {"leaves at once", [&] { Begin(), leave(1); }, -Fee, Won + Benefit - Fee, "NotifyGameResult(btEndType=1,nWinnerPID=2"},
        {"leaves after a throw", [&] { Begin(), Throw(5), leave(1); }, -Fee, Won + Benefit - Fee, "NotifyPlayerLeave"},
        {"is away for long", [&] { Begin(), away(1, true), Wait(21); }, -Fee, Won + Benefit - Fee, "NotifyChangeStage(btState=1"},
        {"is away for a while", [&] { Begin(), away(1, true), Wait(15), away(1, false), leave(2); }, Won + Benefit - Fee, -Fee,
         "NotifyChangeStage(btState=0"},
        {"waits no longer for somebody away", [&] { Begin(), away(1, true), Wait(6), leave(2); }, -Fee, Won + Benefit - Fee,
         "NotifyGameResult(btEndType=1,nWinnerPID=2"},
        {"leaves as soon as the other line flickers", [&] { Begin(), away(1, true), leave(2); }, Won + Benefit - Fee, -Fee,
         "NotifyGameResult(btEndType=1,nWinnerPID=1"},
        {"the result cannot be stored", [&] { Begin(), away(1, true), withoutStorage([&] { Wait(21); }); }, 0, 0,
         "NotifyPlayerLeave"},
        {"nor when he leaves",
         [&] {
             // While the trigger is in place the leave request fails, so the match must still be
             // undone when the player signs out afterwards.
             Begin(), withoutStorage([&] { leave(1); });
             house.Do([&] { matches.OnSignOut(*house.players.At(1)); });  // the failed request has ended his session
         },
         0, 0, "NotifyPlayerLeave"},
        {"a draw by the clock", [&] { Begin(), Wait(13 * 31); }, 0, 0, "NotifyGameResult(btEndType=0,nWinnerPID=0"},
    };
    for (const Case& one : cases) {
        SCOPED_TRACE(one.name);
        heard.clear();
        const int64_t mine = Purse(1), others = Purse(2);
        one.play();
        Listen();
        EXPECT_EQ(Purse(1) - mine, one.mine);
        EXPECT_EQ(Purse(2) - others, one.others);
        EXPECT_THAT(heard[2], Contains(HasSubstr(one.heard)));
        // Frees whoever is still in a lane, such as the player who stayed behind for a rematch.
        // After that no stake may be left, or a fee would have been neither paid out nor returned.
        for (const int pid : {1, 2}) leave(pid);
        EXPECT_TRUE(database.Query("SELECT * FROM stakes")->empty());
    }
    constexpr int Defeat = static_cast<int>(CommonDefine::AchievementType::Defeat);
    // Player 1 loses when he leaves at once, leaves after a throw, is away for long and is no
    // longer waited for. The two matches that could not be stored do not count either.
    EXPECT_EQ(house.players.At(1)->Get(Value::Deed, Defeat), 4) << "the draw is none";
}

TEST_F(LaneTest, WhoWatchesTheLastThrowSeesItThoughItsThrowerLeaves) {
    Begin();
    // Three frames of two gutter balls for each of two players make twelve throws, so after eleven
    // only the last ball is missing and the score is 0 to 0.
    for (int i = 0; i < 11; ++i) Throw(0);
    const int last = turn, other = 3 - last;
    heard.clear();
    Ask(last).StartRound(ServerHost, context);
    Wait(Roll);
    // Nine pins fall and decide the match. The thrower leaves before the clock has moved on, yet
    // this must not turn his win into a defeat by flight: the result still has btEndType=0 and
    // names him.
    Ask(last).SendScore(ServerHost, context, last, 0, 0, 0, {true, false, false, false, false, false, false, false, false, false},
                        false);
    Ask(last).NotifyLeaveLane(ServerHost, context, last);
    Listen();
    EXPECT_TRUE(Says(other, "NotifyPlayResult")) << "or his sheet says that he has not lost";
    EXPECT_TRUE(Says(other, "NotifyGameResult", "btEndType=0,nWinnerPID=" + std::to_string(last)));
}

TEST_F(LaneTest, WhoDeletesHisAccountInAMatchLosesItAndIsForgotten) {
    Begin(), Throw(5);
    // Signing out and withdrawing happen in one go while the match is still running, so its end
    // comes when the account is already gone.
    house.Do([&] {
        Player& leaver = *house.players.At(1);
        matches.OnSignOut(leaver);
        EXPECT_TRUE(house.players.Withdraw(leaver));
    });
    Wait(60);
    EXPECT_TRUE(Says(2, "NotifyGameResult", "nWinnerPID=2"));
    EXPECT_EQ(Purse(2), 10000 + Won + Benefit - Fee);
    // The defeat is settled after the withdrawal, and it must not write rows for the deleted pid
    // again.
    for (const char* table : {"holdings", "stakes"})
        EXPECT_TRUE(database.Query("SELECT * FROM " + std::string(table) + " WHERE pid = 1")->empty()) << table;
}

TEST_F(LaneTest, AKilledServerGivesTheStakesBackAtItsNextStart) {
    Begin();
    // The fee is already gone from the stored account while the match runs, so a server that stops
    // here has to find the stake in the database to return it.
    EXPECT_EQ((*accounts.ByPid(1))->chips, 10000 - Fee);
    SignIn(3);
    Ask(3).JoinLaneReq(ServerHost, context, 1, 14, true, false, 3);
    Ask(3).ReadyToStartAck(ServerHost, context, 3, true);
    EXPECT_EQ(house.players.Look(3, Value::Hearts), 4);
    // A second house on the same accounts plays the restarted server. The first one has not ended
    // its matches, so the returned chips and the heart can come only from what was stored.
    House   next(accounts);
    Matches again(next, std::make_unique<HouseRivals>(next));
    EXPECT_EQ((*accounts.ByPid(1))->chips, 10000);
    EXPECT_EQ((*accounts.ByPid(2))->chips, 10000);
    EXPECT_EQ(next.players.Look(3, Value::Hearts), 5);
}

TEST_F(LaneTest, OnlyARollingBallPicksUpABox) {
    constexpr int Garden = 3;  // boxes lie in the second and fourth frame
    for (const int pid : {1, 2}) house.Do([&] { house.players.At(pid)->Set(Value::Level, 30); });
    Random::Seed(1);  // or it may be a box without a gift
    Begin(Garden);
    // Two balls of 4 complete a frame for each player, so whoever started now stands in his second
    // frame, where a box lies.
    for (int i = 0; i < 4; ++i) Throw(4);
    const int  me   = turn;
    // Tries the ids 1 to 8 and returns by how much the stored holdings have grown. The sum runs
    // over chips, cash, tickets and items because the gift may be any of them.
    const auto pick = [&] {  // whichever it is
        const auto sum    = "SELECT SUM(number) AS sum FROM holdings WHERE name IN ('Chips', 'Cash', 'Tickets', 'Item')";
        const auto before = (*database.Query(sum))[0]["sum"].To<int>();
        for (int box = 1; box < 9; ++box) Ask(me).NotifyPickupQuestionBox(ServerHost, context, box);
        return (*database.Query(sum))[0]["sum"].To<int>() - before;
    };
    EXPECT_EQ(pick(), 0);
    Ask(me).StartRound(ServerHost, context);
    EXPECT_GT(pick(), 0);
    EXPECT_EQ(pick(), 0) << "and once";
}

TEST_F(LaneTest, EachItemHelpsAThrowOnce) {
    constexpr int BigBall = 4, NoGutter = 5;
    Begin();
    const int me = turn;
    // All three requests come before a ball is thrown. Two different items may help the same
    // throw, but the second big ball is turned down with error 1406.
    for (const int item : {BigBall, NoGutter, BigBall}) Ask(me).UseItemReq(ServerHost, context, me, item, false);
    Listen();
    EXPECT_TRUE(Says(me, "UseItemAck", "bResult=True,nErrorCode=1,nItemID=5"));
    EXPECT_TRUE(Says(me, "UseItemAck", "bResult=False,nErrorCode=1406,nItemID=4"));
}

TEST_F(LaneTest, FalseReportsGainNothing) {
    Begin();
    const int  me = turn, other = 3 - turn;
    // Moves the clock by the length of a roll, so a report is not turned down for coming too
    // early. It names the other player as the thrower and sends odd numbers; what counts is who
    // asked and which pins stand.
    const auto report = [this](int pid, std::vector<bool> standing) {
        now += Roll;
        Ask(pid).SendScore(ServerHost, context, 3 - pid, 0, 255, 255, standing, false);
        Listen();
    };
    report(me, std::vector<bool>(10, false));     // without a ball
    report(other, std::vector<bool>(10, false));  // out of turn
    EXPECT_FALSE(Says(me, "NotifyPlayResult"));
    Ask(me).StartRound(ServerHost, context);
    report(me, {true, true, true, true, true, false, false, false, false, false});
    EXPECT_TRUE(Says(me, "NotifyPlayResult", "btPinFallCount=5"));
    // The ball has already been counted. If this report were taken too, it would fell the other
    // five pins and make a spare.
    report(me, std::vector<bool>(10, false));  // twice
    Wait(2);
    heard.clear();
    Ask(me).StartRound(ServerHost, context);
    // Pins 5 to 9 fell with the first ball and cannot rise again. Of those that still stood only
    // pin 4 is down now, so the second ball counts 1.
    report(me, {true, true, true, true, false, true, true, true, true, true});  // five stand up again
    EXPECT_TRUE(Says(me, "NotifyPlayResult", "btPinFallCount=1"));
    Wait(2);
    EXPECT_EQ(turn, other);
    Ask(other).StartRound(ServerHost, context);
    // A list of the wrong length is read as no pins felled, and the throw is used up.
    report(other, std::vector<bool>(5'000, false));
    EXPECT_TRUE(Says(other, "NotifyPlayResult", "btPinFallCount=0"));
}

TEST_F(LaneTest, QuickFireCountsWhatRollsWhenTimeIsUp) {
    for (const int pid : {1, 2}) house.Do([&] { house.players.At(pid)->Set(Value::Level, 5); });
    Begin(51);
    ASSERT_TRUE(Says(1, "NotifyStartQuickFireGame"));
    const auto strike = [this](int pid) { Ask(pid).SendScore_QuickFire(ServerHost, context, pid, 10, {}, false); };
    Wait(10);
    strike(1);  // a list that fits no rack
    Listen();
    EXPECT_TRUE(Says(1, "NotifyPlayQuickFireResult", "btPinFallCount=0"));
    // Player 2 lets his ball go after 10 + 53 = 63 seconds. At 66 the result is still held back
    // for it, and within a second of his report it arrives.
    Wait(53);
    Ask(2).StartRound(ServerHost, context);
    Wait(3);
    EXPECT_FALSE(Says(1, "NotifyQuickFireGameResult"));
    strike(2);
    Wait(1);
    EXPECT_TRUE(Says(1, "NotifyQuickFireGameResult", "btEndType=0"));
}

TEST_F(LaneTest, WhoRunsAwayFromQuickFireLosesHoweverMuchHeHasThrown) {
    for (const int pid : {1, 2}) house.Do([&] { house.players.At(pid)->Set(Value::Level, 5); });
    Begin(51);
    Wait(4);
    // Eleven rounds of four seconds after the first four make 48 seconds, so the game is still
    // running when player 1 leaves. He is far ahead on pins and loses all the same.
    for (int i = 0; i < 11; ++i) {
        Wait(4);
        Ask(1).SendScore_QuickFire(ServerHost, context, 1, 10, {0, 1, 2, 3, 4, 5, 6, 7, 8, 9}, false);
        Ask(2).SendScore_QuickFire(ServerHost, context, 2, 0, {}, false);
    }
    Ask(1).NotifyLeaveLane(ServerHost, context, 1);
    Listen();
    EXPECT_TRUE(Says(2, "NotifyQuickFireGameResult", "btEndType=1,i32WinnerPID=2"));
}

TEST_F(LaneTest, InQuickFireTheRivalsPinsFallBeforeHisNextThrowIsShown) {
    for (const int pid : {1, 2}) house.Do([&] { house.players.At(pid)->Set(Value::Level, 5); });
    Begin(51);
    Wait(10);
    Ask(1).SendScore_QuickFire(ServerHost, context, 1, 0, std::vector<uint8_t>(10), false);
    Ask(1).UseItemReq(ServerHost, context, 1, 4, false);
    Ask(1).NewSendBallPath(ServerHost, context, 1, 0, {});
    Listen();
    // The thrower hears his own result and the answer about his item at once; only what goes to
    // the rival is delayed.
    EXPECT_TRUE(Says(1, "NotifyPlayQuickFireResult") && Says(1, "UseItemAck"));
    Wait(1);
    // The delay lies between 1 and 1.5 seconds and applies to all three messages alike, since one
    // that overtook the others would change the picture in front of the rival.
    EXPECT_FALSE(Says(2, "NotifyOpponentPlayQuickFireResult") || Says(2, "UseItemAck") || Says(2, "NotifyNewBallPath"));
    Wait(0.5);
    const auto& lines = heard[2];
    // The searches below start at the result, so they prove the order too. If the result never
    // came, the range would be empty and both would fail.
    const auto  result =
        std::ranges::find_if(lines, [](const auto& line) { return line.starts_with("NotifyOpponentPlayQuickFireResult"); });
    EXPECT_TRUE(std::any_of(result, lines.end(), [](const auto& line) { return line.starts_with("UseItemAck"); }))
        << "or his big ball would be small again when he throws it";
    EXPECT_TRUE(std::any_of(result, lines.end(), [](const auto& line) {
        return line.starts_with("NotifyNewBallPath") && line.find("i16TimeLine=120") != line.npos;
    })) << testing::PrintToString(lines);
}

TEST_F(LaneTest, ASingleStageCostsAHeartAndGoesBackAFrameForItsPrice) {
    constexpr int Single = 14;
    // Reports a fresh rack with the first pins down. Two equal calls therefore count once:
    // fell(4), fell(4) is a frame of 4, as the second ball finds the same pins already gone.
    const auto    fell   = [this](int pins) {
        std::vector<bool> standing(10, true);
        std::fill_n(standing.begin(), pins, false);
        now += Roll;
        Ask(1).SendScore(ServerHost, context, 1, 0, 0, 0, standing, false);
    };
    Ask(1).JoinLaneReq(ServerHost, context, 1, Single, true, false, 3);
    Ask(1).ReadyToStartAck(ServerHost, context, 1, true);
    Listen();
    EXPECT_TRUE(Says(1, "NotifyChangeStaminaAck", "i32RemainStamina=4"));
    EXPECT_TRUE(Says(1, "NotifyStartGame", "btPlaySequence=1"));
    Ask(1).RollBackFrameReq(ServerHost, context);  // there is nothing to take back
    fell(3), fell(3);
    const auto enlarge = [this] { Ask(1).UseItemReq(ServerHost, context, 1, 4, false); };
    house.Do([&] { house.players.At(1)->Set(Value::Item, 4, 2); });
    enlarge();
    // The first request takes back the only finished frame and the second finds nothing more. So
    // there is one successful answer and one price is taken from the 20 cash.
    for (int i = 0; i < 2; ++i) Ask(1).RollBackFrameReq(ServerHost, context);
    enlarge();
    Listen();
    // Two were there and one was used before the frame was taken back. Using it again in the
    // replayed frame must not cost the second.
    EXPECT_EQ(house.players.At(1)->Get(Value::Item, 4), 1) << "it was paid for twice";
    EXPECT_EQ(std::ranges::count_if(
                  heard[1], [](const auto& line) { return line.starts_with("RollBackFrameAck(bResult=True,nStartFrameIdx=1"); }),
              1);
    EXPECT_EQ(house.players.At(1)->Get(Value::Cash), 20 - ShardConfigInfo::Instance()->RewindCostValue());
    const auto away = [this](bool isAway) { house.Do([&] { matches.OnAway(*house.players.At(1), isAway); }); };
    away(true), Wait(500), away(false);  // no clock runs, not even while his line is cut
    // The frame of 3 no longer counts, so five whole frames remain: 5 * 4 = 20. Had it been kept,
    // the score would be 3 + 4 * 4 = 19.
    for (int frame = 1; frame <= 5; ++frame) {
        EXPECT_TRUE(matches.LaneOf(1)) << frame;
        fell(4), fell(4);
    }
    Listen();
    EXPECT_TRUE(Says(1, "NotifyGameResult", "btEndType=0"));
    EXPECT_EQ(house.players.At(1)->Get(Value::BestScore, 5), 20);
}

TEST_F(LaneTest, FriendsChallengeEachOther) {
    Friends       friends(house, matches);
    FriendBattles battles(house, matches, friends);
    // The ids are nine digits in which player 1 has 000010000, player 2 has 000010001 and player 3
    // has 000010002.
    const auto    challenge = [this] { Ask(1).JoinFriendBattleReq(ServerHost, context, {"000010001"}, 2, Hall, true); };
    struct Case {
        std::function<void()> answer;
        const char *          first, *second;  // what the two hear
    };
    // Four ways in which a challenge ends: refused, called off, expired and accepted. Acceptance
    // has to come last because it puts both in a lane, while the others leave them free for the
    // next challenge.
    for (const Case& one : {Case{[&] { Ask(2).RefuseFriendBattleReq(ServerHost, context, {"000010000"}, 0, Hall); },
                                 "NotifyRefuseFriendBattle", "RefuseFriendBattleAck(bResult=True"},
                            {[&] { Ask(1).NotifyCancelFriendBattle(ServerHost, context, {"000010001"}, Hall); },
                             "JoinFriendBattleAck(bResult=True", "NotifyCancelFriendBattleByRequester"},
                            {[&] {
                                 now += ShardConfigInfo::Instance()->FriendBattleWaittingPeriod() + 1;
                                 battles.Move();
                             },
                             "NotifyExpiredFriendBattleWaittingTime", "NotifyCancelFriendBattleByRequester"},
                            {[&] { Ask(2).AcceptFriendBattleReq(ServerHost, context, {"000010000"}, Hall); },
                             "ReadyToStartVer2Req", "ReadyToStartVer2Req"}}) {
        heard.clear();
        challenge();
        Listen();
        EXPECT_TRUE(Says(2, "NotifyReceiveFriendBattle"));
        one.answer();
        Listen();
        EXPECT_TRUE(Says(1, one.first)) << one.first;
        EXPECT_TRUE(Says(2, one.second)) << one.second;
    }
    // The cancellation crosses with the acceptance. It must dissolve the match that was just made,
    // or player 2 would sit in a lane alone.
    Ask(1).NotifyCancelFriendBattle(ServerHost, context, {"000010001"},
                                    Hall);  // he has not heard yet that he is taken at his word
    EXPECT_FALSE(matches.LaneOf(2)) << "he waits for somebody who has gone";
    challenge();
    // Player 2 names somebody who has not challenged him, so he is turned down although a
    // challenge from player 1 is waiting.
    Ask(2).AcceptFriendBattleReq(ServerHost, context, {"000010009"}, Hall);
    Listen();
    EXPECT_TRUE(Says(2, "AcceptFriendBattleAck(bResult=False"));
}

TEST_F(LaneTest, TwoWhoAskEachOtherPlay) {
    Friends       friends(house, matches);
    FriendBattles battles(house, matches, friends);
    Ask(1).JoinFriendBattleReq(ServerHost, context, {"000010001"}, 2, Hall, true);
    Ask(2).JoinFriendBattleReq(ServerHost, context, {"000010000"}, 1, Hall, true);
    // Nobody accepts here; the second challenge meets the first and serves as its answer. The
    // first check matters because two players without a lane would compare equal as well.
    EXPECT_TRUE(matches.LaneOf(1) && matches.LaneOf(1) == matches.LaneOf(2));
}

TEST_F(LaneTest, WhoIsTakenAtHisWordLeavesHisOtherMatch) {
    Friends       friends(house, matches);
    FriendBattles battles(house, matches, friends);
    SignIn(3);
    Ask(3).JoinFriendBattleReq(ServerHost, context, {"000010001"}, 2, Hall, true);
    // Player 3 looks for a match while his challenge to player 2 is still open, and finds player
    // 1. When player 2 accepts, that match is given up and 3 moves to the lane with 2.
    for (const int pid : {1, 3}) Ask(pid).JoinLaneReq(ServerHost, context, 0, Hall, true, false, 0);
    Ask(2).AcceptFriendBattleReq(ServerHost, context, {"000010002"}, Hall);
    EXPECT_FALSE(matches.LaneOf(1));
    EXPECT_TRUE(matches.LaneOf(2) && matches.LaneOf(2) == matches.LaneOf(3));
}

TEST_F(LaneTest, WhoPlaysHearsOfAChallengeAndWhoIsAboutToPlayDoesNot) {
    Friends       friends(house, matches);
    FriendBattles battles(house, matches, friends);
    SignIn(3);
    // Empties what player 2 has heard, sends him a challenge and withdraws it again. The
    // withdrawal lets the next call start anew, and anything he hears in between means that the
    // challenge reached him.
    const auto arrives = [this] {
        clients.at(2)->Heard();
        Ask(3).JoinFriendBattleReq(ServerHost, context, {"000010001"}, 2, Hall, true);
        Ask(3).NotifyCancelFriendBattle(ServerHost, context, {"000010001"}, Hall);
        return !clients.at(2)->Heard().empty();
    };
    EXPECT_TRUE(arrives());
    battles.PlaysForJackpot = [](int pid) { return pid == 2; };
    EXPECT_FALSE(arrives()) << "he plays for the jackpot";
    battles.PlaysForJackpot = [](int) { return false; };
    battles.IsInCup         = [](int pid) { return pid == 2; };
    EXPECT_FALSE(arrives()) << "he sees who else is in his cup";
    battles.IsInCup = [](int) { return false; };
    Ask(2).JoinLaneReq(ServerHost, context, 0, Hall, true, false, 0);
    EXPECT_FALSE(arrives()) << "he looks for a rival";
    Ask(1).JoinLaneReq(ServerHost, context, 0, Hall, true, false, 0);
    EXPECT_FALSE(arrives()) << "he has found one";
    for (const int pid : {1, 2}) Ask(pid).ReadyToStartAck(ServerHost, context, pid, true);
    EXPECT_TRUE(arrives()) << "he plays";
}

TEST_F(LaneTest, WhoChallengesInVainLearnsWhetherToTryAgain) {
    constexpr int Garden = 3, Level = 3;  // which it asks for
    Friends       friends(house, matches);
    FriendBattles battles(house, matches, friends);
    // Resets both levels first and then changes one value of player 2, so that the level can be
    // the value under test. Other values stay as earlier calls left them.
    const auto    answer = [this](Value value, int id, int64_t number) {
        house.Do([&] {
            for (const int pid : {1, 2}) house.players.At(pid)->Set(Value::Level, Level);
            house.players.At(2)->Set(value, id, number);
        });
        heard.clear();
        Ask(1).JoinFriendBattleReq(ServerHost, context, {"000010001"}, 2, Garden, true);
        Listen();
        return heard[1].back();
    };
    EXPECT_THAT(answer(Value::Level, 0, Level - 1), HasSubstr("nErrorCode=1859"));
    EXPECT_THAT(answer(Value::Chips, 0, 0), HasSubstr("nErrorCode=1004"));
    // Player 2 still has no chips from the call before, yet the answer is 1806 and not 1004, so
    // his wish for no challenges is looked at first.
    EXPECT_THAT(answer(Value::Option, 0, OptionOn), HasSubstr("nErrorCode=1806")) << "he wants no challenges";
}

TEST_F(LaneTest, ALonelyPlayerFindsARivalAndPlaysToTheEnd) {
    constexpr int TrickShots = 31, HundredPins = 9;
    matches.patience = 6;
    house.Do([&] { house.players.At(1)->Set(Value::Level, 20); });
    CActorInfo_Opponent rival;
    // Each offer of a match overwrites rival. The values of the first match must therefore be
    // copied before the rematch is asked for.
    clients.at(1)->ReadyToStartVer2Req.Bind([&](const CActorInfo_Opponent& info, const auto&...) { rival = info; });
    for (const auto& [stage, path] : {std::pair{Hall, "NotifyBinaryRoundPath"},
                                      {HundredPins, "NotifyBinaryRoundPath"},
                                      {TrickShots, "NotifyNewBallPathForTrickShot"}}) {
        SCOPED_TRACE(stage);
        heard.clear();
        Ask(1).JoinLaneReq(ServerHost, context, 0, stage, true, false, 0);
        // Patience is 6 seconds: after 5 there is no rival yet, after 5 + 2 = 7 there is.
        Wait(5);
        EXPECT_FALSE(Says(1, "ReadyToStartVer2Req"));
        Wait(2);
        EXPECT_TRUE(Says(1, "ReadyToStartVer2Req"));
        Ask(1).ReadyToStartAck(ServerHost, context, 1, true);
        for (int i = 0; i < 60 && !Says(1, "NotifyGameResult"); ++i) {
            // Only player 1 has a client here, so Throw must act for him whoever has the turn. A
            // ball out of turn gains nothing, and the eight seconds afterwards give the rival time
            // for his own. Sixty rounds are the limit in case the match never ends.
            turn = 1;
            Throw(4);
            Wait(8);
        }
        EXPECT_TRUE(Says(1, "NotifyGameResult", "btEndType=0"));
        EXPECT_TRUE(Says(1, path));
        EXPECT_TRUE(Says(1, "NotifySendChat"));

        const CActorInfo_Opponent before = rival;
        // The comma after the pid keeps it from matching a longer number that begins with the same
        // digits.
        const bool                hasWon = Says(1, "NotifyGameResult", "nWinnerPID=" + std::to_string(before.m_i32PID) + ",");
        heard.clear();
        Ask(1).ReBattleReq(ServerHost, context, 1);
        Wait(3);
        EXPECT_TRUE(Says(1, "ReadyToStartVer2Req"));  // he agrees
        // The rival carries his record into the rematch: a win adds one to his streak and raises
        // his chips, anything else sets the streak to 0.
        EXPECT_EQ(rival.m_i32LocalWinStreak, hasWon ? before.m_i32LocalWinStreak + 1 : 0);
        EXPECT_EQ(rival.m_i64Chip > before.m_i64Chip, hasWon);
    }
}

/// MESSAGES=1000000 in the environment makes it so many.
TEST_F(LaneTest, WhateverClientsSendNoChipIsMadeAndNobodyIsBetrayed) {
    Friends       friends(house, matches);
    Gifts         gifts(house, friends);
    FriendBattles battles(house, matches, friends);
    const auto    uidOf = [this](int pid) { return house.players.Find(pid)->GetAccount().uid; };
    for (const int pid : {1, 2}) accounts.Link(uidOf(pid), Accounts::Network::Social, std::to_string(1000 + pid));
    const std::vector everybody = {1, 2, 3, FindHousePerson(1003)->Pid(), FindHousePerson(2001)->Pid()};
    // What friends have given is made from nothing, but each gives to the same one only once a day.
    const auto given = [this] {
        return 300 *
               static_cast<int64_t>(database.Query("SELECT 1 FROM favours WHERE kind = 0 AND type = 1 AND other < 3")->size());
    };
    const char* const wish  = getenv("MESSAGES");
    // Text that is no number gives 0. Then the loop does not run, nobody pays for a game and the
    // strict comparison at the end fails.
    const int         count = wish ? std::atoi(wish) : 30'000;
    // The most that both purses may hold together. It rises only when the test itself hands out
    // chips below.
    int64_t           all   = Purse(1) + Purse(2);
    Random::Seed(5);
    for (int i = 0; i < count; ++i) {
        const int           pid = Random::Range(1, 3);
        OrventoC2GS::Proxy& ask = Ask(pid);
        // Some lists are not ten pins long, so malformed reports get mixed in with proper ones.
        std::vector<bool>   pins(static_cast<size_t>(Random::Range(9, 11)));
        for (size_t pin = 0; pin < pins.size(); ++pin) pins[pin] = Random::Range(0, 2) == 0;
        const int        friendly = Random::Pick(std::span(everybody));
        const WireUID    uid{Account::AliasOf(friendly)};
        const RewardType gift = RewardType(Random::Range(0, 11));
        switch (Random::Range(0, 25)) {
            case 0:  // seldom out of a game, or none would come to its end
                if (!matches.LaneOf(pid) || Random::Range(0, 50) == 0)
                    ask.JoinLaneReq(ServerHost, context, static_cast<uint8_t>(Random::Range(0, 30) == 0), Hall, true, false, 0);
                break;
            case 1:
                if (Random::Range(0, 50) == 0) ask.NotifyLeaveLane(ServerHost, context, pid);
                break;
            case 2: ask.ReBattleReq(ServerHost, context, pid); break;
            case 3: ask.UseItemReq(ServerHost, context, pid, Random::Range(3, 8), true); break;
            case 4: house.Do([&] { matches.OnAway(*house.players.At(pid), Random::Range(0, 30) == 0); }); break;
            case 5: ask.NotifyPickupQuestionBox(ServerHost, context, Random::Range(0, 10)); break;
            case 6:
            case 7: ask.ReadyToStartAck(ServerHost, context, pid, true); break;
            case 8:
            case 9: ask.StartRound(ServerHost, context); break;
            case 10: ask.GiftBoxSendReq(ServerHost, context, uid, gift); break;
            case 11: ask.GiftBoxPesterReq(ServerHost, context, uid, gift); break;
            case 12: ask.GiftBoxRecvReq(ServerHost, context, Random::Range(0, 50)); break;
            case 13: ask.InviteInGameFriendReq(ServerHost, context, friendly); break;
            case 14: ask.AcceptInviteInGameFriendReq(ServerHost, context, uid, friendly); break;
            case 15: ask.BlockFriendReq(ServerHost, context, uid); break;
            case 16: ask.UnBlockFriendReq(ServerHost, context, uid); break;
            case 17: ask.RequestFriendsInfo(ServerHost, context, {}); break;
            case 18:
                if (friendly <= 3 && Random::Range(0, 20) == 0)
                    ask.JoinFriendBattleReq(ServerHost, context, uid, friendly, Hall, true);
                break;
            case 19: ask.AcceptFriendBattleReq(ServerHost, context, uid, Hall); break;
            // All numbers from 20 up come here, so throws are more frequent than any other request
            // and matches get played to their end.
            default: ask.SendScore(ServerHost, context, pid, 0, 0, 0, pins, false);
        }
        now += Random::Range(0.f, 1.f);
        matches.Move(), battles.Move(), gifts.Move(), friends.Move();
        // The checks query the database, so they run only on every thousandth message.
        if (i % 1000) continue;
        for (const int one : {1, 2})
            for (const std::string& line : clients.at(one)->Heard())
                ASSERT_EQ(line.find(uidOf(3 - one)), line.npos) << "somebody else's account id: " << line;
        const int64_t inPots = database.Query("SELECT SUM(chips) AS chips FROM stakes")->front()["chips"].To<int64_t>();
        // Chips in the pots belong to neither purse for the moment but can come back to them, so
        // they count here. A finished match lowers the sum by 400 - 364 - 4 = 32.
        ASSERT_LE(Purse(1) + Purse(2) + inPots, all + given()) << i;  // the benefits are less than the house's share
        for (const int one : {1, 2}) ASSERT_LE(house.players.Find(one)->Get(Value::Hearts), 5);
        // Below ten fees a player is topped up so that he can go on paying. The limit grows by the
        // same 10000, or the gift would look like chips made from nothing.
        for (const int broke : {1, 2})
            if (Chips(broke) < 10 * Fee) {
                house.Do([&] { house.players.At(broke)->Add(Value::Chips, 10'000); });
                all += 10'000;
            }
    }
    EXPECT_LT(Purse(1) + Purse(2), all + given());  // the house has had its share of some games
    EXPECT_TRUE(ended.empty());
    // Leaving closes any match that is still open, after which no stake may remain.
    for (const int pid : {1, 2}) Ask(pid).NotifyLeaveLane(ServerHost, context, pid);
    EXPECT_TRUE(database.Query("SELECT * FROM stakes")->empty());
}

}  // namespace
}  // namespace bowling
