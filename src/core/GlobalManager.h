// The film between two games: is it being fetched ahead, or waiting already?
#pragma once

namespace bowling {

struct GlobalManager {
    inline static bool IsCashingStart = false, IsCashed = false;
};

}  // namespace bowling
