// How far the player has come in this week's challenges.
#pragma once

#include "core/SceneComponent.h"

namespace bowling {

class WeeklyChallengeInfo : public OVSingleton<WeeklyChallengeInfo> {
public:
    /// Is the last challenge of the week cleared?
    bool CheckClearLastStage() const { return false; }
};

}  // namespace bowling
