// A machine at the wheel of the bowling rush.
#pragma once

#include "workshop/RushPlayer.h"

#include <functional>

namespace bowling {

/// Steers the run that is going on, as somebody with these habits would.
class RushDriver {
public:
    RushDriver(RushHabits habits, unsigned seed) : player(habits, seed) {}

    /// From anywhere in the game, without a server.
    static void BeginRun();

    /// Swipes, if the ball still waits for it, and leans the device until the ball has crashed, or for so long. Returns the
    /// seconds that it has rolled.
    float Drive(float longest);

    /// Hears of each layout that he has come over, or on which he has crashed.
    std::function<void(int layout, bool isPassed)> onLayout = [](int, bool) {};

private:
    static std::vector<RushThing> Look();

    RushPlayer player;
};

}  // namespace bowling
