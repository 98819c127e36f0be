// Where the game sends its players outside itself.
#pragma once

#include "engine/objects/Action.h"

namespace bowling {

/// Its page in the store.
void OpenStorePage();
/// A letter to the support that says whose game it is, and which version. Where no mail can be written the player reads the
/// address, and `read` runs afterwards.
void OpenSupportMail(const engine::Action<>& read = {});

}  // namespace bowling
