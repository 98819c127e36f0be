/*
 * Plays whole knockout cups against the server, with one or two people and house players that
 * never hit a pin. Wait is the engine: it moves time in quarter seconds, lets matches and
 * tournaments work, passes each client's lines to Hear and throws for whoever has the turn. Hear
 * keeps the lines for Count and Story and notes in rolls when the next ball is due; pins says how
 * many fall. Tests then compare purses and messages with the fee and the prizes. The last test
 * drops this orderly play and sends random messages.
 */
#include "HouseTest.h"

#include "engine/math/Random.h"
#include "engine/storage/Settings.h"
#include "server/cups/Tournaments.h"

namespace bowling {
namespace {

constexpr int    Rookie = 101, Garden = 102;  // one round of 500 chips; two, the first for 1000
constexpr int    Fee = 500, First = 3000;
constexpr double Roll = 3;  // seconds: no ball is quicker

/// All that they throw goes into the gutter.
class Duffers final : public Rivals {
    // A house player is nothing but his number, from which both his name and his id come.
    class Duffer final : public Rival {
    public:
        explicit Duffer(int number) : number(number) {}
        Profile GetProfile() const override {
            Profile profile;
            // Ids from a billion up cannot meet the small ones of the signed-in players.
            profile.info.m_i32PID      = 1'000'000'000 + number;
            profile.info.m_strNickName = "Duffer " + std::to_string(number);
            return profile;
        }
        Throw NextThrow(const Bowler&, const Bowler&, int) override {
            return {.standing = std::vector<bool>(10, true), .isGutter = true, .seconds = 1};
        }

    private:
        int number;
    };
    // Counts up for each rival made, so no two of them in a bracket share an id.
    std::unique_ptr<Rival> For(const Player&, const StageInfo&) override { return std::make_unique<Duffer>(++last); }
    int                    last = 0;
};

class TournamentsTest : public HouseTest {
protected:
    TournamentsTest() {
        // The first two players are always there, so a test that needs fresh ones starts at 3.
        for (const int pid : {1, 2}) SetUp(SignIn(pid));
    }
    // The override outlives the fixture, so a test that asks for two people would change the next
    // one.
    ~TournamentsTest() { Settings::Override("CupPeople", "1"); }
    void SetUp(Player& player) {
        house.Do([&] {
            player.Set(Value::BeginnerGames, 2);
            // Purse takes level 30 as its zero; the two numbers belong together.
            player.Set(Value::Level, 30);
        });
    }

    void Join(int pid, int stage = Rookie, int round = 1) {
        Ask(pid).JoinTournamentReq(ServerHost, context, stage, static_cast<uint8_t>(round));
    }
    void Leave(int pid, int match, bool isForGood) { Ask(pid).NotifyLeaveTournament(ServerHost, context, match, isForGood); }

    /// Time passes; whoever has the turn throws as many pins as he always does, if he throws at all.
    void Wait(double seconds) {
        // The end is fixed before now starts to move. In each step the server works first, then
        // its lines are read and only then balls are thrown, so a turn announced in a step is
        // known before anybody throws in it.
        for (const double end = now + seconds; now < end; now += 0.25) {
            matches.Move();
            tournaments.Move();
            for (const auto& [pid, client] : clients) {
                for (const std::string& line : client->Heard()) Hear(pid, line);
                // exchange clears the due time before the throw, so one turn gives one ball at
                // most. A player without an entry in pins lets his turn go by, whereas one with 0
                // throws into the gutter.
                if (rolls[pid] && now >= rolls[pid] && std::exchange(rolls[pid], 0) && pins.contains(pid)) Throw(pid);
            }
        }
    }
    void Hear(int pid, const std::string& line) {
        heard[pid].push_back(line);
        const std::string me   = std::to_string(house.players.Find(pid)->ActorID());
        // Sets the due time if the line names this player, and clears it if it names somebody
        // else.
        const auto        turn = [&](const char* who) { rolls[pid] = line.find(who + me) != line.npos ? now + Roll : 0; };
        if (line.starts_with("NotifyStartTournamentMatchVer2"))
            rolls[pid] = line.find("btPlayerSeq=1") != line.npos ? now + Roll : 0;
        if (line.starts_with("NotifyResultTurnForTournament")) turn("i32NextActorPID=");
        if (line.starts_with("NotifyStartDeathMatchForTournament")) turn("i32PlayerActorID=");
        // Leaves each finished match at once, but not for good, so that he stays in the cup. The
        // match number is what follows the first equals sign: i32MatchID=1,eWinType=Win gives 1,
        // as atoi stops at the comma.
        if (line.starts_with("NotifyResultMatchForTournament"))
            Leave(pid, std::atoi(line.substr(line.find('=') + 1).c_str()), false);
    }
    /// A new rack each time, of which the server takes what can stand.
    void Throw(int pid) {
        std::vector<bool> standing(10, true);
        // The first pins[pid] flags fall: with 4, flags 0 to 3 are down and 4 to 9 stand.
        std::fill_n(standing.begin(), pins[pid], false);
        Ask(pid).NotifyThrowBallForTournament(ServerHost, context);
        Ask(pid).NotifyTurnScoreForTournament(ServerHost, context, static_cast<uint8_t>(pins[pid]), standing, pins[pid] == 0);
    }
    int Count(int pid, const std::string& name, const std::string& what = "") {
        // The bracket after the name keeps a longer name with the same beginning from counting. An
        // empty what is found in any line, so it sets no condition.
        return static_cast<int>(std::ranges::count_if(
            heard[pid], [&](const std::string& line) { return line.starts_with(name + "(") && line.find(what) != line.npos; }));
    }
    std::string Story(int pid) {
        // Printed when a check fails; the match history is left out.
        std::string story;
        for (const std::string& line : heard[pid])
            if (!line.starts_with("NotifyTournamentMatchHistory")) story += line + "\n";
        return story;
    }
    /// Without what new levels have brought.
    int64_t Purse(int pid) {
        const Player& player = *house.players.Find(pid);
        int64_t       chips  = player.Get(Value::Chips);
        // At level 32 the rewards of 32 and 31 are taken off, and the loop ends at 30. Without
        // this a win that lifts the level would spoil the exact sums in the tests.
        for (int64_t level = player.Get(Value::Level); level > 30; --level) {
            int reward, cash, tickets;
            AccountInfoManager::Instance()->GetLevelUpReward(static_cast<int>(level), reward, cash, tickets);
            chips -= reward;
        }
        return chips;
    }

    // tournaments works on matches, so it is built after it and destroyed before it.
    Matches                                 matches{house, std::make_unique<Duffers>()};
    Tournaments                             tournaments{house, matches};
    std::map<int, int>                      pins;   // by player
    std::map<int, double>                   rolls;  // until then the ball of whoever has the turn; 0: he has none
    std::map<int, std::vector<std::string>> heard;
};

TEST_F(TournamentsTest, ABracketFillsAndHasAChampion) {
    pins[1] = 10;
    Join(1);
    Wait(0.25);
    EXPECT_EQ(Count(1, "NotifyCompleteJoinTournament"), 1);
    EXPECT_EQ(Purse(1), 10000 - Fee);
    // The house has filled the seven other places by about 3.5 seconds, and this brings the time
    // to 3.75.
    Wait(3.5);
    EXPECT_EQ(Count(1, "NotifyReadyToStartTournamentMatch"), 1) << Story(1);
    Wait(300);
    // Eight players make three rounds, so the champion wins three matches: 10,000 - 500 + 3,000 =
    // 12,500.
    EXPECT_EQ(Count(1, "NotifyResultMatchForTournament", "eWinType=Win"), 3) << Story(1);
    EXPECT_EQ(Count(1, "NotifyResultTournament", "i32ChampionPrize=3000"), 1);
    EXPECT_EQ(Purse(1), 10000 - Fee + First);
    EXPECT_EQ(house.players.Find(1)->Get(Value::Won, static_cast<int>(eGameMode::Tournament)), 3);
}

TEST_F(TournamentsTest, TwoPeopleMeetInTheFinalAndSingleThrowsBreakTheirTie) {
    Settings::Override("CupPeople", "2");
    Join(1);
    Wait(10);
    EXPECT_EQ(Count(1, "NotifyReadyToStartTournamentMatch"), 0) << "a place is kept free";
    // Both must knock down everything from their first ball on, so that the final ends level.
    pins = {{1, 10}, {2, 10}};
    Join(2);
    // Stops in the very step in which the tie-break begins, at the latest after 400 seconds. Only
    // then may the second player get worse, or there would be no tie to break.
    for (int i = 0; i < 400 && !Count(1, "NotifyStartDeathMatchForTournament"); ++i) Wait(1);
    ASSERT_EQ(Count(2, "NotifyStartDeathMatchForTournament", "btDeathMatchTurnCnt=3"), 1);
    pins[2] = 4;
    Wait(30);
    // Match 1 is the final. Both sides must be told of the same winner, not each of his own
    // result.
    const std::string champion = "i32MatchID=1,eWinType=Win,i32WinnerActorID=" + std::to_string(house.players.Find(1)->ActorID());
    for (const int pid : {1, 2}) EXPECT_EQ(Count(pid, "NotifyResultMatchForTournament", champion), 1) << Story(pid);
    EXPECT_EQ(Purse(1), 10000 - Fee + First);
    // The runner-up has paid 500 and got 500 back.
    EXPECT_EQ(Purse(2), 10000);
}

TEST_F(TournamentsTest, TheFirstRoundPaysATicketForTheSecondOne) {
    pins[1] = 10;
    house.Do([&] { house.players.Find(1)->Set(Value::Cash, 12); });
    // The second round cannot be entered without a ticket, and answers 2604. With the ticket in
    // hand it is the first round that is refused, with 2605.
    Join(1, Garden, 2);
    Wait(1);
    EXPECT_EQ(Count(1, "JoinTournamentAck", "2604"), 1);
    Join(1, Garden);
    Wait(300);
    EXPECT_EQ(Purse(1), 10000);
    Join(1, Garden);
    Wait(0.25);
    EXPECT_EQ(Count(1, "JoinTournamentAck", "2605"), 1);
    Join(1, Garden, 2);
    // The ticket is gone as soon as he is let in, not when the round ends.
    EXPECT_EQ(house.players.Find(1)->Get(Value::TournamentTicket, Garden), 0);
    Wait(300);
    EXPECT_EQ(Purse(1), 10000 + 35000);
}

TEST_F(TournamentsTest, WhoLeavesWhenAndWhoGetsWhat) {
    struct Case {
        const char* when;
        double      after;  // seconds
        int         match;  // that he names; -1: he never saw the bracket
        bool        isForGood;
        int64_t     purse;
        int         results;  // of matches that he hears of
    };
    // The times fall around the start at about 3.5 seconds: at 1 the bracket is filling, at 5 the
    // countdown runs, at 20 he plays, at 600 his cup is long over. Match 4 is the first of the
    // opening round, and 0 stands for not knowing which one is his.
    for (const Case& one : std::vector<Case>{{"while it fills", 1, 4, true, 10000 - Fee, 0},
                                             {"let in too late", 1, -1, true, 10000, 0},
                                             {"let in much too late", 12, -1, true, 10000, 1},
                                             {"in the countdown", 5, 4, true, 10000 - Fee, 0},
                                             {"in his game", 20, 0, false, 10000 - Fee, 1},
                                             {"when he is out", 600, 4, true, 10000 - Fee, 0}}) {
        // Each case signs in a new player, numbers 3 to 8, so every purse starts at 10,000.
        const int pid = static_cast<int>(clients.size()) + 1;
        SetUp(SignIn(pid));
        Join(pid);
        Wait(one.after);
        int match = one.match;
        // The opening round is matches 4 to 7, so he names all four; one of them is his.
        for (int id = 4; match == 0 && id < 8; ++id) Leave(pid, id, one.isForGood);
        if (match) Leave(pid, match, one.isForGood);
        // Forgets what came before he left. What the leaving itself causes is read in the next
        // Wait, so it still counts.
        heard[pid].clear();
        Wait(0.5);
        EXPECT_EQ(Purse(pid), one.purse) << one.when;
        EXPECT_EQ(Count(pid, "NotifyResultMatchForTournament"), one.results) << one.when;
        // Ends his part in the cup, whatever the case has done, before the next player comes.
        Leave(pid, 4, true);
    }
}

TEST_F(TournamentsTest, AThrowThatTheCupHasNotSeenCountsForNothing) {
    Join(1);
    for (int i = 0; i < 400 && !rolls[1]; ++i) Wait(0.25);
    // Lets the time of a real ball pass. There is no entry in pins, so nothing is thrown, and the
    // messages below cannot be turned down merely for coming too quickly.
    Wait(Roll + 0.25);
    heard.clear();
    Ask(1).StartRound(ServerHost, context);  // as in the halls: and then leave without a loss if the match goes badly
    Ask(1).SendScore(ServerHost, context, 1, 0, 10, 10, std::vector<bool>(10, false), false);
    Wait(0.5);
    EXPECT_EQ(Count(1, "NotifyResultTurnForTournament"), 0);
}

TEST_F(TournamentsTest, WhoTakesTheLastPlaceLeavesNoneForTheHouse) {
    Join(1);
    Wait(3.25);
    // Moves the time without letting the server work, so the join arrives before the seventh house
    // player is seated.
    now += 0.25;  // the seventh is due, but a person comes first
    Join(2);
    Wait(10);
    EXPECT_GT(Count(2, "NotifyReadyToStartTournamentMatch"), 0);
}

TEST_F(TournamentsTest, NobodyWaitsForEverForAnotherPerson) {
    Settings::Override("CupPeople", "2");
    Join(1);
    // After 10 seconds the place was still kept free in an earlier test; after 70 the cup must
    // have started without a second person.
    Wait(70);
    EXPECT_GT(Count(1, "NotifyReadyToStartTournamentMatch"), 0);
}

TEST_F(TournamentsTest, NobodyWaitsForWhoHasGone) {
    Settings::Override("CupPeople", "2");
    pins = {{1, 10}, {2, 10}};
    Join(1);
    Join(2);
    // Two results mean that the second player has both matches before the final behind him.
    for (int i = 0; i < 1600 && Count(2, "NotifyResultMatchForTournament") < 2; ++i) Wait(0.25);
    house.Do([&] { tournaments.OnSignOut(*house.players.Find(2)); });
    Wait(60);
    EXPECT_EQ(Count(1, "NotifyResultTournament", "eWinType=UnearnedWin"), 1) << Story(1);
    EXPECT_EQ(Purse(1), 10000 - Fee + First);
    // Who is gone before the final gets no fee back, unlike a runner-up who played it: 10,000 -
    // 500 = 9,500.
    EXPECT_EQ(Purse(2), 10000 - Fee);
}

TEST_F(TournamentsTest, AFinalThatBothLeaveGoesToWhoStaysLonger) {
    Settings::Override("CupPeople", "2");
    pins = {{1, 10}, {2, 10}};
    Join(1);
    Join(2);
    // The third start message is that of the final. The order of the two calls below decides it:
    // the first to leave is runner-up, the second is champion.
    for (int i = 0; i < 800 && Count(1, "NotifyStartTournamentMatchVer2") < 3; ++i) Wait(0.25);
    Leave(1, 1, true);
    Leave(2, 1, true);
    Wait(30);
    EXPECT_EQ(Purse(1), 10000) << "the runner-up has his fee back";
    EXPECT_EQ(Purse(2), 10000 - Fee + First);
    // A row left here would be a fee still open, though this cup has been settled.
    EXPECT_TRUE(database.Query("SELECT * FROM fees")->empty());
}

TEST_F(TournamentsTest, AKilledServerGivesBackWhatOpenCupsHaveCost) {
    Join(1);
    Matches     again(house, std::make_unique<Duffers>());
    // A second Tournaments on the same house stands for the restarted server. Building it is
    // enough to return the 500.
    Tournaments next(house, again);
    EXPECT_EQ(Purse(1), 10000);
}

TEST_F(TournamentsTest, WhateverClientsSendNobodyPlaysTwiceForOneFee) {
    Random::Seed(7);
    // most is the upper limit of what both may own: the two starting purses, plus 10,000 for each
    // refill and every prize announced.
    int64_t joined = 0, most = 2 * 10000;
    for (int i = 0; i < 30'000; ++i) {
        const int           pid = Random::Range(1, 3);
        OrventoC2GS::Proxy& ask = Ask(pid);
        // Lists of 9 pins are sent as well as full ones of 10, and the score below is 0 whatever
        // the list says.
        std::vector<bool>   pins(static_cast<size_t>(Random::Range(9, 11)));
        for (size_t pin = 0; pin < pins.size(); ++pin) pins[pin] = Random::Range(0, 2) == 0;
        // Seven of forty steps join, leave or disturb; the other 33 throw, whether or not it is
        // the player's turn.
        switch (Random::Range(0, 40)) {
            case 0: Join(pid, Random::Range(100, 104), Random::Range(0, 4)); break;
            case 1: Leave(pid, Random::Range(-2, 9), Random::Range(0, 8) == 0); break;
            case 2: ask.JoinLaneReq(ServerHost, context, 0, 2, true, false, 0); break;
            case 3: ask.NotifyLeaveLane(ServerHost, context, pid); break;
            case 4: house.Do([&] { matches.OnAway(*house.players.At(pid), Random::Range(0, 2) == 0); }); break;
            case 5: ask.ReBattleReq(ServerHost, context, pid); break;
            case 6: ask.UseItemReq(ServerHost, context, pid, 4, true); break;
            default:
                ask.NotifyThrowBallForTournament(ServerHost, context);
                ask.NotifyTurnScoreForTournament(ServerHost, context, 0, pins, false);
        }
        now += static_cast<double>(Random::Range(0.f, 1.f));
        matches.Move();
        tournaments.Move();
        // Refills a purse that runs low, so that fees can be paid to the end of the run.
        if (house.players.Find(pid)->Get(Value::Chips) < 1000) {
            house.Do([&] { house.players.Find(pid)->Add(Value::Chips, 10000); });
            most += 10000;
        }
        for (const std::string& line : clients.at(pid)->Heard()) {
            joined += line == "JoinTournamentAck(i23ErrorCode=1,)";
            const size_t prize = line.find("i32ChampionPrize=");
            // 17 is the length of the label, so atoi starts at the first digit of the prize.
            if (prize != line.npos) most += std::atoi(line.c_str() + prize + 17);
        }
    }
    // Shows that the run really entered cups; otherwise the limit below would hold without proving
    // anything.
    EXPECT_GT(joined, 50);
    EXPECT_LE(Purse(1) + Purse(2), most);
    EXPECT_TRUE(ended.empty());
    for (const int pid : {1, 2}) Leave(pid, 1, true);
    EXPECT_TRUE(database.Query("SELECT * FROM fees")->empty());
}

}  // namespace
}  // namespace bowling
