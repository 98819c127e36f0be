/*
 * Buys, draws pieces and looks up offers in a shop that serves one signed-in player, and checks
 * the answers and his purse. Requests go through his client, and the tests read the last message
 * that comes back, so whatever was heard before has to be emptied first. The test type that the
 * client reports chooses between an older and a newer shop, and with it whether pieces are of use.
 */
#include "server/rooms/Shop.h"

#include "HouseTest.h"

#include "core/define/Player.h"
#include "data/shop/ShopInfoManager.h"
#include "engine/time/WallClock.h"

namespace bowling {
namespace {

using CommonDefine::ProductType;

class ServerShopTest : public HouseTest {
protected:
    ServerShopTest() {
        // High enough that his level does not stand in the way of the purchases below; the last
        // check lowers it to 5.
        house.Do([&] { player.Set(Value::Level, 30); });
    }
    ~ServerShopTest() override { engine::WallClock::FollowMachine(); }

    // Setting a value may itself send a message, which is emptied here, or Answer could take it
    // for the reply.
    void Have(Value value, int64_t number) {
        house.Do([&] { player.Set(value, number); });
        clients[1]->Heard();
    }
    /// The last thing that he hears is the answer.
    std::string Answer() {
        const auto heard = clients[1]->Heard();
        return heard.empty() ? "" : heard.back();
    }

    Shop    shop{house};
    Player& player = SignIn(1);
};

TEST_F(ServerShopTest, AsksThePriceThatTheSlotShows) {
    enum Kind { Ball, Pins, Activation, Group };
    struct Case {
        const char* what;
        bool        isOlder;
        Kind        kind;
        int         id;
        Value       purse;
        int64_t     purseBefore;
        int64_t     price;  // -1: refused
    };
    constexpr int Sapphire = 1028, Wheel = 1033, Cherry = 1004, Melon = 2005, Pearl = 2008, France = 14, FrenchBall = 1104,
                  America = 11, AmericanBall = 1101;
    // The cases share one player and build on each other: the first leaves him the ball Cherry and
    // 0 chips, and that is why the second is refused though he has 9000.
    for (const Case& c : {Case{"a ball", false, Ball, Cherry, Value::Chips, 3000, 3000},
                          {"one that he has", false, Ball, Cherry, Value::Chips, 9000, -1},
                          {"one of the store", false, Ball, Sapphire, Value::Chips, 9000, -1},
                          {"one of the wheel", false, Ball, Wheel, Value::Cash, 9000, -1},
                          {"pins for too little money", false, Pins, Melon, Value::Chips, 9999, -1},
                          {"pins without their pieces", true, Activation, Melon, Value::Chips, 99999, -1},
                          {"pins for cash, for he lacks the gems", false, Pins, Pearl, Value::Cash, 60, 50},
                          {"a country", false, Group, France, Value::Cash, 200, 110},
                          {"a country of which he has the ball", false, Group, America, Value::Cash, 200, -1}}) {
        SCOPED_TRACE(c.what);
        // Set by hand, past the shop, which is why the count of owned balls below is 2, Cherry and
        // the French one, not 3.
        if (c.id == America) house.Do([&] { player.Set(Value::Ball, AmericanBall, 1); });
        Have(c.purse, c.purseBefore);
        Ask(1).NotifyABTestType(ServerHost, context, {{EABTEST_TYPE::ReorganizeShop, !c.isOlder}});
        if (c.kind == Ball) Ask(1).BuyInGameEquipBallReq(ServerHost, context, c.id, 1);
        // Both kinds use one request, and its flag is true for a purchase and false for an
        // activation.
        if (c.kind == Pins || c.kind == Activation) Ask(1).BuyInGameEquipPinReq(ServerHost, context, c.id, c.kind == Pins, 1);
        if (c.kind == Group) Ask(1).BuyEquipGroupReq(ServerHost, context, c.id);
        const std::string answer = Answer();
        EXPECT_EQ(c.price < 0, answer.find("bResult=False") != std::string::npos) << answer;
        // A price of -1 becomes 0, so a refusal must leave the purse alone; the country takes 110
        // of 200 and leaves 90.
        EXPECT_EQ(player.Get(c.purse), c.purseBefore - std::max<int64_t>(c.price, 0));
    }
    EXPECT_TRUE(player.Owns(Cherry) && player.Owns(Pearl) && player.Owns(FrenchBall) && !player.Owns(Melon));
    EXPECT_EQ(player.Get(Value::Deed, static_cast<int>(CommonDefine::AchievementType::OwnedBall)), 2) << "the country's, too";

    constexpr int MintGarden = 2;
    Have(Value::Level, 5);
    Have(Value::Chips, 200'000);
    Ask(1).BuyEquipGroupReq(ServerHost, context, MintGarden);
    EXPECT_NE(Answer().find("bResult=False"), std::string::npos) << "its pins come at level 6";
}

TEST_F(ServerShopTest, PiecesAreWonWhereTheyCount) {
    constexpr int Hall = 2, WavePins = 2009;
    // What the change of shop sent is emptied before the win, so an empty text means that winning
    // itself sent nothing.
    const auto    won = [&](bool isOlder) {
        Ask(1).NotifyABTestType(ServerHost, context, {{EABTEST_TYPE::ReorganizeShop, !isOlder}});
        clients[1]->Heard();
        house.Do([&] { shop.OnWon(player, Hall); });
        return Answer();
    };
    EXPECT_EQ(won(false), "") << "the newer shop has no use for them";
    EXPECT_NE(won(true).find("PieceAck(bResult=True"), std::string::npos);

    house.Do([&] { player.Set(Value::PinPieces, WavePins, 1); });
    Have(Value::Diamonds, 4);
    // The client says 1 each time, yet the cost goes from 1 to 2: the diamonds fall from 4 to 3 to
    // 1. The third draw finds too few and is refused.
    const auto draw = [&] {
        Ask(1).ReselectRewardPieceReq(ServerHost, context, Hall, WavePins, 1);  // the first time, it says
        return player.Get(Value::Diamonds);
    };
    EXPECT_EQ(draw(), 3);
    EXPECT_EQ(draw(), 1) << "dearer each time";
    EXPECT_EQ(draw(), 1);
    EXPECT_NE(Answer().find("bResult=False"), std::string::npos);
}

TEST_F(ServerShopTest, OffersFollowTheWeekAndCountAMinuteLonger) {
    const auto chips = ShopInfoManager::Instance()->GetCashShopInfos(ProductType::Chip).front()->id;
    const auto at    = [](int day, int hour, int minute) { engine::WallClock::Set(DateTime(2026, 5, day, hour, minute)); };
    const auto runs  = [&] { return shop.offers.Counts(chips); };
    at(1, 0, 0);  // a Friday
    EXPECT_TRUE(runs());
    at(3, 23, 59);
    EXPECT_TRUE(runs()) << "until Sunday ends";
    // The offer ended with Sunday, but a minute is added: 00:00 still counts, 00:02 does not.
    at(4, 0, 0);
    EXPECT_TRUE(runs()) << "the player pressed in time";
    at(4, 0, 2);
    EXPECT_FALSE(runs());
    house.Do([&] { shop.StartOffer(chips, 60); });
    EXPECT_TRUE(runs());
    // A second shop over the same house has none of the first one's memory, so it must find the
    // started offer in what was stored.
    Shop again(house);
    EXPECT_TRUE(again.offers.Counts(chips)) << "the server has ended meanwhile";

    Ask(1).CashShopEventInfoReq(ServerHost, context);
    EXPECT_NE(Answer().find("CashShopEventInfoAck"), std::string::npos) << "no page opens without it";

    constexpr int Rookie   = 301;  // for the first 72 hours
    const auto    isForOne = [&](int hours) {
        // Puts the player's beginning back by these hours, so 71 lies within the 72 and 73 beyond.
        const auto known = shop.offers.Known(UnixNow() - hours * 3600);
        return std::ranges::find(known, Rookie, &CCashShopEventInfo::i32ProductID) != known.end();
    };
    EXPECT_TRUE(isForOne(71));
    EXPECT_FALSE(isForOne(73));
}

}  // namespace
}  // namespace bowling
