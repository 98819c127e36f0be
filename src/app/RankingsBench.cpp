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

/// A week in which everybody has cleared challenges and won chips.
class FullWeek {
public:
    FullWeek() {
        house.clock    = [this] { return now; };
        house.OnChange = [this](Player& player) { rankings.OnChange(player); };
        house.Do([&] {
            for (int pid = 1; pid <= Players; ++pid) {
                accounts.Register();
                house.Query("INSERT INTO climbs VALUES (?, 1, ?, ?, 1)", {pid, 100 + pid % 150, pid});
                house.Query("INSERT INTO entrants VALUES (?, ?, 1, ?, 1, 1, ?, ?, '')",
                            {static_cast<int>(RankingType::League), pid, 1 + pid / 20, 50 * (pid % 900), pid});
            }
        });
        rankings.Forget();
        for (int pid = 1; pid <= SignedIn; ++pid)
            house.Do([&] { rankings.OnSignIn(house.players.SignIn(pid, **accounts.ByPid(pid))); });
    }
    double Turn() {
        return Milliseconds(Repeats, [&] {
            now += 10;
            rankings.Move();
        });
    }
    double Cleared() {
        int challenge = 1;
        return Milliseconds(Repeats, [&] {
            house.Do([&] {
                house.Query("INSERT INTO climbs VALUES (1, ?, 150, 0, 1)", {++challenge});
                rankings.OnClimb(*house.players.At(1));
            });
        });
    }

private:
    double     now = 0;
    Database   database{engine::Files::DataFolder() + "/accounts.db"};
    Accounts   accounts{database};
    House      house{accounts};
    Matches    matches{house, nullptr};
    Friends    friends{house, matches};
    Gifts      gifts{house, friends};
    Challenges challenges{house, matches};
    Rankings   rankings{house, challenges, gifts};
};

/// With the list there already: what the answer takes on its way is not the client's.
double OpenList() {
    constexpr int League = 1, Rows = 100;
    if (!Window::Open(Window::Kind::Offscreen)) return 1e9;
    StartGame();
    if (!RunUntil([] { return FindObject("PanelTitle") != nullptr; }, 10)) return 1e9;
    LoadTitleTables();
    std::vector<CRankingUserData> rows;
    for (int place = 1; place <= Rows; ++place)
        rows.push_back({.UserPID = 100 + place, .Nick = "Somebody", .Ranking = place, .Score = 1000 - place, .Level = 5});
    RankManager& ranks = *RankManager::Instance();
    ranks.RequestRankingList(RankingType::League, 1, Rows);
    ranks.SetRankingList(RankingListResultType::Successed, RankingType::League, rows, 0);
    double best = 1e9;
    for (int i = 0; i < 5; ++i) {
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
    double turn = 0, cleared = 0;
    {
        FullWeek week;
        turn    = week.Turn();
        cleared = week.Cleared();
    }
    std::printf("{\"turn_ms\": %.3f, \"cleared_ms\": %.3f, \"open_ms\": %.1f}\n", turn, cleared, OpenList());
    return 0;
}

}  // namespace bowling
