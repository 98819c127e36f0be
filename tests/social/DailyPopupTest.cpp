/*
 * Walks one player's account through the conditions that decide whether the daily popup opens. A
 * small helper tries a place and reports whether a panel came up; between tries the test changes
 * the login, the friend list, the counters or the clock. The order matters, because the singletons
 * and the wall clock carry their state from one try to the next.
 */
#include "data/AccountManager.h"
#include "data/AccountStatisticsManager.h"
#include "engine/services/SocialNetwork.h"
#include "engine/time/WallClock.h"
#include "social/friends/DailyPopupUI.h"
#include "social/network/FacebookManager.h"
#include "ui/Patience.h"
#include "ui/Stage.h"

namespace bowling {
namespace {

using CommonDefine::DailyLocation;

TEST_F(ScreenTest, FriendsAreInvitedOnceADayByWhoHasPlayed) {
    AccountManager& account = *AccountManager::Instance();
    const auto      offered = [](DailyLocation place) {
        Patience::Follow(CommonDefine::Phase::Title);  // he bears it
        DailyPopupUI::Open(place);
        // The level is read before any time runs, so Open has to put its panel up within the call.
        const bool isOpen = UIPopupPanelManager::CurrentLevel() > 0;
        UIPopupPanelManager::CloseAll();
        RunFor(0.5f);
        return isOpen;
    };
    AccountStatisticsManager::Instance()->TotalPlayCount = 5;
    WallClock::Set(DateTime(2026, 12, 23, 12));
    DailyPopupUI::Instance()->Init();
    account.FacebookID    = "1";
    account.ConnectCount  = 4;
    account.GamePlayCount = 3;
    EXPECT_FALSE(offered(DailyLocation::MainMenu)) << "not without the network";

    Service<SocialNetwork>().LogIn({}, {});
    ASSERT_TRUE(RunUntil([] { return Service<SocialNetwork>().IsLoggedIn(); }, 10));
    EXPECT_FALSE(offered(DailyLocation::MainMenu)) << "there is nobody to invite";
    FacebookManager::Instance()->Init({});
    ASSERT_TRUE(RunUntil([] { return FacebookManager::Instance()->IsFriendListLoaded(); }, 10));
    account.GamePlayCount = 2;
    EXPECT_FALSE(offered(DailyLocation::MainMenu)) << "he has hardly played";
    account.GamePlayCount  = 3;
    account.DailyInviteCnt = 20;
    EXPECT_FALSE(offered(DailyLocation::MainMenu)) << "he has invited enough";
    account.DailyInviteCnt = 19;
    // The four refusals above have not used up today's offer for this place; this opening does,
    // which is why the repeat on the next line is refused.
    EXPECT_TRUE(offered(DailyLocation::MainMenu));
    EXPECT_FALSE(offered(DailyLocation::MainMenu));
    EXPECT_TRUE(offered(DailyLocation::Challenge1)) << "another place";
    // A second Init on the same day must not forget that MainMenu had its turn.
    DailyPopupUI::Instance()->Init();
    EXPECT_FALSE(offered(DailyLocation::MainMenu)) << "after a restart";
    WallClock::Set(DateTime(2026, 12, 24, 12));
    EXPECT_TRUE(offered(DailyLocation::MainMenu)) << "the next day";

    Service<SocialNetwork>().LogOut();
    account.FacebookID = "";
    WallClock::FollowMachine();
}

}  // namespace
}  // namespace bowling
