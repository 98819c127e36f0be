// The layout of a trick shot.
#pragma once

#include <array>

namespace bowling {

struct TrickShotInfo {
    /// Where each pin stands on the lane's fine grid; -1 for its own spot.
    std::array<int, 10> PinPos{-1, -1, -1, -1, -1, -1, -1, -1, -1, -1};
};

}  // namespace bowling
