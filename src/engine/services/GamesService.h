#pragma once

#include "engine/objects/Action.h"
#include "engine/services/StandIn.h"

namespace engine {

/// Leaderboards and achievements that the machine's maker keeps for all games.
class GamesService {
public:
    virtual ~GamesService() = default;
    static std::unique_ptr<GamesService>
    MakeStandIn();  ///< there only while it is told to succeed; what is reported goes to the log

    virtual bool IsSupported() const                                            = 0;
    virtual void Activate()                                                     = 0;
    virtual void LogIn(Action<bool> done)                                       = 0;
    virtual bool IsLoggedIn() const                                             = 0;
    virtual void ReportScore(const std::string& leaderboard, int64_t score)     = 0;
    virtual void AddSteps(const std::string& achievement, int steps)            = 0;
    virtual void ReportProgress(const std::string& achievement, double percent) = 0;  ///< 100 unlocks it
    virtual void ShowLeaderboard(const std::string& leaderboard)                = 0;
    virtual void ShowAchievements()                                             = 0;
};

}  // namespace engine
