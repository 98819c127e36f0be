#pragma once

#include "server/rooms/Room.h"

namespace bowling {

/// What players and the house give to each other.
class Gifts final : public Room {
public:
    using Room::Room;

    /// From the house: a prize of the week, say. It waits for him even if he is away; the text is a key that tells him why. In a
    /// step.
    void Give(int pid, const CReward& reward, const std::string& textKey);
};

}  // namespace bowling
