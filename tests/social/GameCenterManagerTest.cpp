/*
 * Checks that awards grow by the difference between a player's new total and the total already
 * counted, across runs and players. A fake games service writes each report into a string, which
 * the test empties whenever it reads it. The starting totals come from the account statistics, so
 * signIn has to run before the reports that count from them.
 */
#include "social/network/GameCenterManager.h"

#include "data/AccountStatisticsManager.h"
#include "engine/loop/Loop.h"
#include "engine/services/GamesService.h"
#include "engine/storage/Files.h"

#include <gtest/gtest.h>

namespace bowling {
namespace {

/// Writes down what awards it hears of: "1:5" are five steps on the first one, "1!" unlocks it.
class Book final : public GamesService {
public:
    bool IsSupported() const override { return true; }
    void Activate() override {}
    void LogIn(Action<bool> done) override { done(isIn = true); }
    bool IsLoggedIn() const override { return isIn; }
    void ReportScore(const std::string&, int64_t) override {}
    void AddSteps(const std::string& award, int steps) override { Write(award, ":" + std::to_string(steps)); }
    void ReportProgress(const std::string& award, double) override { Write(award, "!"); }
    void ShowLeaderboard(const std::string&) override {}
    void ShowAchievements() override {}
    // Keeps what follows the last dot of the award id. Without a dot rfind gives npos, and npos +
    // 1 is 0, so the whole id stays.
    void Write(const std::string& award, const std::string& what) { text += award.substr(award.rfind('.') + 1) + what + " "; }

    bool        isIn = false;
    std::string text;
};

TEST(GameCenter, AnAwardGrowsByWhatIsNewAlsoInTheNextRunAndForTheNextPlayer) {
    Files::UseScratchFolders();
    auto  owned = std::make_unique<Book>();
    // Taken before the move, because owned is empty afterwards. It may be used only as long as the
    // service keeps the book.
    Book& book  = *owned;
    UseService<GamesService>(std::move(owned));
    GameCenterManager& games  = *GameCenterManager::Instance();
    const auto         heard  = [&] { return std::exchange(book.text, ""); };
    const auto         signIn = [](int strikes, int spares) {
        AccountStatisticsManager::Instance()->SetPlayRecordData(strikes, 0, spares);
    };

    games.Init();
    EXPECT_FALSE(book.isIn) << "a new player is not asked";
    games.OpenLeaderboardUI();
    signIn(0, 3);
    games.ReportAchievement_Strike(2);
    EXPECT_EQ(heard(), "1! 1:2 2:2 3:2 4:2 5:2 6:2 7:2 8:2 ");
    // The argument is a total, not a gain: 4 spares after the 3 from signIn make one step.
    games.ReportAchievement_Spare(4);
    EXPECT_EQ(heard(), "9:1 10:1 11:1 12:1 13:1 14:1 ");
    for (const int combo : {1, 2, 12, 13}) games.ReportAchievement_StrikeCombo(combo);
    EXPECT_EQ(heard(), "15! 25! ");

    book.isIn = false;  // the next run: the title signs in before the server tells the totals
    games.SetReported(0, 0);
    games.Init();
    EXPECT_TRUE(book.isIn);
    signIn(40, 20);
    games.ReportAchievement_Strike(41);
    EXPECT_EQ(heard(), "1:1 2:1 3:1 4:1 5:1 6:1 7:1 8:1 ");
    signIn(5, 0);  // somebody else
    // Counts from this player's own 5, so 7 gives two steps, although 41 was reported just before.
    games.ReportAchievement_Strike(7);
    EXPECT_EQ(heard(), "1:2 2:2 3:2 4:2 5:2 6:2 7:2 8:2 ");

    book.isIn = false;  // he signs out, and is left alone
    games.OnGpgLogout();
    games.Init();
    EXPECT_FALSE(book.isIn);
    UseService<GamesService>(GamesService::MakeStandIn());
    ResetEngine();
}

}  // namespace
}  // namespace bowling
