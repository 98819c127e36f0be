#pragma once

#include "protocol/Reward.h"
#include "server/matches/Bowler.h"

#include <map>
#include <memory>

namespace bowling {

/// The small goal of a match, as the server judges it.
struct Mission {
    int  id = 0, type = 0, target = 0;
    bool mustWin = false, isProgress = false;  ///< progress: every step on the way is told

    /// How far this game has come, at most to the target. Some goals can be reached only by the end.
    int ProgressOf(const Bowler& bowler, bool isTheEnd) const;
    /// Can a good bowler reach it in so many frames?
    bool IsWithin(int frames) const;
};

/// All goals that there are, and what the first, second, third one of a day earns.
class Missions {
public:
    static const Missions& Instance();

    /// None for an unknown one.
    const Mission* Find(int id) const;
    /// Any that can be reached in a game of so many frames; 0 if there are none.
    int Draw(int frames) const;
    /// Some players get other rewards: those of a trial.
    CReward RewardOf(int sequence, bool isInTrial) const;

private:
    Missions();

    std::map<int, std::shared_ptr<Mission>> missions;
    std::map<int, CReward>                  rewards, trialRewards;  // by their place in the day
};

}  // namespace bowling
