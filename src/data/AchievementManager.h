// What the player has achieved.
#pragma once

#include "core/CommonDefine.h"
#include "core/SceneComponent.h"

namespace bowling {

class AchievementManager : public OVSingleton<AchievementManager> {
public:
    void NotifyAchievement(CommonDefine::AchievementType) {}
};

}  // namespace bowling
