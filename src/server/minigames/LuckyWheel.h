#pragma once

#include "server/rooms/Room.h"

namespace bowling {

/// Turns the wheel for cash: chips, tickets, items, and balls that nothing else gives.
class LuckyWheel final : public Room {
public:
    explicit LuckyWheel(House& house);

private:
    void OnSpin(Player& player, int32_t section, int32_t count);
};

}  // namespace bowling
