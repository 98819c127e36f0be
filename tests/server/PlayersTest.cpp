#include "HouseTest.h"

#include "engine/time/WallClock.h"
#include "server/rooms/Records.h"
#include "server/rooms/Room.h"

namespace bowling {
namespace {

using testing::ElementsAre;

/// Sells a ball for all that one has, and fails when it is asked to.
class TestShop final : public Room {
public:
    explicit TestShop(House& house) : Room(house) { Serve(stub.BuyInGameEquipBallReq, this, &TestShop::OnBuy); }

private:
    void OnBuy(Player& player, int32_t ball, uint8_t mustFail) {
        // The chips go before the failure, so that there is already a change and a notice to take
        // back when it throws.
        player.Spend(Value::Chips, player.Get(Value::Chips));
        if (mustFail) throw std::runtime_error("the roof comes down");
        // Told quietly, so the buyer hears only the notice about his chips and the answer.
        player.Set(Value::Ball, ball, 1, Player::Told::Quietly);
        player.Tell(&GS2C::BuyInGameEquipBallAck, true, 1, ball);
    }
};

class PlayersTest : public HouseTest {
protected:
    TestShop shop{house};
};

TEST_F(PlayersTest, ARequestHappensAsAWholeOrNotAtAll) {
    Player& alice = SignIn(1);
    SignIn(2);
    // Has a client but has never signed in, so his request must end his session without reaching
    // the shop.
    clients[3] = std::make_unique<TestClient>(house, 3);  // a stranger
    Ask(3).BuyInGameEquipBallReq(ServerHost, context, 1003, 0);
    EXPECT_THAT(ended, ElementsAre(3));

    // The shop throws after spending. The session ends, the notice about the chips is never heard,
    // and both memory and database still hold 10000.
    Ask(1).BuyInGameEquipBallReq(ServerHost, context, 1003, true);
    EXPECT_THAT(ended, ElementsAre(3, 1));
    EXPECT_THAT(clients[1]->Heard(), ElementsAre());
    EXPECT_EQ(alice.Get(Value::Chips), 10000);
    EXPECT_EQ((*accounts.ByPid(1))->chips, 10000);

    Ask(2).BuyInGameEquipBallReq(ServerHost, context, 1003, false);
    EXPECT_THAT(clients[2]->Heard(), ElementsAre("NotifyChangeChip(i64RemainChip=0,)",
                                                 "BuyInGameEquipBallAck(bResult=True,ErrorCode=1,i32BallID=1003,)"));
    EXPECT_EQ((*accounts.ByPid(2))->chips, 0);
}

TEST_F(PlayersTest, GamesWithFriendsStandInTheRecord) {
    Player& alice = SignIn(1);
    house.Do([&] {
        // The two modes are counted apart, and the first record must give their sum, 3 + 2 = 5.
        alice.Set(Value::Played, static_cast<int>(eGameMode::NormalBattle), 3);
        alice.Set(Value::Played, static_cast<int>(eGameMode::FriendBattle), 2);
    });
    EXPECT_EQ(GameRecordsOf(alice).front().i32TotalPlayCnt, 5);
}

TEST_F(PlayersTest, WhoWithdrawsLeavesNothingAndMayComeBackAsSomebodyElse) {
    constexpr auto Social = Accounts::Network::Social;
    const auto     left = [this](const char* table) { return database.Query("SELECT * FROM " + std::string(table), {})->size(); };
    // Its row for pid 1 has to go with the account as well, though the table was made only here.
    house.Query("CREATE TABLE diary (pid INTEGER, entry TEXT)");  // of some other room
    house.Query("INSERT INTO diary VALUES (1, 'strike!')");
    SignIn(1);
    const std::string uid = (*accounts.ByPid(1))->uid;
    ASSERT_TRUE(accounts.SignIn(uid, Social, "1007", "secret") && accounts.Link(uid, Social, "1007"));
    Player& alice = SignIn(1);
    clients[1]->Heard();

    ASSERT_TRUE(house.Do([&] { house.players.Withdraw(alice); }));
    Ask(1).BuyInGameEquipBallReq(ServerHost, context, 1003, false);
    // The Player object must still be usable after the withdrawal, and paying it must not write
    // rows again; the tables are counted only after this.
    house.Do([&] { alice.Add(Value::Chips, 500); });  // a match that was still going on pays
    EXPECT_THAT(clients[1]->Heard(), ElementsAre());
    EXPECT_THAT(ended, ElementsAre()) << "his game would make a new account behind the farewell";
    for (const char* table : {"accounts", "holdings", "signedIn", "people", "diary"}) EXPECT_EQ(left(table), 0u) << table;
    // The network id 1007 is free again, so a newly registered account can take it with a
    // different secret.
    EXPECT_TRUE(accounts.SignIn(*accounts.Register(), Social, "1007", "the new account's secret"));
}

TEST_F(PlayersTest, HeartsGrowAlsoWhileOneIsAway) {
    const int period = static_cast<int>(ShardConfigInfo::Instance()->StaminaRecoveryTime()) * 60;
    WallClock::Set(DateTime(2026, 5, 1));
    // Keeps its own running time, so each call moves the clock on from where the last one left it,
    // and then lets the house act on it.
    auto later = [&, time = DateTime(2026, 5, 1)](int seconds) mutable {
        WallClock::Set(time = time + TimeSpan(0, 0, 0, seconds));
        house.Move();
    };
    Player& player = SignIn(1);
    // Spending 3 of 5 leaves 2. One full period makes it 3, a period spent signed out makes it 4,
    // and ten more stop at 5, the most that grows back.
    house.Do([&] { player.Spend(Value::Hearts, 3); });
    later(period - 5);
    EXPECT_EQ(player.Get(Value::Hearts), 2);
    EXPECT_EQ(player.SecondsToNextHeart(), 5);
    later(5);
    EXPECT_EQ(player.Get(Value::Hearts), 3);
    house.players.SignOut(1);
    later(period + 10);
    EXPECT_EQ(SignIn(1).Get(Value::Hearts), 4);
    later(10 * period);
    EXPECT_EQ(house.players.At(1)->Get(Value::Hearts), 5);
    WallClock::FollowMachine();
}

TEST_F(PlayersTest, RewardsLevelsAndSecretsOfOthers) {
    Player &alice = SignIn(1), &bob = SignIn(2);
    house.Do([&] {
        EXPECT_EQ(alice.Pay({RewardType::Ball, 1003, 1}).Type, RewardType::Ball);
        // The same reward a second time is paid in chips. The balance of 10000 plus just this
        // value also shows that the first one brought no chips.
        const CReward instead = alice.Pay({RewardType::Ball, 1003, 1});  // she has it
        EXPECT_EQ(instead.Type, RewardType::Chip);
        EXPECT_EQ(alice.Get(Value::Chips), 10000 + instead.Value);
        // Enough for levels 1 and 2 with 7 over, so one payment must climb two levels and keep the
        // rest.
        alice.AddExp(AccountInfoManager::Instance()->GetLevelMaxExp(1) + AccountInfoManager::Instance()->GetLevelMaxExp(2) + 7);
    });
    EXPECT_EQ(alice.Get(Value::Level), 3);
    EXPECT_EQ(alice.Get(Value::Exp), 7);
    // The first argument is the one who looks. Bob gets a public number for Alice while she sees
    // her real id, and looking up works the same way round: for Bob the number finds her and the
    // real id finds nobody.
    EXPECT_EQ(house.players.UIDFor(bob, alice).text, "000010000");
    EXPECT_EQ(house.players.UIDFor(alice, alice).text, alice.GetAccount().uid);
    EXPECT_EQ(house.players.ByUID(bob, {"000010000"}), &alice);
    EXPECT_EQ(house.players.ByUID(bob, {alice.GetAccount().uid}), nullptr);  // nobody but she may know it
}

}  // namespace
}  // namespace bowling
