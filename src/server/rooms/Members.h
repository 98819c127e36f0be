#pragma once

#include "server/rooms/Room.h"

namespace bowling {

struct CashShopInfo;

/// The VIP membership: its balls, its daily gift, and its end.
class Members final : public Room {
public:
    explicit Members(House& house);

    /// He has paid for a membership: it begins now, or goes on longer.
    void Join(Player& player, const CashShopInfo& product);

    void OnSignIn(Player& player) override { Follow(player); }
    void OnSignOut(Player& player) override;
    void OnAway(Player& player, bool isAway) override;
    void Move() override;

private:
    void   OnDailyBonus(Player& player, int32_t product, bool isDaily);
    void   Follow(Player& player);
    double HeardBy() const;

    double                next = 0;  // when somebody's end is looked for again
    std::map<int, double> told;      // by player, when he surely has heard of his end
};

}  // namespace bowling
