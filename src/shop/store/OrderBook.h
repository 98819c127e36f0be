#pragma once

#include "engine/text/NamedEnum.h"

#include <cstdint>
#include <string>
#include <vector>

namespace bowling {

/// What was ordered on this machine, and what became of it. It stands in the player's data folder and outlives the game: an
/// order that is open is one that was paid and must still arrive.
namespace OrderBook {

NAMED_ENUM(OrderState, Open, Given, Refused)

struct Order {
    std::string number;       ///< 128 bits, as hexadecimal digits
    std::string player;       ///< his game id
    int32_t     product = 0;  ///< the shop's row
    int64_t     extra   = 0;  ///< whatever the offer wants to be told again
    OrderState  state   = OrderState::Open;
};

std::vector<Order> All();
/// False if it could not be written: then nobody may pay for it.
bool Add(const Order& order);
void Close(const std::string& number, OrderState state);

}  // namespace OrderBook
}  // namespace bowling
