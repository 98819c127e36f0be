/*
 * Takes a season through its end in two steps: Move reports Closes when the Unix end has come,
 * then Ends after a wait on the house's clock.
 */
#include "server/week/SeasonClock.h"

namespace bowling {

constexpr double ShortestChange = 3;  // seconds in which everybody has heard that the season closes

void SeasonClock::Open(int64_t start, int64_t end) {
    constexpr int64_t Week = 7 * 24 * 60 * 60;
    // A start of 0 or in the future gives way to a full week before the end.
    begins                 = start > end - Week && start <= UnixNow() ? start : end - Week;
    ends                   = end;
    closing                = -1;
}

double SeasonClock::NextDue(bool isPlayed) const {
    if (!IsClosing()) return house.Now() + static_cast<double>(SecondsLeft()) * house.pace;
    return closing + (isPlayed ? longestChange : ShortestChange);
}

SeasonClock::Event SeasonClock::Move(bool isPlayed) {
    if (NextDue(isPlayed) > house.Now()) return Event::None;
    if (IsClosing()) return Event::Ends;
    closing = house.Now();
    return Event::Closes;
}

}  // namespace bowling
