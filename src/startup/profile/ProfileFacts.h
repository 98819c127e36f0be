// What a profile tells about a player, whoever he is.
#pragma once

#include "data/awards/AchievementInfoManager.h"
#include "engine/widgets/Sprite.h"

namespace bowling {

class BowlingPlayer;

struct ProfileFacts {
    struct Record {
        int   won = 0, played = 0;
        float percent = 0;
    };

    std::string              name, gameID, country;
    std::shared_ptr<Texture> picture;
    int                      level    = 0;
    float                    progress = 0;  ///< towards the next level, 0 to 1
    bool                     isVIP    = false;
    int                      league   = 0;  ///< 0: none yet

    Record  oneOnOne, tournament, trickShot, pin100, quickFire;
    int64_t totalWinning = 0;
    int     winStreak = 0, strikes = 0, spares = 0, weeklyClears = 0;

    int                                              ball = 0, pin = 0, lane = 0, interior = 0;  ///< in use
    int                                              awards = 0;
    std::vector<AchievementInfoManager::Achievement> latestAwards;

    static ProfileFacts OfMe();
    /// As the match knows him: whole percentages, and no strikes.
    static ProfileFacts Of(const BowlingPlayer& player);
};

}  // namespace bowling
