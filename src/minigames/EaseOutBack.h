#pragma once

namespace bowling {

/// How reels and wheels come to rest: it arrives after two thirds of the time, goes 0.8 % of the way too far, and settles. Both
/// from 0 to 1.
constexpr double EaseOutBack(double time) {
    const double left = time - 1;
    return left * left * (1.5 * left + 0.5) + 1;
}

}  // namespace bowling
