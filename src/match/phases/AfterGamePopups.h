// What comes up after a match, one behind the other.
#pragma once

namespace bowling::AfterGamePopups {

/// After a match against somebody.
void OpenAll();

// ---- one at a time, for games alone and for cups
void OpenFriendBattle();  ///< somebody has asked for a battle meanwhile
void OpenLevelUp();
void OpenLevelUpOrBall();  ///< tells of a ball that the new level has unlocked, if there is one
void OpenHotDeals();       ///< not while a beginner is still learning

}  // namespace bowling::AfterGamePopups
