#pragma once

#include "server/rooms/HousePeople.h"

#include <cstdint>
#include <map>

namespace bowling {

/// When the house's people are there: six hours a day, in visits of 20 to 90 minutes. The date and their numbers decide about it,
/// so that a server that was off has missed nothing. Two of the town have not come for weeks. All times are Unix seconds.
class HouseDays {
public:
    /// Without life of their own they come only when they are called, and answer at once.
    explicit HouseDays(bool areAlive) : areAlive(areAlive) {}
    HouseDays();

    bool AreAlive() const { return areAlive; }
    bool IsThere(const HousePerson& person, int64_t now) const;
    /// Whoever is there came then.
    int64_t LastSeen(const HousePerson& person, int64_t now) const;
    bool    IsAsleep(const HousePerson& person) const;

    /// He comes at once, stays until then, and is away until his own next visit; until now sends him away.
    void Call(const HousePerson& person, int64_t until) { called[person.id] = until; }
    /// Somebody wants something of him: he comes if he is away, and does not leave before a minute after that.
    void Keep(const HousePerson& person, int64_t now, int64_t until) {
        if (areAlive && !(IsThere(person, now) && IsThere(person, until))) Call(person, until + 60);
    }
    /// Who has come or gone since it was asked last.
    std::vector<const HousePerson*> Changes(int64_t now);

private:
    struct Visit {
        int64_t begin = 0, end = 0;
    };
    using Day = std::vector<Visit>;

    static Day VisitsOf(const HousePerson& person, int64_t day);
    /// The last one that has begun.
    Visit LastVisitOf(const HousePerson& person, int64_t now) const;

    bool                                           areAlive;
    std::map<int, int64_t>                         called;  // until when
    std::map<int, bool>                            known;   // whether they are there
    mutable std::map<int, std::pair<int64_t, Day>> days;    // the last one that somebody has asked for
};

}  // namespace bowling
