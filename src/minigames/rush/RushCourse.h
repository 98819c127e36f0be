// Which lanes a run of the bowling rush leads over, and how far one can come on them. Client and server read the same.
#pragma once

#include "minigames/rush/RolltheBallHurdleInfoManager.h"

namespace bowling {

class RushCourse {
public:
    static constexpr float LaneLength = 72, FirstRow = 4, RowLength = 1.5f;

    /// The next lane has one of these layouts.
    struct Choice {
        int first = 1, last = 1;
    };
    Choice Next();

private:
    BowlingRushLaneInfo stretch = RolltheBallHurdleInfoManager::Instance()->GetLaninfo(1);
    int                 number = 1, laid = 0;
};

namespace RushScore {

/// What so many metres are worth.
int OfDistance(int metres);

struct Reached {
    int distance = 0, pins = 0, chips = 0;
};
/// The most that anybody can have reached who started so many seconds ago and says that he has come so many metres far: on the
/// fastest way he takes all that lies there.
Reached Most(double seconds, int metres);

}  // namespace RushScore
}  // namespace bowling
