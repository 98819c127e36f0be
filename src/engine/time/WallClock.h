// What the clock on the wall shows. Date-times convert between UTC and local time by it.
#pragma once

#include "engine/time/DateTime.h"

namespace engine::WallClock {

DateTime Now();  ///< local
DateTime UtcNow();
/// How far local time is ahead of UTC now: +05:45 is 5 hours 45 minutes.
TimeSpan UtcOffset();

/// From here on it shows this time and runs with Time::Real, in a zone without summer time: for headless runs and tests.
void Set(DateTime utc, TimeSpan offset = {});
/// Back to the machine's clock and zone.
void FollowMachine();

}  // namespace engine::WallClock
