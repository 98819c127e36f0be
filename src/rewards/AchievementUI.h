// The way to the list of achievements.
#pragma once

#include "data/AchievementManager.h"
#include "ui/PrefabManager.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling::AchievementUI {

// Opens the list through a cast that gives null for a prefab of another type, then reports the
// opening itself as an achievement event.
inline void OepnAchievementListUI() {
    UIPopupPanelManager::PlayPopup(
        dynamic_cast<UIPopupPanel*>(PrefabManager::Instance()->Get(PrefabManager::Entry::panelPopupAchievementList)));
    AchievementManager::Instance()->NotifyAchievement(CommonDefine::AchievementType::TouchAchievement);
}

}  // namespace bowling::AchievementUI
