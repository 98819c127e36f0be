#pragma once

#include <cstddef>

namespace engine {

/// What the program has asked of memory so far, on this thread: a frame in which nothing happens asks for nothing.
struct Allocations {
    size_t count = 0, bytes = 0;

    static const Allocations& SoFar();
};

}  // namespace engine
