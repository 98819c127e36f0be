/*
 * Draws all numbers from one generator, seeded by the system at first use until Seed restarts its
 * sequence.
 */
#include "engine/math/Random.h"

#include <random>

namespace engine::Random {

static std::mt19937_64& Source() {
    static std::mt19937_64 source{std::random_device{}()};
    return source;
}

void     Seed(uint64_t seed) { Source().seed(seed); }
uint64_t Bits() { return Source()(); }

int Range(int lo, int hi) {
    if (hi <= lo) return lo;
    // Widened first, as hi - lo can overflow an int.
    const auto width = static_cast<uint64_t>(static_cast<int64_t>(hi) - lo);
    return static_cast<int>(lo + static_cast<int64_t>(Bits() % width));
}

float Range(float lo, float hi) {
    // 53 bits fit a double exactly; dividing by their maximum lets share reach 1.
    const double share = static_cast<double>(Bits() >> 11) / static_cast<double>((1ull << 53) - 1);
    return static_cast<float>(lo + (static_cast<double>(hi) - lo) * share);
}

}  // namespace engine::Random
