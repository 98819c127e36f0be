#pragma once

namespace bowling {

/// Loads the theme and enters the first scene; the frames then do the rest.
void StartGame();

}  // namespace bowling
