#pragma once

namespace bowling {

/// Measures how fast the alley is drawn and prints one line of JSON.
int BenchAlley();

}  // namespace bowling
