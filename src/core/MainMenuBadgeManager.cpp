/*
 * Keeps the lobby's badge numbers in one map, replaced whole by Set and then cleared or raised
 * entry by entry as the player acts.
 */
#include "core/MainMenuBadgeManager.h"

namespace bowling {

using CommonDefine::GameMode;

void MainMenuBadgeManager::Played(GameMode mode) {
    constexpr std::pair<GameMode, EMAIN_MENU_ID> entries[] = {{GameMode::Single, EMAIN_MENU_ID::WeeklyChallenge},
                                                              {GameMode::Single, EMAIN_MENU_ID::WeeklyChallengeBestScore},
                                                              {GameMode::Tournament, EMAIN_MENU_ID::Tournament},
                                                              {GameMode::Quickfire, EMAIN_MENU_ID::QuickFire}};
    // No early exit, since one mode may clear several entries: Single clears two.
    for (const auto& [played, entry] : entries)
        if (played == mode) dicMainMenuBadge[entry] = 0;
}

void MainMenuBadgeManager::Seen(EMAIN_MENU_ID entry) {
    constexpr int New = 1;
    if (Get(entry) == New) dicMainMenuBadge[entry] = 0;
}

void MainMenuBadgeManager::Asked(bool isAsked) {
    int& badge = dicMainMenuBadge[EMAIN_MENU_ID::FriendBattle];
    // A higher count is kept: 3 stays 3, 0 becomes 1.
    badge      = isAsked ? std::max(badge, 1) : 0;
}

}  // namespace bowling
