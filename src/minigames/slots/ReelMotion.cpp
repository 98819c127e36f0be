/*
 * Moves a reel frame by frame as a whole symbol count plus a fraction from 0 up to 1. Turn or Land
 * picks the mode, Advance carries it on, and position changes go through MoveTo, which also
 * records the way covered.
 */
#include "minigames/slots/ReelMotion.h"

#include "minigames/EaseOutBack.h"

#include <algorithm>
#include <cmath>

namespace bowling {

void ReelMotion::Turn() {
    isFree    = true;
    isLanding = false;
}

void ReelMotion::StopNow() {
    isFree = isLanding = false;
    // Rounds up to the next symbol. MoveTo counts that jump as way covered, so passed is cleared
    // after it.
    MoveTo(whole + (rest > 0), 0);
    passed = 0;
}

void ReelMotion::Land(int symbol, double seconds) {
    constexpr int FullTurns = 8;
    const int64_t wanted    = (std::ranges::find(order, symbol) - order.begin()) % Symbols;
    // Ends 43 to 53 symbols ahead. With whole 100 and wanted 1: 100 + 48 + 1 - 4 = 145, and 145 %
    // 6 is 1.
    target                  = whole + FullTurns * Symbols + wanted - whole % Symbols;
    distance                = static_cast<double>(target - whole) - rest;
    duration                = seconds;
    elapsed                 = 0;
    isFree                  = false;
    isLanding               = true;
}

bool ReelMotion::Advance(double seconds) {
    constexpr double Speed = 15 * Symbols;  // symbols a second
    passed                 = 0;
    if (isFree) {
        const double to = rest + Speed * seconds, full = std::floor(to);
        MoveTo(whole + static_cast<int64_t>(full), to - full);
    }
    if (!isLanding) return false;
    elapsed += seconds;
    if (elapsed >= duration) {
        MoveTo(target, 0);
        isLanding = false;
        return true;
    }
    const double missing = distance * (1 - EaseOutBack(elapsed / duration)), full = std::ceil(missing);  // below 0: too far
    // Missing 2.3 gives target - 3 and rest 0.7; missing -0.4 gives target and rest 0.4.
    MoveTo(target - static_cast<int64_t>(full), full - missing);
    return false;
}

void ReelMotion::MoveTo(int64_t newWhole, double newRest) {
    passed = static_cast<double>(newWhole - whole) + newRest - rest;
    whole  = newWhole;
    rest   = newRest;
}

int ReelMotion::SymbolAt(int row) const { return order[static_cast<size_t>(((whole + row) % Symbols + Symbols) % Symbols)]; }

}  // namespace bowling
