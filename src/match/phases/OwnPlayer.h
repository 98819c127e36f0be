// The player of this device, as a match shows him to everybody.
#pragma once

#include "protocol/RankingRecords.h"
#include "simulation/score/BowlingPlayer.h"

namespace bowling {

/// From the account, its equipment and its statistics as they are now, with his place in that ranking.
PlayerInfo OwnPlayer(RankingType ranking = RankingType::League);

}  // namespace bowling
