#include "server/week/SeasonClock.h"

namespace bowling {

constexpr double ShortestChange = 3;  // seconds in which everybody has heard that the season closes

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
