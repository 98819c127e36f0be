/*
 * Checks what a paid order brings, and what depends on it later: the pack for a first purchase and
 * the daily gifts of a membership. Tests hand orders straight to Till through Order, while claims
 * go the client's way through Ask. The calendar stands still at a Monday noon until a test moves
 * it, because bonus periods and memberships are measured by it. Orders, offers and members all
 * work on the same house, so the effects of one show in the player's values and in what his client
 * hears.
 */
#include "server/rooms/Till.h"

#include "HouseTest.h"

#include "core/define/Player.h"
#include "engine/time/WallClock.h"
#include "net/web/WebCommon.h"
#include "protocol/ErrorCodes.h"
#include "server/rooms/Members.h"
#include "server/rooms/Offers.h"
#include "server/rooms/Thanks.h"

namespace bowling {
namespace {

using engine::WallClock::Set;
using testing::Contains;
using testing::StartsWith;

class TillTest : public HouseTest {
protected:
    // The members below, SignIn(1) among them, are set up before this body runs, so Monday holds
    // only from after that sign-in.
    TillTest() { Set(Monday); }
    ~TillTest() override { engine::WallClock::FollowMachine(); }

    /// The answer's code; 1 is well.
    int Order(const std::string& number, int product, bool isBonusPromised = false) {
        // The whole answer stays in the member answer, so a test can look at more than the code
        // that is returned.
        house.Do([&] {
            answer = till.Take(player, Json()
                                           .Set(OVPacketKey::Order, number)
                                           .Set("ProductID", product)
                                           .Set(OVPacketKey::IsBonusPromised, isBonusPromised));
        });
        return answer[OVPacketKey::ErrorCode].To<int>();
    }
    std::vector<std::string> Heard() { return clients[1]->Heard(); }

    static constexpr DateTime Monday{2026, 5, 4, 12};
    static constexpr int      Rookie = 301, Pizza = 303, PizzaBall = 1026, Week = 901, WeekBall = 1030;

    // Members are built in this order: till takes offers and members, so both must stand before
    // it.
    Offers  offers;
    Members members{house};
    Till    till{house, offers, members};
    Thanks  thanks{house, accounts};
    Player& player = SignIn(1);
    Json    answer;
};

TEST_F(TillTest, AnOrderBringsItsThingsOnce) {
    EXPECT_EQ(Order("a", Rookie), 1);
    EXPECT_EQ(player.Get(Value::Chips), 110'000);
    EXPECT_EQ(player.Get(Value::Item, 4), 12);
    const Json first = answer;
    // The same number again gets the same answer word for word and no second delivery, so a client
    // that lost the first answer can simply ask again.
    EXPECT_EQ(Order("a", Rookie), 1);
    EXPECT_EQ(answer.Write(), first.Write());
    EXPECT_EQ(player.Get(Value::Chips), 110'000);

    Player& other = SignIn(2);
    // An order number belongs to who used it first: for another player the call goes through, but
    // the answer is null and he gets nothing.
    EXPECT_TRUE(house.Do([&] { answer = till.Take(other, Json().Set(OVPacketKey::Order, "a").Set("ProductID", Rookie)); }));
    EXPECT_TRUE(answer.IsNull());
    EXPECT_EQ(other.Get(Value::Chips), 10'000) << "it is not his order";

    // Rookie is sold once to each player, whatever the order number; the refused tries leave the
    // count of purchases at 1.
    EXPECT_EQ(Order("b", Rookie), static_cast<int>(eWebErrorCode::Failed_AlreadyBuyProduct));
    EXPECT_EQ(Order("c", 77), static_cast<int>(eWebErrorCode::Failed_InvalidCashProductType));
    EXPECT_EQ(player.Get(Value::Purchase, Rookie), 1);

    // A ball that he has already pays for itself, and within a day there is something on top.
    house.Do([&] { player.Set(Value::Ball, PizzaBall, 1); });
    const int64_t chips = player.Get(Value::Chips), cash = player.Get(Value::Cash);
    EXPECT_EQ(Order("d", Pizza, true), 1);
    EXPECT_EQ(player.Get(Value::Chips), chips + 300'000 + 30'000);
    EXPECT_EQ(player.Get(Value::Cash), cash + 30);
    // A day and 30 seconds after order d the promised bonus still counts, which allows for the
    // time that paying takes. Two days later the promise is refused, while the same product
    // without it is sold.
    Set(Monday + TimeSpan(1, 0, 0, 30));
    EXPECT_EQ(Order("e", Pizza, true), 1) << "he pressed in time";
    Set(Monday + TimeSpan(3, 0, 0, 0));
    EXPECT_EQ(Order("f", Pizza, true), static_cast<int>(COMMON_ERROR_CODE::ERROR_PAYMENT_NOT_BONUS_PERIOD));
    EXPECT_EQ(Order("g", Pizza), 1);

    // Only a ball that is new to its owner counts as a deed: the other player gets 1, the first
    // stays at 0 after three Pizza orders.
    house.Do([&] { till.Take(other, Json().Set(OVPacketKey::Order, "h").Set("ProductID", Pizza)); });
    const int bought = static_cast<int>(CommonDefine::AchievementType::OwnedBall);
    EXPECT_EQ(other.Get(Value::Deed, bought), 1);
    EXPECT_EQ(player.Get(Value::Deed, bought), 0) << "he had it";
}

TEST_F(TillTest, TheFirstPurchaseEarnsAPackOnce) {
    const auto ask = [&] {
        Ask(1).NotifyFirstPurchase(ServerHost, context);
        return player.Get(Value::Chips);
    };
    // Before any purchase the message pays nothing. Afterwards the order and the pack bring
    // 100,000 chips together, and asking again adds none.
    EXPECT_EQ(ask(), 10'000);
    Order("a", 121);
    EXPECT_THAT(Heard(), Contains(StartsWith("NotifyFirstPurchaseState")));
    EXPECT_EQ(ask(), 110'000);
    EXPECT_EQ(ask(), 110'000);
    EXPECT_EQ(player.Get(Value::Item, 5), 12);
}

TEST_F(TillTest, AMembershipLendsABallAndGivesEveryDay) {
    // Takes the last line heard as the reply, so a refused claim must be answered too, or back()
    // would have no line to read.
    const auto claim = [&] {
        Ask(1).VIPDailyBonusReq(ServerHost, context, Week, true);
        return Heard().back().find("bResult=True") != std::string::npos;
    };
    EXPECT_FALSE(claim());
    EXPECT_EQ(Order("a", Week), 1);
    EXPECT_TRUE(player.Owns(WeekBall));
    EXPECT_EQ(player.Get(Value::Chips), 10'000) << "that comes every day";
    EXPECT_TRUE(claim());
    EXPECT_FALSE(claim());
    Set(Monday + TimeSpan(1, 0, 0, 0));
    EXPECT_TRUE(claim());
    EXPECT_EQ(player.Get(Value::Chips), 20'000);

    // One second past the seven days. Move is what notices the end, takes the lent ball back and
    // tells the client.
    Set(Monday + TimeSpan(7, 0, 0, 1));
    members.Move();
    EXPECT_FALSE(player.Owns(WeekBall));
    EXPECT_THAT(Heard(), Contains(StartsWith("NotifyDeleteBallInventory")));
    EXPECT_FALSE(claim());
    // Drops the old lines, then signs out and in again and tells whether anything is heard. The
    // news is repeated after a stay of 1 second, but after 11 more it counts as received.
    const auto hearsAgain = [&](double stay) {
        now += stay;
        Heard();
        house.Do([&] { members.OnSignOut(player), members.OnSignIn(player); });
        return !Heard().empty();
    };
    EXPECT_TRUE(hearsAgain(1)) << "the word may have come when he had just closed his game";
    EXPECT_FALSE(hearsAgain(11));

    // Back on the third day the week is still running, so the ball returns, and the day has not
    // been claimed yet.
    Set(Monday + TimeSpan(2, 0, 0, 0));  // so the clock was ahead
    now += 10;
    members.Move();
    EXPECT_TRUE(player.Owns(WeekBall));
    EXPECT_TRUE(claim());

    // Puts the end of the membership far into the past. The claim just above was made on the same
    // day, so only the new order can open another.
    house.Do([&] { player.Set(Value::MemberUntil, 1); });
    EXPECT_EQ(Order("b", Week), 1);
    EXPECT_TRUE(claim()) << "who joins again is welcomed with a gift, also on the day of his last one";
}

}  // namespace
}  // namespace bowling
