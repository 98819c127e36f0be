#pragma once

#include "server/rooms/House.h"

namespace bowling {

/// The end of what all play at once, be it a week's map or a jackpot. At first nobody begins a game any more, but those that run
/// still count; after them the next season opens.
class SeasonClock {
public:
    enum class Event { None, Closes, Ends };

    /// So many seconds may running games keep the next season waiting.
    SeasonClock(const House& house, double longestChange) : house(house), longestChange(longestChange) {}

    /// It began at `start`, which may be unknown: then it is a week long. One after an end by hand is shorter.
    void Open(int64_t start, int64_t end);
    /// Now, and not when it is due.
    void EndNow() { ends = std::min(ends, UnixNow()); }
    /// The end could not be stored.
    void TryLater() { closing = house.Now() + longestChange; }

    int64_t Begins() const { return begins; }  ///< in Unix seconds
    int64_t Ends() const { return ends; }
    int64_t SecondsLeft() const { return std::max<int64_t>(0, ends - UnixNow()); }
    bool    IsClosing() const { return closing >= 0; }

    double NextDue(bool isPlayed) const;
    /// What the season has come to since the last time. Whoever hears of its end opens the next one, or tries later.
    Event Move(bool isPlayed);

private:
    const House& house;
    double       longestChange;
    int64_t      begins = 0, ends = 0;
    double       closing = -1;  // since when, by the house's clock; below 0 while the season runs
};

}  // namespace bowling
