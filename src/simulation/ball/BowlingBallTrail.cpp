/*
 * Turns the ball's speed down the lane into an index each step, and swaps trail objects when that
 * index changes.
 */
#include "simulation/ball/BowlingBallTrail.h"

#include "simulation/paths/BowlingNetworkObject.h"

namespace bowling {

COMPONENT(BowlingBallTrail, Component)

void BowlingBallTrail::Wake() {
    for (const auto& trail : trails) trail->SetActive(false);
}

void BowlingBallTrail::ChangeTrail(int idx) {
    if (m_currentTrail >= 0) trails[static_cast<size_t>(m_currentTrail)]->SetActive(false);
    trails[static_cast<size_t>(idx)]->SetActive(true);
    m_currentTrail = idx;
}

void BowlingBallTrail::Step() {
    const float speed = -BowlingNetworkObject::VelocityOf(*Owner()).z;
    // Goes from the fastest down: with speeds 0, 5 and 10, a ball at 7 gets index 1. Below the
    // first speed the last trail stays on.
    for (int i = static_cast<int>(std::min(speeds.size(), trails.size())) - 1; i >= 0; --i) {
        if (speeds[static_cast<size_t>(i)] > speed) continue;
        if (i != m_currentTrail) ChangeTrail(i);
        return;
    }
}

}  // namespace bowling
