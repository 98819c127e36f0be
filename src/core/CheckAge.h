// Asks for the player's age where the law wants it.
#pragma once

#include "core/SceneComponent.h"

namespace bowling {

class CheckAge final : public SceneComponent {};

}  // namespace bowling
