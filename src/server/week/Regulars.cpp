#include "server/week/Regulars.h"

#include "core/CommonDefine.h"
#include "core/ShardConfigInfo.h"
#include "modes/challenge/WeeklyChallengeScore.h"
#include "modes/stages/StageInfoManager.h"
#include "server/rooms/HousePeople.h"
#include "server/rooms/Luck.h"

namespace bowling {

constexpr int MostGames = 50, Hour = 60 * 60;

bool Regulars::Describe(int pid, CRankingUserData& row) const {
    const HousePerson* person = HousePersonAt(pid);
    if (!person) return false;
    row.UserUID     = {person->Alias()};
    row.Nick        = person->name;
    row.CountryCode = person->country;
    row.FacebookUID = std::to_string(person->id);
    return true;
}

namespace {

/// Whom the week finds where after so many successes, if nth(1) and so on tells what each brings. The first hour brings everybody
/// the first one, so that no list stays empty for long.
template <class Points>
Entrant Climb(Luck& luck, const Regulars::Week& week, int64_t successes, Points nth) {
    std::vector<int64_t> times = {week.begins + luck(Hour)};
    while (static_cast<int64_t>(times.size()) < successes) times.push_back(week.begins + luck(7 * CommonDefine::DaytoSec));
    std::ranges::sort(times);
    Entrant who;
    for (const int64_t time : times) {
        if (time > week.now) break;
        who.score += nth(++who.wins);
        who.time = time;
    }
    return who;
}

}  // namespace

std::vector<Entrant> Regulars::InLeague(const MyLeagueInfo& league, const Week& week) const {
    // They play in the dearest halls that are open to them.
    std::vector<int64_t> prizes;
    for (const auto& stage : StageInfoManager::Instance()->GetStageInfos(CommonDefine::StageType::Matching))
        if (stage->reqLevel <= league.nLvMin) prizes.push_back(stage->FinalWinChip(2 * stage->entryChip));
    std::ranges::sort(prizes, std::greater());
    prizes.resize(std::min<size_t>(prizes.size(), 3));
    if (prizes.empty()) return {};

    std::vector<Entrant> all;
    for (const HousePerson& person : HousePeople()) {
        Luck      luck(week.number, league.nID, person.id);
        const int levels = std::min(league.nLvMax - league.nLvMin, 30) + 1,
                  level  = league.nLvMin + static_cast<int>(luck(levels));
        Entrant who      = Climb(luck, week, 1 + luck.Rarely(MostGames),
                                 [&](int) { return prizes[static_cast<size_t>(luck.Rarely(static_cast<int64_t>(prizes.size())))]; });
        who.pid          = person.Pid();
        who.level        = level;
        if (who.wins) all.push_back(who);
    }
    return all;
}

std::vector<Entrant> Regulars::OnMap(const Week& week) const {
    constexpr int        Map = 0, BestLevel = 40, BetterBy = 40;
    const int            challenges = ShardConfigInfo::Instance()->ChallengeTotalCount();
    std::vector<Entrant> all;
    for (const HousePerson& person : HousePeople()) {
        Luck      luck(week.number, Map, person.id);
        const int level = 1 + static_cast<int>(luck(BestLevel));
        Entrant   who   = Climb(luck, week, 1 + luck.Rarely(challenges), [&](int challenge) {
            return WeeklyChallengeScore::Instance()->GetWeeklyChallengeScore(challenge) + luck.Rarely(BetterBy);
        });
        who.pid         = person.Pid();
        who.level       = level;
        if (who.wins) all.push_back(who);
    }
    return all;
}

}  // namespace bowling
