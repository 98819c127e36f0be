// Throws the ball at the rack over and over: how often it strikes, how much falls and what stays.
#pragma once

#include "simulation/pins/RackModel.h"

namespace bowling {

/// What one throw left. Bit 0 is pin 1.
struct ThrowResult {
    uint16_t standing = 0;
    uint16_t touched  = 0;  ///< by the ball itself
};

/// How the ball meets the head pin.
struct Hit {
    float offset = 0;  ///< of the ball's middle, to the right of the pin's
    float angle  = 0;  ///< degrees, towards the left
    float speed  = 17;
    float spin   = 3;     ///< forwards, in radians a second: the lane takes hold of the ball late
    float way    = 0.6f;  ///< from its start to the blow; it decides how the blow meets the steps of the physics
};
ThrowResult ThrowAtRack(const Hit& hit, const PhysicsSet& set);

/// One field of the map.
struct StrikeCell {
    float                    offset = 0, angle = 0, speed = 0;
    std::vector<ThrowResult> throws;

    float Strikes() const;  ///< their share
    float Fall() const;     ///< pins, on average
};
/// Fills the cells with throws that have the small errors of a good bowler; a speed of 0 stands for all that players
/// reach. In several processes at once.
void MapStrikes(std::vector<StrikeCell>& cells, int throwsPerCell, const PhysicsSet& set, int processes);

/// "7-10"; "X" if nothing stands.
std::string LeaveName(uint16_t standing);

/// `--bench strikes`: prints the map and how the pocket strikes at each speed, draws the map to build/strikes.svg and ends
/// with one line of JSON.
int BenchStrikes();

}  // namespace bowling
