// What comes up after a match, one behind the other.
#pragma once

#include "core/define/Shop.h"

namespace bowling::AfterGamePopups {

/// After a match against somebody.
void OpenAll();

// ---- one at a time, for games alone and for cups
void OpenFriendBattle();  ///< somebody has asked for a battle meanwhile
void OpenLevelUp();
void OfferFriendBattle();            ///< with a friend who has come online meanwhile
void OpenLevelUpOrBall(int levels);  ///< tells of a ball that the new levels have unlocked, if there is one
/// Not while a beginner is still learning.
void OpenHotDeals(CommonDefine::HotDealShowLocation place = CommonDefine::HotDealShowLocation::Result);

}  // namespace bowling::AfterGamePopups
