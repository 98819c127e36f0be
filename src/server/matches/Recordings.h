#pragma once

#include "engine/formats/Json.h"
#include "server/matches/Rival.h"

#include <deque>
#include <map>

namespace bowling {

/// Throws that were really thrown, by the lane and the pins that they found. Some come with the game (`--record-throws` makes
/// them), others from players' clients.
class Recordings {
public:
    using Throw  = std::shared_ptr<const Rival::Throw>;
    using Throws = std::vector<Throw>;

    Recordings();

    /// A frame as clients upload it: measured as they measure what they replay. False if it is not fit to be shown again. Of what
    /// does not come with the game, only the newest throws are kept.
    bool Learn(const engine::Json& frame, int pins);
    /// Those of a lane with that layout, on which these pins stood.
    const Throws& Of(int layout, const std::vector<bool>& standing) const;

private:
    using Place = std::pair<int, std::vector<bool>>;  // layout and standing pins

    std::map<Place, Throws>             throws;
    std::deque<std::pair<Place, Throw>> learnt;  // those of players, the oldest first
};

}  // namespace bowling
