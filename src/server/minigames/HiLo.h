#pragma once

#include "server/rooms/Room.h"

namespace bowling {

/// Higher or lower: each right guess is a step, and later steps pay more. An open game waits for its player however he has left:
/// nobody gets his stake back because he does not like the number.
class HiLo final : public Room {
public:
    explicit HiLo(House& house);

private:
    void OnStart(Player& player, uint8_t stake);
    void OnGuess(Player& player, uint8_t isHigher);
    void OnCashOut(Player& player);

    /// One of the numbers on the wheel, but not that one: nobody loses to a tie.
    int DrawOther(int64_t number) const;
};

}  // namespace bowling
