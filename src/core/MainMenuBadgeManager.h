// The numbers on the entries of the lobby's menu.
#pragma once

#include "core/CommonDefine.h"
#include "core/SceneComponent.h"

#include <map>

namespace bowling {

/// The lobby's entries as the web API counts them.
NAMED_ENUM(EMAIN_MENU_ID, Match = 1, WeeklyChallenge, Tournament, MiniGameRoulette, MiniGameSlotMachine, FriendBattle, MiniGame,
           JackpotKing, FreeChips, TrickShotGame, WeeklyChallengeBestScore, BowlingRush, MainShop, SpecialShop, EquipShop,
           QuickFire)

class MainMenuBadgeManager : public OVSingleton<MainMenuBadgeManager> {
public:
    void Set(std::map<EMAIN_MENU_ID, int> dicInfo) { dicMainMenuBadge = std::move(dicInfo); }
    /// Nothing about that mode is new to the player any more.
    void Played(CommonDefine::GameMode mode);
    /// The player has looked at what was new behind that entry. A sale goes on.
    void Seen(EMAIN_MENU_ID entry);
    /// Does anybody ask to be a friend? The web API knows it only as of the sign-in.
    void Asked(bool isAsked);
    int  Get(EMAIN_MENU_ID id) const {
         const auto found = dicMainMenuBadge.find(id);
         return found == dicMainMenuBadge.end() ? 0 : found->second;
    }

private:
    std::map<EMAIN_MENU_ID, int> dicMainMenuBadge;
};

}  // namespace bowling
