#pragma once

#include "engine/objects/Action.h"

namespace bowling {

namespace OrventoGS2C {
class Stub;
}

/// Somebody else may hear along with the game: a receiver of the server's messages is bound, and about to get its first one.
inline engine::Event<OrventoGS2C::Stub&> Listening;

}  // namespace bowling
