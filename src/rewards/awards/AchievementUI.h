// The way to the list of achievements.
#pragma once

#include "data/AchievementManager.h"
#include "ui/PrefabManager.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling::AchievementUI {

/// Whether what is achieved may be shown now: at the edge of the screen, and as a popup.
inline void CanShowBanner(bool) {}
inline void CanShowPopup(bool) {}

inline void OepnAchievementListUI() {
    UIPopupPanelManager::PlayPopup(
        dynamic_cast<UIPopupPanel*>(PrefabManager::Instance()->Get(PrefabManager::Entry::panelPopupAchievementList)));
    AchievementManager::Instance()->NotifyAchievement(CommonDefine::AchievementType::TouchAchievement);
}

}  // namespace bowling::AchievementUI
