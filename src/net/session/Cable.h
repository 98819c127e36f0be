#pragma once

#include <chrono>

namespace bowling {

/// For scripts and tests: as if somebody had pulled this process's cable. All connections break, and new ones too, until it is
/// back in so long. Returns at once.
void PullCable(std::chrono::milliseconds time);

}  // namespace bowling
