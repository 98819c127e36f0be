#pragma once

namespace bowling {

/// A machine plays the lanes of the bowling rush: as a good player, a usual one, the same with arrow keys, and a novice. Prints
/// for each layout how often it has stopped a good player, and how long half of the runs last. It fails if the usual player's run
/// is no fun, or if a layout stops more than every second good one.
int BenchRush();

}  // namespace bowling
