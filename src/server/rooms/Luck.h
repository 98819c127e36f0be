#pragma once

#include <cstdint>
#include <random>

namespace bowling {

/// What one of the house's people does by chance. The same numbers bring the same luck, so that nothing of it need be stored. A
/// standard distribution would draw other numbers with other compilers.
class Luck {
public:
    Luck(int when, int what, int person) {
        std::seed_seq seed{when, what, person};
        draw.seed(seed);
    }
    /// From 0 to one less.
    int64_t operator()(int64_t count) { return static_cast<int64_t>(draw()) % count; }
    /// The same, but few come far.
    int64_t Rarely(int64_t count) { return count * (*this)(100) * (*this)(100) / 10'000; }

private:
    std::mt19937 draw;
};

}  // namespace bowling
