#pragma once

#include "engine/time/DateTime.h"

namespace engine::WallClock {

/// From now on it shows the machine's time, but so far ahead: to try out another day.
void Shift(TimeSpan ahead);

}  // namespace engine::WallClock
