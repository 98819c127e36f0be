#include "server/rooms/Thanks.h"

#include "HouseTest.h"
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
    ASSERT_TRUE(accounts.SignIn(uid, Accounts::Network::Social, "1007", "secret") &&
                accounts.Link(uid, Accounts::Network::Social, "1007"));
    for (int i = 0; i < 2; ++i) Ask(1).NotifyFacebookLogin(ServerHost, context, "1007", "Ann");
    EXPECT_EQ(alice.Get(Value::Chips), 15'000);
    EXPECT_THAT(clients[1]->Heard(),
                testing::ElementsAre(
                    "NotifyChangeChip(i64RemainChip=15000,)",
                    "NotifyPayReward(bResult=True,nErrorCode=1,btRewardType=1,btRewardCostType=1,nItemID=0,nCount=5000,)"));
}

TEST_F(ThanksTest, FreeChipsComeEveryFewHoursOrForCash) {
    const Player& player  = SignIn(1);
    const auto    collect = [&](bool isEarly) {
        Ask(1).CollectChipReq(ServerHost, context, isEarly);
        return std::pair(player.Get(Value::Chips), player.Get(Value::Cash));
    };
    EXPECT_EQ(collect(false), std::pair(11'000L, 20L));
    EXPECT_EQ(collect(false), std::pair(11'000L, 20L)) << "too early";
    EXPECT_EQ(collect(true), std::pair(12'000L, 18L));
}

TEST_F(ThanksTest, VideosPayNoFasterThanTheyPlay) {
    constexpr int Gems = 14, Connected = 1;
    const Player& player = SignIn(1);
    const auto    watch  = [&](int type) {
        Ask(1).NotifyADReward(ServerHost, context, type);
        return player.Get(Value::Diamonds);
    };
    EXPECT_EQ(watch(Gems), 1);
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
    for (int i = 0; i < 4; ++i) Ask(1).PeriodicRewardReq(ServerHost, context, Friends);
    EXPECT_EQ(player.Get(Value::Chips), 11'500);
    EXPECT_THAT(clients[1]->Heard().back(), testing::HasSubstr("bResult=False,nErrorCode=2002"));
    EXPECT_EQ(SequenceOf(player, CommonDefine::PeriodicRewardType::FacebookFeed).steps, 3);

    house.Do([&] { house.players.At(1)->Set(Value::PeriodicTime, Friends, UnixNow()); });  // midnight
    Ask(1).PeriodicRewardReq(ServerHost, context, Friends);
    EXPECT_EQ(player.Get(Value::Chips), 12'000);
}

}  // namespace
}  // namespace bowling
