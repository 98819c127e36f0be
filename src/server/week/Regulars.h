#pragma once

#include "data/rankings/RankManager.h"

namespace bowling {

/// Somebody in a ranking. Of two with the same score the one who had it first stands higher.
struct Entrant {
    int     pid = 0, level = 1;
    int     wins  = 0;  ///< won matches, or cleared challenges
    int64_t score = 0;
    int64_t time  = 0;  ///< of his last point, in Unix seconds
};

/// The house's people in the rankings of a week. Each climbs at his own pace. The week's number and his own decide all that he
/// does, so nothing of it is stored, and a server that was off has missed nothing.
class Regulars {
public:
    struct Week {
        int     number = 0;
        int64_t begins = 0, now = 0;  ///< Unix seconds
    };
    /// The chips that they have won.
    std::vector<Entrant> InLeague(const MyLeagueInfo& league, const Week& week) const;
    /// The best scores of the challenges that they have cleared.
    std::vector<Entrant> OnMap(const Week& week) const;

    /// How others see one of them. False if it is none of them.
    bool Describe(int pid, CRankingUserData& row) const;
};

}  // namespace bowling
