#pragma once

#include "data/rankings/RankManager.h"
#include "server/week/Standing.h"

namespace bowling {

/// The house's people in the rankings of a week. Each climbs at his own pace. The week's number and his own decide all that he
/// does, so nothing of it is stored, and a server that was off has missed nothing.
class Regulars {
public:
    struct Week {
        int     number = 0;
        int64_t begins = 0;  ///< Unix seconds
    };

    /// Where somebody is after each of his successes.
    using Way = std::vector<Entrant>;

    /// The chips that they have won, each group with its own thirty people.
    static std::vector<Way> InLeague(const MyLeagueInfo& league, int group, const Week& week);
    /// The best scores of the challenges that they have cleared.
    static std::vector<Way> OnMap(const Week& week);
    /// Won matches of cups.
    static std::vector<Way> InCups(const Week& week);
    /// The best run of the bowling rush.
    static std::vector<Way> InRush(const Week& week);

    /// Where they stand at a time, the first place first; by score, or by how often they have succeeded.
    static std::vector<Entrant> At(const std::vector<Way>& ways, int64_t time, bool isByWins = false);
};

}  // namespace bowling
