/*
 * Keeps a ranking twice, as a sorted vector for places and walks and as a map by pid. The map's
 * copy is the key with which Put and Remove find the old entry in the vector by binary search, so
 * both must change together. The house's people are merged in only while PlaceOf or Walk runs.
 */
#include "server/week/Standing.h"

#include <algorithm>

namespace bowling {

std::string TextOf(CountryCode country) { return country[0] ? std::string(country.begin(), country.end()) : ""; }

static auto PlaceFor(auto&& all, const Entrant& who) {
    return std::ranges::lower_bound(all, who, [](const Entrant& a, const Entrant& b) { return a.IsBefore(b); });
}

void Standing::Put(const Entrant& who) {
    const auto [known, isNew] = byPid.try_emplace(who.pid, who);
    if (isNew) {
        sorted.insert(PlaceFor(sorted, who), who);
        return;
    }
    // Only those move whom he passes.
    const auto from = PlaceFor(sorted, std::exchange(known->second, who)), to = PlaceFor(sorted, who);
    // The old entry still stands while `to` is sought, so a fall ends one before it: from 1 to 4,
    // entries 2 and 3 move up and he lands at 3.
    if (to > from) {
        std::rotate(from, from + 1, to);
        *(to - 1) = who;
    } else {
        std::rotate(to, from, from + 1);
        *to = who;
    }
}

void Standing::Remove(int pid) {
    const auto known = byPid.find(pid);
    if (known == byPid.end()) return;
    sorted.erase(PlaceFor(sorted, known->second));
    byPid.erase(known);
}

const Entrant* Standing::Find(int pid) const {
    const auto known = byPid.find(pid);
    return known == byPid.end() ? nullptr : &known->second;
}

size_t Standing::PlaceOf(int pid, People people) const {
    const Entrant* who = Find(pid);
    if (!who) return 0;
    // With two players and three people ahead of him he is sixth.
    return static_cast<size_t>(PlaceFor(sorted, *who) - sorted.begin() + (PlaceFor(people, *who) - people.begin())) + 1;
}

void Standing::Walk(People people, const std::function<bool(const Entrant&)>& visit) const {
    auto player = sorted.begin();
    auto person = people.begin();
    while (player != sorted.end() || person != people.end()) {
        const bool isPlayer = person == people.end() || (player != sorted.end() && player->IsBefore(*person));
        if (!visit(isPlayer ? *player++ : *person++)) return;
    }
}

}  // namespace bowling
