#pragma once

#include "server/rooms/Counter.h"

namespace bowling {

class Challenges;
class Friends;
class Gifts;
class Jackpot;
class Shop;

/// What the operator can do in the running server. Each order is a web page that this machine alone may call:
/// curl -d 'player=000010000&chips=15000' ADDRESS/give
struct OperatorOrders {
    House&      house;
    Accounts&   accounts;
    Shop&       shop;
    Friends&    friends;
    Gifts&      gifts;
    Jackpot&    jackpot;
    Challenges& challenges;

    /// Hangs them out. The rooms must live as long as the counter.
    void ServeAt(Counter& counter) const;
};

}  // namespace bowling
