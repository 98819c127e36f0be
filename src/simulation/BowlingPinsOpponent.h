// The rack on the opponent's lane of quick fire.
#pragma once

#include "simulation/BowlingPins.h"

namespace bowling {

class BowlingPinsOpponent final : public BowlingPins {};

}  // namespace bowling
