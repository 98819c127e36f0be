#pragma once

namespace bowling {

/// Frames a second of the slot machine, at rest and with three reels at full speed.
int BenchSlots();

}  // namespace bowling
