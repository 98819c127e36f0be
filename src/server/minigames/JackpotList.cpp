#include "server/minigames/JackpotList.h"

#include "core/CommonDefine.h"
#include "server/rooms/HousePeople.h"

#include <algorithm>
#include <random>
#include <tuple>

namespace bowling {

/// Cuts the list to its best places.
static void Rank(std::vector<JackpotList::Entry>& all) {
    const auto order = [](const JackpotList::Entry& who) { return std::tuple(-who.score, who.time, who.pid); };
    const auto end   = all.begin() + static_cast<ptrdiff_t>(std::min(all.size(), JackpotList::Places));
    std::ranges::partial_sort(all, end, {}, order);
    all.erase(end, all.end());
}

/// The first game of each brings a usual score, and falls into the first hour, so that the list is soon full. What follows are
/// the rare games that are better than all before.
JackpotList::JackpotList(int season, int64_t begins) {
    constexpr int Hour = 60 * 60, Week = 7 * CommonDefine::DaytoSec, FewestSteps = 5, MostSteps = 22;
    for (const HousePerson& person : HousePeople()) {
        std::seed_seq seed{season, person.id};
        std::mt19937  chance(seed);
        const auto    draw = [&chance](int count) { return static_cast<int>(chance() % static_cast<unsigned>(count)); };

        std::vector<int64_t> times = {begins + draw(Hour)};
        for (int more = FewestSteps + draw(MostSteps - FewestSteps + 1); more > 1; --more) times.push_back(begins + draw(Week));
        std::ranges::sort(times);

        Climber& climber = climbers.emplace_back(Climber{person.Pid(), {}});
        int      score   = 100 + draw(80);
        for (const int64_t time : times) {
            climber.steps.push_back({climber.pid, score, static_cast<int>(climber.steps.size()) + 1, time});
            score += 1 + 27 * draw(100) * draw(100) / 10'000;
        }
    }
}

void JackpotList::Enter(const Entry& player) {
    std::erase_if(players, [&](const Entry& one) { return one.pid == player.pid; });
    players.push_back(player);
    Rank(players);
}

std::vector<JackpotList::Entry> JackpotList::At(int64_t time) const {
    std::vector<Entry> all = players;
    for (const Climber& climber : climbers) {
        const auto next = std::ranges::upper_bound(climber.steps, time, {}, &Entry::time);
        if (next != climber.steps.begin()) all.push_back(*std::prev(next));
    }
    Rank(all);
    return all;
}

}  // namespace bowling
