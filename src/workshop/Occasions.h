// What brings each screen in the game, made up for whoever wants to look at them all.
#pragma once

#include "ui/PrefabManager.h"

namespace bowling {

/// A game in its middle, which many screens tell about.
void SeatPlayers();
/// Opens the screen alone, as the game would in the mode to which it belongs, and waits until it can be looked at.
void OpenWithOccasion(PrefabManager::Entry screen);

}  // namespace bowling
