/*
 * Times the weekly rankings on the server's side and the opening of a ranking list in the client,
 * and prints the milliseconds as one line of JSON. FullWeek fills a database with players and
 * drives the server's rooms by hand, with a clock that moves only when a measurement moves it.
 * OpenList then runs the client off screen, after the rooms and their database are gone. The
 * scratch folders have to be set first, because the database is opened in the data folder.
 */
#include "app/RankingsBench.h"

#include "app/Game.h"
#include "data/AccountManager.h"
#include "engine/draw/Window.h"
#include "engine/loop/Loop.h"
#include "engine/storage/Files.h"
#include "server/friends/Gifts.h"
#include "server/rooms/Tables.h"
#include "server/week/Challenges.h"
#include "server/week/Rankings.h"
#include "startup/title/TitleTables.h"
#include "ui/PopupUI.h"

#include <chrono>

namespace bowling {

constexpr int Players = 20'000, SignedIn = 20, Repeats = 50;

/// The best of several counts: others use the machine too.
template <class Work>
static double Milliseconds(int repeats, const Work& work) {
    double best = 1e9;
    for (int i = 0; i < repeats; ++i) {
        const auto start = std::chrono::steady_clock::now();
        work();
        best = std::min(best, std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count());
    }
    return best;
}

namespace {

/// The rooms that the week concerns, as a server that has just started has them.
struct WeekRooms {
    // Changes of a player and the end of a week reach the rankings through these callbacks. They
    // hold this object's address and a reference to the clock, so it must stay where it was built
    // and the clock must outlive it.
    WeekRooms(Accounts& accounts, const double& now) : house(accounts) {
        house.clock           = [&now] { return now; };
        house.OnChange        = [this](Player& player) { rankings.OnChange(player); };
        challenges.OnWeekEnd  = [this] { rankings.CloseWeek(); };
        challenges.OnNextWeek = [this](const Player& player) { rankings.Tell(player); };
    }

    // The order counts: each room is built with references to rooms declared above it.
    House      house;
    Matches    matches{house, nullptr};
    Friends    friends{house, matches};
    Gifts      gifts{house, friends};
    Challenges challenges{house, matches};
    Rankings   rankings{house, challenges, gifts};
};

/// A week in which everybody has cleared challenges and won chips.
class FullWeek {
public:
    // Registering and filling need rooms to go through, hence the first Open. The second builds
    // them anew over the full tables, as after a restart.
    FullWeek() {
        Open();
        Do([&] {
            for (int pid = 1; pid <= Players; ++pid) accounts.Register();
        });
        Fill();
        Open();
        for (int pid = 1; pid <= SignedIn; ++pid) SignIn(pid);
    }

    double Turn() {
        return Milliseconds(Repeats, [&] {
            now += 10;
            rooms->rankings.Move();
        });
    }
    double Cleared() {
        // Fill has given everybody challenge 1, so the 50 repeats insert 2 to 51 and each is a new
        // one for player 1.
        int challenge = 1;
        return Milliseconds(Repeats, [&] {
            Do([&] {
                rooms->house.Query("INSERT INTO climbs VALUES (1, ?, 150, 0, 1)", {++challenge});
                rooms->rankings.OnClimb(*rooms->house.players.At(1));
            });
        });
    }
    /// The longest turn after a restart, at which somebody has waited at the door.
    double Start() {
        // Filling is not timed. Opening, the first sign-in and each of the 100 turns are timed one
        // by one, and the slowest counts.
        Fill();
        double longest = Milliseconds(1, [this] { Open(); });
        longest        = std::max(longest, Milliseconds(1, [this] { SignIn(1); }));
        return std::max(longest, LongestTurn(100));
    }
    /// The longest turn while a week ends and its prizes are given.
    double End() {
        Fill();
        Open();
        for (int pid = 1; pid <= SignedIn; ++pid) SignIn(pid);
        // Not timed itself: only the 5000 turns after it are, which move the clock on by 500.
        Do([this] { rooms->challenges.EndWeek(); });
        return LongestTurn(5000);
    }

private:
    void Open() {
        // The old rooms go first; otherwise two sets would share the accounts while the new one is
        // built.
        rooms.reset();
        rooms = std::make_unique<WeekRooms>(accounts, now);
    }
    void Do(const House::Change& change) { rooms->house.Do(change); }
    void SignIn(int pid) {
        Do([&] { rooms->rankings.OnSignIn(rooms->house.players.SignIn(pid, **accounts.ByPid(pid))); });
    }
    void Fill() {
        Do([this] {
            // Asked anew at each filling, since End may have moved the week on.
            const int week = rooms->challenges.Week();
            for (int pid = 1; pid <= Players; ++pid) {
                const auto stand = [&](RankingType type, int part, int group, int score) {
                    rooms->house.Query("INSERT OR REPLACE INTO standings VALUES (?, ?, ?, ?, ?, 1, 1, ?, ?, '')",
                                       {week, static_cast<int>(type), part, group, pid, score, pid});
                };
                // Player 45 comes into group 1 + 45 / 20 = 3 with 50 * 45 = 2250 points, and as a
                // single gets 100 + 45 = 145. Scores repeat after 900 and 150 players, so there
                // are many ties.
                stand(RankingType::League, 1, 1 + pid / 20, 50 * (pid % 900));
                stand(RankingType::Single, 1, 0, 100 + pid % 150);
                stand(RankingType::Single, 2, 0, 1);
                rooms->house.Query("INSERT OR REPLACE INTO climbs VALUES (?, 1, ?, ?, 1)", {pid, 100 + pid % 150, pid});
            }
        });
    }
    double LongestTurn(int turns) {
        double longest = 0;
        for (int i = 0; i < turns; ++i) {
            now += 0.1;
            // Once only, unlike the best of several: a turn changes the rooms, so the same one
            // cannot be measured again.
            longest = std::max(longest, Milliseconds(1, [this] {
                                   rooms->house.Move();
                                   rooms->gifts.Move();
                                   rooms->challenges.Move();
                                   rooms->rankings.Move();
                               }));
        }
        return longest;
    }

    double                     now = 0;
    // Members are destroyed from the bottom up: the rooms before the accounts and the clock they
    // refer to, the accounts before their database.
    Database                   database{engine::Files::DataFolder() + "/accounts.db"};
    Accounts                   accounts{database};
    std::unique_ptr<WeekRooms> rooms;
};

/// With the list there already: what the answer takes on its way is not the client's.
double OpenList() {
    constexpr int League = 1, Rows = 100;
    // A failure returns 1e9, so it shows in the output as an absurdly long time.
    if (!Window::Open(Window::Kind::Offscreen)) return 1e9;
    StartGame();
    if (!RunUntil([] { return FindObject("PanelTitle") != nullptr; }, 10)) return 1e9;
    LoadTitleTables();
    std::vector<CRankingUserData> rows;
    for (int place = 1; place <= Rows; ++place)
        rows.push_back({.UserPID = 100 + place, .Nick = "Somebody", .Ranking = place, .Score = 1000 - place, .Level = 5});
    RankManager& ranks = *RankManager::Instance();
    ranks.RequestRankingList(RankingType::League, 1, Rows);
    // Gives the answer by hand, with scores falling from 999 to 900 as the places rise.
    ranks.SetRankingList(RankingListResultType::Successed, RankingType::League, rows, 0);
    double best = 1e9;
    for (int i = 0; i < 5; ++i) {
        // Opening and two frames are timed; closing and the pause after it are not.
        best = std::min(best, Milliseconds(1, [] {
                            PopupUI::OpenTotalRanking(League);
                            RunFrames(2);
                        }));
        PopupUI::ClosTotalRanking();
        RunFor(1);
    }
    return best;
}

}  // namespace

int BenchRankings() {
    Files::UseScratchFolders();
    LoadTables();
    {
        FullWeek     week;
        const double turn = week.Turn(), cleared = week.Cleared();
        double       start = 1e9, end = 1e9;
        // Both are slowest turns, and the least of three leaves out what other processes have
        // added.
        for (int i = 0; i < 3; ++i) start = std::min(start, week.Start()), end = std::min(end, week.End());
        std::printf("{\"turn_ms\": %.3f, \"cleared_ms\": %.3f, \"start_ms\": %.1f, \"week_ms\": %.1f, ", turn, cleared, start,
                    end);
    }
    std::printf("\"open_ms\": %.1f}\n", OpenList());
    return 0;
}

}  // namespace bowling
