// Which variant of a feature this player sees.
#pragma once

#include "core/SceneComponent.h"

namespace bowling {

class ABTestManager : public OVSingleton<ABTestManager> {
public:
    /// Is the slot machine replaced by the wheel?
    bool GetSlotToSpin() const { return false; }
    /// Do beginners get the newer introduction?
    bool GetTutorialNewVersion() const { return false; }
    /// Are pins and lanes chosen in the newer screens?
    bool IsNewPinLane() const { return false; }
    /// Which layout the results of the jackpot game have.
    int GetJackpotKingNewVersion() const { return 1; }
    /// How many hearts the largest pack holds.
    int Getheart_10dallor() const { return 50; }
    /// Other rewards for a new level, for missions, for achievements?
    bool GetRewardLevelup() const { return false; }
    bool GetRewardMission() const { return false; }
    bool GetRewardAchievement() const { return false; }
};

}  // namespace bowling
