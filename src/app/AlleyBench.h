#pragma once

namespace bowling {

/// Measures how fast the alley is drawn and prints one line of JSON.
int BenchAlley();
/// A throw of the offline game with all that is on the screen: frames a second, and the game's own work for one.
int BenchMatch();

}  // namespace bowling
