/*
 * Checks what players are given without buying it: the reward for a linked social account, free
 * chips, diamonds for films and chips for posts. Each test signs players in, sends the client's
 * messages through Ask and then reads balances from the Player or lines from the client's Heard.
 * Waiting is played with two clocks, the plain number now and the calendar in WallClock, so no
 * test has to sleep. The last test sends random messages and holds the payments it hears against
 * the reward tables.
 */
#include "server/rooms/Thanks.h"

#include "HouseTest.h"

#include "data/AccountRewardManager.h"
#include "engine/math/Random.h"
#include "engine/time/WallClock.h"
#include "net/web/WebCommon.h"
#include "server/rooms/Records.h"

namespace bowling {
namespace {

class ThanksTest : public HouseTest {
protected:
    Thanks thanks{house, accounts};
};

TEST_F(ThanksTest, WhoConnectsIsPaidOnceAndOnlyForHimself) {
    const Player&     alice = SignIn(1);
    const std::string uid   = alice.GetAccount().uid;
    Ask(1).NotifyFacebookLogin(ServerHost, context, "1007", "Ann");
    EXPECT_EQ(alice.Get(Value::Chips), 10'000) << "nobody knows that she is";
    // The payment hangs on this link and not on the id that the client sends: after it, two
    // messages bring 10,000 + 5,000 = 15,000, the second one adding nothing.
    ASSERT_TRUE(accounts.SignIn(uid, Accounts::Network::Social, "1007", "secret") &&
                accounts.Link(uid, Accounts::Network::Social, "1007"));
    for (int i = 0; i < 2; ++i) Ask(1).NotifyFacebookLogin(ServerHost, context, "1007", "Ann");
    EXPECT_EQ(alice.Get(Value::Chips), 15'000);
    EXPECT_THAT(clients[1]->Heard(),
                testing::ElementsAre(
                    "NotifyChangeChip(i64RemainChip=15000,)",
                    "NotifyPayReward(bResult=True,nErrorCode=1,btRewardType=1,btRewardCostType=1,nItemID=0,nCount=5000,)"));

    SignIn(2);
    ASSERT_TRUE(accounts.Link((**accounts.ByPid(2)).uid, Accounts::Network::Social, "1008"));
    // The first SignIn makes sure that ByPid finds an account to link. OnSignIn then pays the
    // 5,000 by itself, so the client's late message must find nothing left to pay.
    Player& bob = SignIn(2);  // his game has died before it could tell
    house.Do([&] { thanks.OnSignIn(bob); });
    EXPECT_EQ(bob.Get(Value::Chips), 15'000);
    Ask(2).NotifyFacebookLogin(ServerHost, context, "1008", "Ben");
    EXPECT_EQ(bob.Get(Value::Chips), 15'000);
}

TEST_F(ThanksTest, FreeChipsComeEveryFewHoursOrForCash) {
    const Player& player  = SignIn(1);
    const auto    collect = [&](bool isEarly) {
        Ask(1).CollectChipReq(ServerHost, context, isEarly);
        return std::pair(player.Get(Value::Chips), player.Get(Value::Cash));
    };
    // 10,000 + 1,000 for free, then nothing, then another 1,000 for 2 cash, which leaves 18.
    EXPECT_EQ(collect(false), std::pair(11'000L, 20L));
    EXPECT_EQ(collect(false), std::pair(11'000L, 20L)) << "too early";
    EXPECT_EQ(collect(true), std::pair(12'000L, 18L));

    const DateTime today(2026, 5, 4);
    // A collection made a year ahead must not block the one on the day after the clock is put
    // back. Move runs in between, while the corrected date holds.
    engine::WallClock::Set(today + TimeSpan(365, 0, 0, 0));
    EXPECT_EQ(collect(false), std::pair(13'000L, 18L));
    engine::WallClock::Set(today);  // so that clock was wrong
    house.Move();
    engine::WallClock::Set(today + TimeSpan(1, 0, 0, 0));
    EXPECT_EQ(collect(false), std::pair(14'000L, 18L)) << "nobody waits for a year";
    // WallClock is shared by the whole process, so a date left set would reach the tests that run
    // later.
    engine::WallClock::FollowMachine();
}

TEST_F(ThanksTest, VideosPayNoFasterThanTheyPlay) {
    constexpr int Gems = 14, Connected = 1;
    const Player& player = SignIn(1);
    const auto    watch  = [&](int type) {
        Ask(1).NotifyADReward(ServerHost, context, type);
        return player.Get(Value::Diamonds);
    };
    EXPECT_EQ(watch(Gems), 1);
    // Signing out must not wipe out the wait between two films; only the ten seconds added to now
    // below make the next one pay.
    house.Do([&] { thanks.OnSignOut(*house.players.At(1)); });
    EXPECT_EQ(watch(Gems), 1) << "nor by going and coming";
    now += 10;
    EXPECT_EQ(watch(Gems), 2);
    now += 10;
    watch(Connected);
    EXPECT_EQ(player.Get(Value::Chips), 10'000) << "that is no video";
}

TEST_F(ThanksTest, PostsPayThreeTimesADay) {
    constexpr uint8_t Friends = 1;
    const Player&     player  = SignIn(1);
    // Three of the four pay 500 each, 10,000 + 1,500 = 11,500, and the refused one does not move
    // the sequence past step 3.
    for (int i = 0; i < 4; ++i) Ask(1).PeriodicRewardReq(ServerHost, context, Friends);
    EXPECT_EQ(player.Get(Value::Chips), 11'500);
    EXPECT_THAT(clients[1]->Heard().back(), testing::HasSubstr("bResult=False,nErrorCode=2002"));
    EXPECT_EQ(SequenceOf(player, CommonDefine::PeriodicRewardType::FacebookFeed).steps, 3);

    // Ends the day for this one sequence without touching the clock, so the next post pays 500
    // again.
    house.Do([&] { house.players.At(1)->Set(Value::PeriodicTime, Friends, UnixNow()); });  // midnight
    Ask(1).PeriodicRewardReq(ServerHost, context, Friends);
    EXPECT_EQ(player.Get(Value::Chips), 12'000);
}

TEST_F(ThanksTest, WhateverIsAskedForADayPaysNoMoreThanTheTables) {
    const Player& player = SignIn(1);
    // A fixed seed makes a failing run repeatable. Range leaves out its upper end, so types are 0
    // to 7 and one step in eleven falls to the default, which lets about 1,360 seconds pass in
    // all.
    Random::Seed(7);
    std::map<int, int> paid;  // how often, by reason
    int                collected = 0;
    for (int i = 0; i < 3000; ++i) {
        OrventoC2GS::Proxy& ask  = Ask(1);
        const auto          type = static_cast<uint8_t>(Random::Range(0, 8));
        switch (Random::Range(0, 11)) {
            case 0: ask.NotifyADReward(ServerHost, context, Random::Range(0, 25)); break;
            case 1: ask.PeriodicRewardReq(ServerHost, context, type); break;
            case 2: ask.CollectChipReq(ServerHost, context, type % 2); break;
            case 3: ask.NotifyFacebookLikeIt(ServerHost, context); break;
            case 4: ask.NotifyFacebookFeedMsg(ServerHost, context); break;
            case 5: ask.NotifyTwitterLogin(ServerHost, context); break;
            case 6: ask.NotifyTwitterFeedMsg(ServerHost, context, type); break;
            case 7: ask.RewardFyberReq(ServerHost, context, "1", RewardType::Chip, 1'000'000, 0); break;
            case 8: ask.NotifyStoreRate(ServerHost, context); break;
            case 9: ask.NotifyFirstPurchase(ServerHost, context); break;
            default: now += 5;
        }
        for (const std::string& line : clients[1]->Heard()) {
            int reason = 0;
            // sscanf gives 1 only if the text up to the number matches, so refused payments are
            // not counted.
            if (std::sscanf(line.c_str(), "NotifyPayReward(bResult=True,nErrorCode=1,btRewardType=%d", &reason) == 1)
                ++paid[reason];
            collected += line.starts_with("CollectChipAck(bResult=True");
        }
    }
    for (const auto& [reason, times] : paid) {
        const auto row = AccountRewardManager::Instance()->GetRewardInfo(CommonDefine::RewardType(reason));
        EXPECT_TRUE(row && times <= row->rewardMaxCount) << "reason " << reason << " was paid " << times << " times";
    }
    using CommonDefine::PeriodicRewardType;
    // Asks the table for a reward at the step that was reached: a row there would mean that the
    // sequence had stopped early.
    for (int type = 0; type < 8; ++type)
        EXPECT_FALSE(AccountRewardManager::Instance()->GetPeriodicReward(PeriodicRewardType(type),
                                                                         SequenceOf(player, PeriodicRewardType(type)).steps))
            << "each sequence is through, and no further";
    // The 20 cash at 2 each buy ten early collections and one is free, which makes 11; the twelfth
    // is room for cash that films bring.
    EXPECT_LE(collected, 12) << "once for nothing, and for all his cash, with that of the films";
    EXPECT_GE(player.Get(Value::Cash), 0);
}

}  // namespace
}  // namespace bowling
