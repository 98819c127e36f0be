#pragma once

#include <cstdint>
#include <vector>

namespace bowling {

/// Who leads a season of the jackpot. Players are there with their best games. The house's people climb through the week, each
/// at his own pace: all their steps are drawn when the season opens, so a look at any hour of it is a search.
class JackpotList {
public:
    struct Entry {
        int     pid = 0, score = 0, games = 0;
        int64_t time = 0;  ///< when he reached that score, in Unix seconds; of two equal ones the earlier stands higher
    };
    static constexpr size_t Places = 10;

    JackpotList() = default;
    JackpotList(int season, int64_t begins);

    /// A player's best game. Whoever else leads stays.
    void Enter(const Entry& player);
    /// The leading players, when some have gone.
    void SetPlayers(std::vector<Entry> best) { players = std::move(best); }

    /// The best ten, the first one first: the house's people as they were at that time, players as they are.
    std::vector<Entry> At(int64_t time) const;

private:
    struct Climber {
        int                pid = 0;
        std::vector<Entry> steps;  // in the order of time
    };
    std::vector<Climber> climbers;
    std::vector<Entry>   players;  // no more than can be seen
};

}  // namespace bowling
