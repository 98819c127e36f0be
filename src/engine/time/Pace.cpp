/*
 * Adds a growing lead to the machine's steady clock, which makes time run faster.
 */
#include "engine/time/Pace.h"

#include <chrono>

namespace engine {

static double MachineSeconds() {
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

static int    pace = 0;
static double lead = 0, since = 0;  // the lead when the pace was set

int    Pace() { return pace; }
double PaceLead() { return pace > 1 ? lead + (MachineSeconds() - since) * (pace - 1) : lead; }
double PacedSeconds() { return MachineSeconds() + PaceLead(); }

void SetPace(int times) {
    // Must come first, as PaceLead() still needs the old since and pace: 10 seconds at pace 3
    // leave 20.
    lead  = PaceLead();
    since = MachineSeconds();
    pace  = times;
}

}  // namespace engine
