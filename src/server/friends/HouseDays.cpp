/*
 * Works out when each of the house's people is there, from the date and his number alone, so that
 * nothing about visits has to be stored. VisitsOf lays out one day, LastVisitOf keeps the latest
 * day asked for in a cache for each person, and IsThere and LastSeen set that visit against a
 * call, which overrides it. Changes compares the result with what it found the time before.
 */
#include "server/friends/HouseDays.h"

#include "core/ShardConfigInfo.h"
#include "engine/storage/Settings.h"
#include "server/rooms/Luck.h"

namespace bowling {

constexpr int64_t Minute = 60, Hour = 60 * Minute, ADay = 24 * Hour;

HouseDays::HouseDays() : HouseDays(engine::Settings::Number("FriendsLife") != 0) {}

bool HouseDays::IsAsleep(const HousePerson& person) const { return person.id == 1012 || person.id == 1013; }

// Lengths are drawn until the six hours are used up, and the cap of left - Shortest leaves the
// last visit at least 20 minutes: with 100 minutes left, the next one takes 80 at most.
HouseDays::Day HouseDays::VisitsOf(const HousePerson& person, int64_t day) {
    constexpr int        Visits   = 1;
    constexpr int64_t    Shortest = 20 * Minute, Longest = 90 * Minute;
    Luck                 luck(static_cast<int>(day), Visits, person.id);
    int64_t              left = 6 * Hour;
    const int64_t        away = ADay - left;
    std::vector<int64_t> lengths, starts;
    while (left > Longest) {
        lengths.push_back(Shortest + luck(std::min(Longest, left - Shortest) - Shortest + 1));
        left -= lengths.back();
    }
    lengths.push_back(left);
    while (starts.size() < lengths.size()) starts.push_back(luck(away));
    std::ranges::sort(starts);
    Day     visits;
    // The starts are drawn within the 18 hours away and then pushed back by the visits before
    // them, so that visits cannot overlap or run past the day. Starts of 1:00 and 2:00 with
    // lengths of 30 and 60 minutes become 1:00 to 1:30 and 2:30 to 3:30.
    int64_t before = day * ADay;  // and the visits before
    for (size_t i = 0; i < starts.size(); ++i) {
        visits.push_back({before + starts[i], before + starts[i] + lengths[i]});
        before += lengths[i];
    }
    return visits;
}

HouseDays::Visit HouseDays::LastVisitOf(const HousePerson& person, int64_t now) const {
    const int64_t today = now / ADay;
    auto& [day, visits] = days[person.id];
    if (day != today) day = today, visits = VisitsOf(person, today);
    Visit last;
    for (const Visit& visit : visits)
        if (visit.begin <= now) last = visit;
    // An end of 0 means that none of today's visits has begun yet. Yesterday is computed without
    // touching the cache, which stays on today.
    return last.end ? last : VisitsOf(person, today - 1).back();
}

bool HouseDays::IsThere(const HousePerson& person, int64_t now) const {
    const auto call = called.find(person.id);
    if (call != called.end() && now < call->second) return true;
    if (!areAlive || IsAsleep(person)) return false;
    const Visit visit = LastVisitOf(person, now);
    // A visit that began before the call ran out does not count: called until 15:00, he is away at
    // 15:10 even if a visit runs from 14:50 to 15:30.
    return now < visit.end && (call == called.end() || visit.begin >= call->second);
}

int64_t HouseDays::LastSeen(const HousePerson& person, int64_t now) const {
    // Without life they were there yesterday: a client tells of friends whom the player has just missed.
    const int64_t away  = IsAsleep(person) ? (ShardConfigInfo::Instance()->SleepUserDayCount() + person.id % 10) * ADay
                          : areAlive       ? 0
                                           : ADay;
    const Visit   visit = LastVisitOf(person, now - away);
    // Somebody on a visit right now was last seen when it began; for the others the moment is
    // moved back by the days away and cannot be later than that.
    const int64_t usual = areAlive && now < visit.end ? visit.begin : std::min(visit.end, now - away);
    const auto    call  = called.find(person.id);
    return call == called.end() ? usual : std::max(usual, std::min(call->second, now));
}

std::vector<const HousePerson*> HouseDays::Changes(int64_t now) {
    std::vector<const HousePerson*> changed;
    for (const HousePerson& person : HousePeople()) {
        const bool isThere         = IsThere(person, now);
        const auto [last, isFirst] = known.try_emplace(person.id, isThere);
        // The first look at a person just records his state, so nobody is reported as changed
        // after a start.
        if (!isFirst && std::exchange(last->second, isThere) != isThere) changed.push_back(&person);
    }
    return changed;
}

}  // namespace bowling
