#pragma once

#include <string>

namespace bowling {

/// Measures how fast the alley is drawn and prints one line of JSON.
int BenchAlley();
/// Draws it from behind the ball, or from near the pins as after a strike.
int DrawAlley(const std::string& pngFile, bool strike);

}  // namespace bowling
