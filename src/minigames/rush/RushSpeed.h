// How fast the lane of the bowling rush comes. The server counts with the same numbers as the player's game.
#pragma once

namespace bowling {

/// The lane's speed: it grows step by step, and an arrow of light drives it to the limit for a while. In multiples of 9 units a
/// second.
class RushSpeed {
public:
    static constexpr float Unit = 9, RideSeconds = 3;

    /// Reads the settings anew: the server may send others.
    void Start();
    void Ride() { isRide = true, rideTime = 0; }
    /// After a crash the lane begins slowly again.
    void Slow() { increase = time = steering = 0; }
    /// Only while the ball rolls. True if the speed has changed.
    bool Advance(float seconds);

    float Now() const { return isRide ? limit : base + increase < limit ? base + increase : limit; }
    float Limit() const { return limit; }
    bool  IsRide() const { return isRide; }
    float RideLeft() const { return isRide ? 1 - rideTime / RideSeconds : 0; }  ///< 1 to 0
    /// How far it has come from the start speed to the limit, 0 to 1.
    float Ratio() const { return limit > base && Now() > base ? (Now() - base) / (limit - base) : 0; }
    /// How strongly the tilt steers, by the force with which it hooks a ball in a match.
    float Steering() const;

private:
    float base = 1, limit = 4, period = 10, step = 0.3f;
    float increase = 0, time = 0, steering = 0, rideTime = 0;
    bool  isRide = false;
};

}  // namespace bowling
