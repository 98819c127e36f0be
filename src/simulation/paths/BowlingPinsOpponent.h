// The rack on the opponent's lane of quick fire.
#pragma once

#include "simulation/pins/BowlingPins.h"

namespace bowling {

/// Its pins have no bodies: they only show how those of the rival fall.
class BowlingPinsOpponent final : public BowlingPins {};

}  // namespace bowling
