// What the player has done in all games, and how ball and pins behave in each kind of match.
#pragma once

#include "core/SceneComponent.h"
#include "simulation/RackModel.h"

namespace bowling {

class AccountStatisticsManager : public OVSingleton<AccountStatisticsManager> {
public:
    /// The server may send other values.
    PhysicsSet physics, physicsTrickShot, physics100, physicsJackpotking;
    float      PinBounciness_Challenge = 1;
    /// For the present kind of match.
    PhysicsSet CurrentPhysics() const;

    void Strike(int currentStrikeCombo) { ++StrikeCount, StrikeCombo = std::max(StrikeCombo, currentStrikeCombo); }
    void Spare() { ++SpareCount; }
    int  StrikeCount = 0, StrikeCombo = 0, SpareCount = 0;  // the longest run
};

}  // namespace bowling
