#pragma once

#include "server/friends/Gifts.h"
#include "server/matches/FriendBattles.h"

namespace bowling {

/// What the house's people begin by themselves, so that nobody who plays alone is without friends.
class HouseFriends final : public Room {
public:
    HouseFriends(House& house, Friends& friends, Gifts& gifts, FriendBattles& battles)
        : Room(house),
          friends(friends),
          gifts(gifts),
          battles(battles) {}

    /// Once a day, those who are his friends have thought of him; one wanted to play, if he was away.
    void Greet(Player& player, bool wasAway);
    /// Whom he has met in a match asks to be friends, now and then. The numbers of both.
    void OnMatch(int one, int other);

    void OnSignIn(Player& player) override { Greet(player, true); }

private:
    Friends&       friends;
    Gifts&         gifts;
    FriendBattles& battles;
};

}  // namespace bowling
