// The achievements that the phone's own games service keeps.
#pragma once

#include "core/SceneComponent.h"

namespace bowling {

class GameCenterManager : public OVSingleton<GameCenterManager> {
public:
    /// The highest one stands in the world's list.
    void ReportScore(int score) { (void)score; }

    // ---- the account's totals
    void ReportAchievement_Strike(int count) { (void)count; }
    void ReportAchievement_Spare(int count) { (void)count; }
    void ReportAchievement_StrikeCombo(int count) { (void)count; }
};

}  // namespace bowling
