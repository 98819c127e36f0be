#pragma once

namespace bowling {

/// Plays throws of the offline game with all that is on the screen and prints one line of JSON: how fast they are drawn, what
/// the game's own work is, when the first picture came and how much memory it takes.
int BenchAlley();

}  // namespace bowling
