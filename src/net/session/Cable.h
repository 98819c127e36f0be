#pragma once

#include <chrono>

namespace bowling {

/// For scripts and tests: as if somebody had pulled this process's cable. All connections break at once, and new ones too, until
/// it is back in so long.
void PullCable(std::chrono::milliseconds time);
/// For scripts: so many seconds of the game's time pass until it hears what the server has said, as on a long line.
inline float lineDelay = 0;
/// No session gets through in the moment before a new connection breaks.
bool IsCableOut();

}  // namespace bowling
