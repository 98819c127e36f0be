// What the player has achieved.
#pragma once

#include "core/CommonDefine.h"
#include "core/SceneComponent.h"

namespace bowling {

class AchievementManager : public OVSingleton<AchievementManager> {
public:
    void NotifyAchievement(CommonDefine::AchievementType) {}
    void PlayAtStage(int) {}
    void PlayWithFriend() {}
    void Rematch() {}
    void UseCSItem() {}

    // ---- the account's totals
    void Strike(int) {}
    void StrikeCombo(int) {}
    void Spare(int) {}
    void Score(int) {}
};

}  // namespace bowling
