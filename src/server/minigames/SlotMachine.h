#pragma once

#include "server/rooms/Room.h"

namespace bowling {

/// Draws and pays each spin of the slot machine, and of the chip wheel that some players have in its place. One spin in a while
/// is free.
class SlotMachine final : public Room {
public:
    explicit SlotMachine(House& house);

private:
    void OnSpin(Player& player, uint8_t bet);
};

}  // namespace bowling
