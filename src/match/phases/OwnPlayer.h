// The player of this device, as a match shows him to everybody.
#pragma once

#include "simulation/score/BowlingPlayer.h"

namespace bowling {

/// From the account, its equipment and its statistics as they are now.
PlayerInfo OwnPlayer();

}  // namespace bowling
