/*
 * Checks what a signed-in account keeps, and what changes it: new values, sign-ins, another
 * player, midnight and lost preferences. The managers live on between tests, so the fixture turns
 * to scratch folders, resets the engine, sets the clock to noon and signs in before each one.
 * RunFor lets game time pass, while WallClock::Set jumps to another date. Statistics adds whole
 * games on top of the same fixture.
 */
#include "core/CheckAge.h"
#include "core/CommonDefine.h"
#include "core/Drav_Xts.h"
#include "core/GameManager.h"
#include "core/TimeHelper.h"
#include "core/define/Preferences.h"
#include "core/define/Rewards.h"
#include "core/define/Shop.h"
#include "data/AccountManager.h"
#include "data/AccountRewardManager.h"
#include "data/AccountStatisticsManager.h"
#include "data/ChangedAccountManager.h"
#include "data/SubscribeManager.h"
#include "data/awards/AchievementManager.h"
#include "data/equipment/EquipmentManager.h"
#include "data/rankings/RankManager.h"
#include "data/shop/ShopInfoManager.h"
#include "engine/loop/Loop.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "engine/templates/Template.h"
#include "engine/time/WallClock.h"
#include "protocol/AccountRecords.h"
#include "services/ABTestManager.h"
#include "shop/frame/ShopManager.h"
#include "social/friends/FriendManager.h"

#include <gtest/gtest.h>

namespace bowling {
namespace {

using CommonDefine::GameMode;
using CommonDefine::InGameItem;

/// One account lives as long as the program, so each test signs in anew.
class Account : public testing::Test {
protected:
    Account() {
        // The scratch folders come first, so that nothing the sign-in stores lands in the real
        // ones.
        Files::UseScratchFolders();
        ResetEngine();
        WallClock::Set(DateTime(2026, 12, 23, 12));
        // One test below switches to TrickShot, and the mode would otherwise carry over into the
        // next.
        GameManager::Instance()->ChangeGameMode(GameMode::OneOnOne);
        SignIn(true);
    }
    ~Account() { WallClock::FollowMachine(); }
    void SignIn(bool isNew) { account.Login(isNew, 5, 1, false, false, WallClock::Now(), false, ""); }

    AccountManager& account = *AccountManager::Instance();
};

struct Listener {
    void Hear() { ++heard; }
    int  heard = 0;
};

TEST_F(Account, ScreensHearOfNewValuesAlone) {
    Listener screen;
    AccountManager::Changed += Bind<&Listener::Hear>(&screen);
    // The second assignment changes nothing and must stay silent. Cash, Level, the two item calls
    // and the reward then make the five notices.
    account.Cash = 7, account.Cash = 7;
    account.Level = account.Level + 1;
    account.SetInGameItemCount(InGameItem::SizeUp, 2);
    account.AddInGameItemCount(InGameItem::SizeUp, 3);
    AccountRewardManager::Instance()->Reward(CommonDefine::RewardType::Advertisement);
    // The event outlives the local listener, so it has to be taken off before the test ends.
    AccountManager::Changed -= Bind<&Listener::Hear>(&screen);
    EXPECT_EQ(screen.heard, 5);
    EXPECT_EQ(account.GetInGameItemCount(InGameItem::SizeUp), 5);
    account.SetInGameItemCount(InGameItem::Rewind, 0);
    EXPECT_EQ(account.GetInGameItemCount(InGameItem::Rewind), 1) << "is always there";
}

TEST_F(Account, DeadlinesRunOnWhileTheGameStandsStill) {
    EXPECT_TRUE(account.IsInCollectTime());
    account.SetRemainCollectTime(2);
    TimeHelper::Pause();
    RunFor(1.5f);
    EXPECT_NEAR(account.RemainCollectTime(), 0.5f, 0.01f);
    // The time left stops at 0 and does not fall to -0.5.
    RunFor(1);
    EXPECT_EQ(account.RemainCollectTime(), 0);
}

TEST_F(Account, AnInstallCountsAsNewUntilItLeavesItsFirstAccount) {
    EXPECT_TRUE(account.IsNewInstaller);
    EXPECT_EQ(account.ConnectCount, 1);
    SignIn(false);
    EXPECT_TRUE(account.IsNewInstaller);
    EXPECT_EQ(account.ConnectCount, 2);
    account.PlayGame();
    account.SetOldInstaller();
    account.PlayGame();
    EXPECT_EQ(account.GamePlayCount, 2);
    SignIn(false);
    EXPECT_FALSE(account.IsNewInstaller);
    // The two counts differ: GamePlayCount took both games and starts again at 0 with this
    // sign-in, while AllGamePlayCount took just one of them.
    EXPECT_EQ(account.AllGamePlayCount, 1);
    EXPECT_EQ(account.GamePlayCount, 0);

    Preferences::EraseAll();
    SignIn(false);
    EXPECT_FALSE(account.IsNewInstaller) << "an old account on a fresh device";
    // The count of sign-ins was erased with the preferences, so this one is the first again.
    EXPECT_EQ(account.ConnectCount, 1);
}

TEST_F(Account, PlayersWhoNeverBoughtDidSoTenDaysAgo) {
    // A date that cannot be read counts as no purchase at all, which gives now less ten days: noon
    // on the 13th.
    Preferences::Set(CommonDefine::playerpref_lastPurchaseDate, "yesterday");
    const int64_t date = account.GetPurchaseDate();
    EXPECT_EQ(*DateTime::FromBinary(date), DateTime(2026, 12, 13, 12));
    RunFor(5);
    // The made-up date is kept once it has been given out. Were it worked out anew, it would have
    // moved on by five seconds.
    EXPECT_EQ(account.GetPurchaseDate(), date);
    account.UpdatePurchaseDate();
    EXPECT_GT(DateTime::FromBinary(account.GetPurchaseDate())->Ticks(), DateTime(2026, 12, 23, 12).Ticks());
}

TEST_F(Account, AGameShowsWhatItChanged) {
    ChangedAccountManager& game = *ChangedAccountManager::Instance();
    account.Level = 4, account.Exp = 900, account.Chip = 500;
    // Each update takes a new snapshot, and the Change methods compare the last two. The first
    // call therefore only sets the starting point.
    game.UpdateAccountManager();
    account.Level = 5, account.Exp = 50, account.Chip = 200;
    game.UpdateAccountManager();
    EXPECT_EQ(game.ChangeLevel(), 1);
    // Going from 900 to 50 would look like a loss of 850. What the finished level took is added
    // back, which makes -849.
    EXPECT_EQ(game.ChangeExp(), 50 - 900 + 1) << "no level table: each level takes 1";
    EXPECT_EQ(game.ChangeChip(), -300);
}

TEST_F(Account, TheNextOneInheritsNothing) {
    LoadTheme();  // signing out closes screens
    // Every manager gets something to forget, because each keeps its own state and has to let go
    // of it by itself.
    ShopManager::Instance()->SetPurchaseCount(7, 2);
    FriendManager::Instance()->InvitedFriend(12);
    SubscribeManager::Instance()->End();
    RankManager::Instance()->SetMyInfo({.Type = RankingType::League, .Score = 500}, 0);
    account.SetTutorialCount(2, 1, true);
    EquipmentManager::Instance()->AddBall(1003);
    AchievementManager::Instance()->LoadCompleteAchievementList(std::array{1});
    // Signing out empties equipment and achievements at once. Invitations stay until another UID
    // arrives, since the same player may come back.
    account.Logout();
    EXPECT_FALSE(EquipmentManager::Instance()->IsMyBall(1003));
    EXPECT_EQ(AchievementManager::Instance()->ClearCount(), 0);
    EXPECT_TRUE(FriendManager::Instance()->IsInvited(12)) << "it may have been a cut of the line";

    // Set after the logout, so that it is the change of UID that has to clear it.
    Preferences::Set(CommonDefine::playerpref_CheckAdultUser, 1);
    account.SetUID("another");
    EXPECT_FALSE(CheckAge::IsAdultUser());
    EXPECT_EQ(ShopManager::Instance()->GetPurchaseCount(7), 0);
    EXPECT_FALSE(FriendManager::Instance()->IsInvited(12));
    EXPECT_FALSE(SubscribeManager::Instance()->HasEnded);
    EXPECT_FALSE(RankManager::Instance()->MyInfo(RankingType::League, 0));
    EXPECT_FALSE(account.ClearBeginnerTutorial) << "he has his first match before him";
}

TEST_F(Account, LostPreferencesDoNotLoseIt) {
    account.SetUID("mine");
    Preferences::EraseAll();
    const struct Device : AccountSwitch {
        // Loads into a fresh object, so the UID cannot come from the account in memory. With the
        // preferences erased it must have been stored elsewhere too.
        Device() { Load(); }
    } device;
    EXPECT_EQ(device.UID, "mine");
    SignIn(false);
    EXPECT_FALSE(account.IsNewInstaller) << "he needs no first steps";
    EXPECT_EQ(account.ConnectCount, 2) << "and has seen the game";
}

class Statistics : public Account {
protected:
    // Statistics outlive a test just as the account does. The exact totals below need them to
    // start from nothing.
    Statistics() { all.ChangeAccount(); }
    // One finished game for 100 chips. PlayGame opens it and EndGame closes it, so calling the
    // first alone leaves a game open.
    void Play(bool isWin) {
        all.PlayGame(false, "", "Ann");
        all.EndGame(false, isWin, false, false, 100, false, "", "Ann");
    }
    AccountStatisticsManager& all = *AccountStatisticsManager::Instance();
};

TEST_F(Statistics, TheLastFiveGamesOutliveTheGame) {
    // Four wins at the end give a streak of 4 and 400 chips, and the two losses take nothing off
    // the winnings.
    for (const bool isWin : {false, false, true, true, true, true}) Play(isWin);
    EXPECT_EQ(all.MaxWinStreak, 4);
    EXPECT_EQ(all.TotalWinningChip, 400);
    // Never ended, so the next Login has to enter it as lost. Of seven games the last five remain:
    // the four wins and this one.
    all.PlayGame(true, "7", "Bob");
    all.Login();  // as after a crash
    ASSERT_EQ(all.LatestGameInfos().size(), 5u);
    EXPECT_EQ(all.LatestGameInfos().front().isWin, 1);
    EXPECT_EQ(all.LatestGameInfos().back().name, "Bob");
    EXPECT_EQ(all.LatestGameInfos().back().isWin, -1) << "a game that was left is lost";

    // Stored text that cannot be parsed counts as no games, both for the list and for the game
    // left open.
    Preferences::Set("latest5game", "no list");
    Preferences::Set("currentgame", "{");
    all.Login();
    EXPECT_TRUE(all.LatestGameInfos().empty());
}

TEST_F(Statistics, ADayEndsAtMidnight) {
    account.Chip = 100;
    account.SetChip(0);
    // Setting 0 again counts as a second all-in, though the chips do not change.
    account.SetChip(0);
    account.SetChip(30);
    all.Login();
    // The day began with 100 chips and stands at 30, which makes -70. The Login before it must not
    // start the day afresh.
    EXPECT_EQ(all.TodayChip(), -70);
    EXPECT_EQ(all.AllinCount(), 2);
    WallClock::Set(DateTime(2026, 12, 24, 0, 1));
    // The first change after midnight opens a new day from the 30 chips held before: 35 less 30 is
    // 5.
    account.SetChip(35);
    EXPECT_EQ(all.TodayChip(), 5);
    EXPECT_EQ(all.AllinCount(), 0);
}

TEST_F(Statistics, EveryModeHasItsOwnRecord) {
    // The record numbered 5 feeds the TrickShot counts. One more win makes 5 games with 2 wins, or
    // 40 percent.
    all.SetGameRecordForProfile({{.btGameMode = 5, .i32TotalPlayCnt = 4, .i32TotalWinCnt = 1},
                                 {.btGameMode = 2, .i32TotalPlayCnt = 9, .i32TotalWinCnt = 9}});
    GameManager::Instance()->ChangeGameMode(GameMode::TrickShot);
    Play(true);
    EXPECT_EQ(all.TrickShotPlayCnt, 5);
    EXPECT_FLOAT_EQ(all.TrickShotWinPercent(), 40);
    // No games give 0 percent instead of a division by zero, and the nine wins of the other record
    // do not show up here.
    EXPECT_EQ(all.QuickFireWinPercent(), 0);
}

TEST_F(Account, RewardsEndAfterTheirNumber) {
    std::string table =
        "<Rewards><Node><RewardType>19</RewardType><RewardCnt>1</RewardCnt></Node>"
        "<Node><RewardType>7</RewardType><RewardCostType>0</RewardCostType></Node>"
        "<Node><RewardType>8</RewardType><RewardCostType>1</RewardCostType><RewardCost>50</RewardCost></Node></Rewards>";
    Files::WriteAtomic(Files::CacheFolder() + "/New_RefReward.xts", Drav_Xts::Decrypt(table));
    AccountRewardManager& rewards = *AccountRewardManager::Instance();
    rewards.Load();
    using Type = CommonDefine::RewardType;
    // Cost type 1 is Chip, so the search passes over the row with cost type 0 and finds the 50 of
    // the last row.
    EXPECT_EQ(rewards.GetInviteFriendRewardCost(CommonDefine::RewardCostType::Chip, 12), 50) << "the next one pays cash";
    AccountRewardManager::RewardRow next;
    EXPECT_TRUE(rewards.GetNextInviteFriendReward(19, next));
    EXPECT_EQ(next->rewardType, Type::InviteFriends_20);
    // Beyond the last step there is no next reward, and the call says so by returning false.
    EXPECT_FALSE(rewards.GetNextInviteFriendReward(40, next));
    EXPECT_FALSE(rewards.IsRewardPossible(Type::Rate)) << "is not in the table";
    // What is set for this number must not be kept, so its count still reads 0.
    rewards.SetPeriodicRewardCount(static_cast<CommonDefine::PeriodicRewardType>(9), 1);
    EXPECT_EQ(rewards.GetPeriodicRewardCount(static_cast<CommonDefine::PeriodicRewardType>(9)), 0);
}

TEST_F(Account, FilmsAreCountedAnewAfterMidnight) {
    using enum CommonDefine::PeriodicRewardType;
    AccountRewardManager& rewards = *AccountRewardManager::Instance();
    rewards.SetPeriodicRewardCount(VideoAD_Offer1, 2);
    rewards.SetPeriodicRewardCount(VideoAD_Offer2, 2);
    // The day ends one second from now, and running for two puts the next call into the new day.
    rewards.SetDayEnd(1);
    RunFor(2);
    rewards.SetPeriodicRewardCount(VideoAD_Offer1, 1);
    EXPECT_EQ(rewards.GetPeriodicRewardCount(VideoAD_Offer1), 1) << "today's first counts";
    EXPECT_EQ(rewards.GetPeriodicRewardCount(VideoAD_Offer2), 0) << "yesterday's do not come back";
    // One second of the new day is gone, so 86,400 less 1 remains.
    EXPECT_NEAR(account.RemainContinueRewardTime(), 86'399, 1) << "until the next midnight";
}

}  // namespace
}  // namespace bowling
