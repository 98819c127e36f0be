#pragma once

#include "core/define/Shop.h"
#include "data/shop/ShopRecords.h"
#include "protocol/ErrorCodes.h"
#include "server/rooms/Offers.h"
#include "server/rooms/Room.h"

namespace bowling {

/// Sells balls, pins, lanes and sets for the game's own money. A request names neither price nor currency: it is what the
/// player's shop shows, which depends on its layout.
class Shop final : public Room {
public:
    explicit Shop(House& house);

    void OnSignOut(Player& player) override { visits.erase(player.Pid()); }

    /// A piece of what is won in that hall, if his shop has a use for pieces.
    void OnWon(Player& player, int stage);
    /// Everybody hears of it: who knows of one offer does not ask for others.
    void StartOffer(int product, int seconds);
    /// From which level on that is sold.
    static int LevelFor(const PackageItemInfo& thing);

    Offers offers;

private:
    /// What the server remembers as long as he is signed in.
    struct Visit {
        int design = 0, draws = 0;
    };
    struct Price {
        CommonDefine::CostType type{};
        int                    value = 0;
    };
    /// The layout of his equipment shop.
    static bool IsOlder(const Player& player) { return !player.Sees(EABTEST_TYPE::ReorganizeShop); }
    enum class Payment { Done, TooLittle, NotForGameMoney };

    void OnOffers(Player& player);
    void OnBuyBall(Player& player, int32_t ball, uint8_t spot);
    void OnBuyPins(Player& player, int32_t pins, bool isDirect, uint8_t spot);
    void OnBuyLane(Player& player, int32_t lane, bool isDirect, uint8_t spot);
    void OnBuyGroup(Player& player, int32_t group);
    void OnDrawAgain(Player& player, int32_t stage, int32_t design, uint8_t count);

    COMMON_ERROR_CODE BuyDesign(Player& player, int id, CollectEquipmentShopProductInfo::Type type, bool isDirect);
    static Payment    Pay(Player& player, Price price);

    std::map<int, Visit> visits;
};

}  // namespace bowling
