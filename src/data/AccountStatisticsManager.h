// What the player has done in all games, and how ball and pins behave in each kind of match.
#pragma once

#include "core/SceneComponent.h"
#include "simulation/pins/RackModel.h"

namespace bowling {

class AccountStatisticsManager : public OVSingleton<AccountStatisticsManager> {
public:
    /// The server may send other values.
    PhysicsSet physics, physicsTrickShot, physics100, physicsJackpotking;
    float      PinBounciness_Challenge = 1;
    /// For the present kind of match.
    PhysicsSet CurrentPhysics() const;

    void    Strike(int currentStrikeCombo) { ++StrikeCount, StrikeCombo = std::max(StrikeCombo, currentStrikeCombo); }
    void    Spare() { ++SpareCount; }
    int     TotalWinCount = 0, TotalPlayCount = 0, CurrentWinStreak = 0, MaxWinStreak = 0;
    int64_t TotalWinningChip  = 0;
    int     TournamentPlayCnt = 0, TournamentWonCnt = 0, TrickShotPlayCnt = 0, TrickShotWonCnt = 0;
    int     Pin100PlayCnt = 0, Pin100WonCnt = 0, QuickFirePlayCnt = 0, QuickFireWonCnt = 0;
    int     StrikeCount = 0, StrikeCombo = 0, SpareCount = 0;  // the longest run
};

}  // namespace bowling
