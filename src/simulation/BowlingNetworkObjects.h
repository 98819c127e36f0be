// Samples the way of ball and pins for the opponent, and plays the opponent's.
#pragma once

#include "core/SceneComponent.h"

namespace bowling {

class BowlingNetworkObjects final : public SceneComponent {};

}  // namespace bowling
