/*
 * Works out how the house's people climb each ranking in a week. Each person gets a Way, his
 * standing after every success in order of time, drawn from a Luck made of the week's number, the
 * ranking and his id. At then turns such ways into a sorted list for one moment, by taking from
 * each the last standing reached by then. So nobody has to be moved as time passes: asking with a
 * later time is enough.
 */
#include "server/week/Regulars.h"

#include "core/CommonDefine.h"
#include "core/ShardConfigInfo.h"
#include "modes/challenge/WeeklyChallengeScore.h"
#include "modes/stages/StageInfoManager.h"
#include "server/rooms/HousePeople.h"
#include "server/rooms/Luck.h"

namespace bowling {

constexpr int    MostGames = 50, MostCupMatches = 25, Hour = 60 * 60;
constexpr size_t PeopleInGroup = 30;

namespace {

/// What the luck of a week is for: a league has a number a group.
enum Ranking { Map = 0, Cups = 1000, Rush = 2000, Leagues = 10'000 };

/// So many successes, if nth(1) and so on tells what each brings. The first hour brings everybody the first one, so that no list
/// stays empty for long.
template <class Points>
Regulars::Way Climb(const HousePerson& person, int level, Luck& luck, const Regulars::Week& week, int64_t successes, Points nth) {
    std::vector<int64_t> times = {week.begins + luck(Hour)};
    while (static_cast<int64_t>(times.size()) < successes) times.push_back(week.begins + luck(7 * CommonDefine::DaytoSec));
    // The success of the first hour need not be the earliest, and At searches by time, so the
    // times must be in order.
    std::ranges::sort(times);
    Entrant       who{.pid = person.Pid(), .level = level, .country = CountryOf(person.country)};
    Regulars::Way way;
    for (const int64_t time : times) {
        // Each entry holds the sums so far: points of 3, 5 and 2 give scores of 3, 8 and 10 with
        // wins of 1, 2 and 3.
        who.score += nth(++who.wins);
        who.time = time;
        way.push_back(who);
    }
    return way;
}

}  // namespace

std::vector<Regulars::Way> Regulars::InLeague(const MyLeagueInfo& league, int group, const Week& week) {
    // They play in the dearest halls that are open to them. In the lowest league these are the first two, and both are liked.
    const bool           isLowest = league.nLvMin <= 1;
    std::vector<int64_t> prizes;
    for (const auto& stage : StageInfoManager::Instance()->GetStageInfos(CommonDefine::StageType::Matching))
        if (stage->reqLevel <= league.nLvMin) prizes.push_back(stage->FinalWinChip(2 * stage->entryChip));
    std::ranges::sort(prizes, std::greater());
    prizes.resize(std::min<size_t>(prizes.size(), 3));
    // Without a hall there would be no prize to pick below.
    if (prizes.empty()) return {};

    // Keeps the groups of different leagues apart: group 12 of league 3 has the number 30012.
    const int                       ranking = Leagues * league.nID + group;
    Luck                            choice(week.number, ranking, 0);
    std::vector<const HousePerson*> people;
    for (const HousePerson& person : HousePeople()) people.push_back(&person);
    // Shuffles by swapping each place with itself or a later one, so nobody comes twice among the
    // first thirty. Each group draws from all people anew.
    for (size_t i = 0; i < people.size(); ++i)
        std::swap(people[i], people[i + static_cast<size_t>(choice(static_cast<int64_t>(people.size() - i)))]);
    people.resize(std::min(people.size(), PeopleInGroup));

    std::vector<Way> ways;
    for (const HousePerson* person : people) {
        Luck      luck(week.number, ranking, person->id);
        // At most 31 levels from the lowest one on: a league from 10 to 19 gives 10 to 19, one
        // from 50 to 200 gives 50 to 80.
        const int levels = std::min(league.nLvMax - league.nLvMin, 30) + 1,
                  level  = league.nLvMin + static_cast<int>(luck(levels));
        const auto halls = static_cast<int64_t>(prizes.size());
        ways.push_back(Climb(*person, level, luck, week, 1 + luck.Rarely(MostGames),
                             [&](int) { return prizes[static_cast<size_t>(isLowest ? luck(halls) : luck.Rarely(halls))]; }));
    }
    return ways;
}

std::vector<Regulars::Way> Regulars::OnMap(const Week& week) {
    constexpr int    BestLevel = 40, BetterBy = 40;
    const int        challenges = ShardConfigInfo::Instance()->ChallengeTotalCount();
    std::vector<Way> ways;
    for (const HousePerson& person : HousePeople()) {
        Luck      luck(week.number, Map, person.id);
        const int level = 1 + static_cast<int>(luck(BestLevel));
        // The running number of his wins is the challenge, so he clears them in turn from the
        // first, and wins is how many he has cleared.
        ways.push_back(Climb(person, level, luck, week, 1 + luck.Rarely(challenges), [&](int challenge) {
            return WeeklyChallengeScore::Instance()->GetWeeklyChallengeScore(challenge) + luck.Rarely(BetterBy);
        }));
    }
    return ways;
}

std::vector<Regulars::Way> Regulars::InCups(const Week& week) {
    constexpr int    BestLevel = 40;
    std::vector<Way> ways;
    for (const HousePerson& person : HousePeople()) {
        Luck      luck(week.number, Cups, person.id);
        const int level = 1 + static_cast<int>(luck(BestLevel));
        ways.push_back(Climb(person, level, luck, week, 1 + luck.Rarely(MostCupMatches), [](int) { return 1; }));
    }
    return ways;
}

/// A usual run of a minute stands in the middle.
std::vector<Regulars::Way> Regulars::InRush(const Week& week) {
    constexpr int    BestLevel = 40, First = 3'000, Best = 60'000, MostRecords = 6;
    std::vector<Way> ways;
    for (const HousePerson& person : HousePeople()) {
        Luck          luck(week.number, Rush, person.id);
        const int     level   = ShardConfigInfo::Instance()->BowlingRushOpenLevel() + static_cast<int>(luck(BestLevel));
        // `better` needs `records`, so that is drawn first. After n records the score is First + n
        // * better: a draw of 12000 with 4 records gives steps of 3000 and scores of 6000, 9000,
        // 12000 and 15000.
        const int64_t records = 1 + luck(MostRecords), better = luck.Rarely(Best - First) / records;
        ways.push_back(
            Climb(person, level, luck, week, records, [&](int record) { return record == 1 ? First + better : better; }));
    }
    return ways;
}

std::vector<Entrant> Regulars::At(const std::vector<Way>& ways, int64_t time, bool isByWins) {
    std::vector<Entrant> all;
    for (const Way& way : ways)
        if (const auto next = std::ranges::upper_bound(way, time, {}, &Entrant::time); next != way.begin())
            all.push_back(*std::prev(next));
    // Has to happen before the sort, or the order would still be that of the points.
    if (isByWins)
        for (Entrant& who : all) who.score = who.wins;
    std::ranges::sort(all, [](const Entrant& a, const Entrant& b) { return a.IsBefore(b); });
    return all;
}

}  // namespace bowling
