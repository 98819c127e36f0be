#pragma once

#include "data/shop/ShopRecords.h"
#include "engine/formats/Json.h"
#include "server/rooms/Room.h"

namespace bowling {

class Members;
class Offers;

/// Gives what was paid for at the platform's store. An order has a number, and however often it is reported, it brings its things
/// once.
class Till final : public Room {
public:
    Till(House& house, const Offers& offers, Members& members);

    /// What the order's answer says, whether it is new or known. In a step.
    Json Take(Player& player, const Json& order);

    static CReward RewardOf(const PackageItemInfo& item, int64_t amount);

private:
    Json Sell(Player& player, int id, bool isBonusPromised);
    Json GiveBonus(Player& player, const CashShopInfo& product);

    const Offers& offers;
    Members&      members;
};

}  // namespace bowling
