// What the phases of all matches set up in the same way.
#pragma once

#include "match/phases/OwnPlayer.h"

namespace bowling {

/// An empty roster with the player in it, an alley without obstacles, and the gutters open.
void ReadyAlley(const PlayerInfo& me);

/// Somebody waits for the match: what lies over the screens before it does not hold it up. Only a purchase is finished first.
void ClearWayToMatch();

/// The lane beside mine, on which the rival of a quick-fire match throws.
void ShowRivalLane(bool isShown);

}  // namespace bowling
