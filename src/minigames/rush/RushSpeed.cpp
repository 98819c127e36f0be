/*
 * Lets the lane's speed and the steering grow with the time rolled: Start takes the settings,
 * Advance adds each slice of time, and Now and Steering give the outcome.
 */
#include "minigames/rush/RushSpeed.h"

#include "core/ShardConfigInfo.h"

#include <algorithm>

namespace bowling {

static const ShardConfigInfo& Config() { return *ShardConfigInfo::Instance(); }

void RushSpeed::Start() {
    *this  = {};
    base   = Config().BowlingRush_ball_start_speed();
    limit  = Config().BowlingRush_ball_speed_limit();
    period = Config().BowlingRush_ball_speed_period();
    // A share of the start speed: a start of 2 with an increase of 0.1 adds 0.2 each period.
    step   = base * Config().BowlingRush_ball_speed_increase();
}

bool RushSpeed::Advance(float seconds) {
    const float before = Now();
    if (isRide && (rideTime += seconds) >= RideSeconds) isRide = false;
    if ((time += seconds) >= period) {
        // Time beyond the period is dropped, and one call adds one step at most, however long its
        // slice.
        time = 0;
        increase += step;
        steering += Config().BowlingRush_ball_xcontroll_increase();
    }
    // False during a ride or at the limit, though increase may have grown underneath.
    return Now() != before;
}

float RushSpeed::Steering() const {
    return 10 * std::min(Config().BowlingRush_ball_xcontroll_start() + steering, Config().BowlingRush_ball_xcontroll_limit());
}

}  // namespace bowling
