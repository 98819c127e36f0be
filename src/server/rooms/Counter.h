#pragma once

#include "server/rooms/Attendance.h"
#include "server/rooms/Promotions.h"
#include "server/rooms/Room.h"

namespace bowling {

/// Where the web server's threads ask something of the game's thread. Each call waits until it is done.
class Counter {
public:
    using Wishes = std::multimap<std::string, std::string>;
    /// Empty, or what was wrong.
    using Order = std::function<std::string(const Wishes&)>;

    Counter(House& house, Accounts& accounts, const std::vector<std::unique_ptr<Room>>& rooms);

    /// What this machine alone may do, by the names of the web pages: see OperatorOrders.
    std::map<std::string, Order> orders;
    /// What the change throws is the answer, and then nothing has happened.
    Order Doing(std::function<void(const Wishes&)> change);

    /// Gives what an order at the platform's store has paid for. Its answer; null if it must be reported again.
    Json                                      TakeOrder(const Json& order);
    std::function<Json(Player&, const Json&)> sell;  ///< by the till

    /// What the web sign-in brings along for a player: his wins in a row, the book of daily rewards, and once a day what the
    /// lobby advertises.
    Json                         Greet(int pid);
    std::function<bool(int pid)> plays;  ///< a match, which his new sign-in ends: then it is lost

    /// Forgets the player and all that he has. His session stays, or his game would make him a new account at once.
    bool                                     Withdraw(const Account& account);
    std::function<std::vector<int>(int pid)> knownBy;    ///< whose friends he is, or wants to be;
    std::function<void(int pid)>             tellTable;  ///< they are told when he has gone

private:
    House&                                    house;
    Accounts&                                 accounts;
    const std::vector<std::unique_ptr<Room>>& rooms;
    Attendance                                attendance;
    Promotions                                promotions;
};

}  // namespace bowling
