// What the phases of all matches set up in the same way.
#pragma once

#include "match/phases/OwnPlayer.h"

namespace bowling {

/// An empty roster with the player in it, an alley without obstacles, and the gutters open.
void ReadyAlley(const PlayerInfo& me);

/// The lane beside mine, on which the rival of a quick-fire match throws.
void ShowRivalLane(bool isShown);

}  // namespace bowling
