/*
 * Answers sign-in through the delayed queue of StandIn and turns scores, steps, progress and the
 * two screens into log lines. The usual mood is Fails, so the service counts as unsupported until
 * SetMood tells "GamesService" to succeed.
 */
#include "engine/services/GamesService.h"

#include "engine/log/Log.h"

namespace engine {

namespace {

class LoggedGames final : public GamesService, StandIn {
public:
    LoggedGames() : StandIn("GamesService", Mood::Fails) {}
    bool IsSupported() const override { return CurrentMood() == Mood::Succeeds; }
    void Activate() override {}
    void LogIn(Action<bool> done) override {
        Answer([this, done](bool isSuccess) { done(isLoggedIn = isSuccess); });
    }
    // A login that succeeded stops counting while the mood is not Succeeds and counts again when
    // it returns, since the flag itself is kept.
    bool IsLoggedIn() const override { return isLoggedIn && IsSupported(); }
    void ReportScore(const std::string& leaderboard, int64_t score) override {
        LogInfo("games service: ", score, " on leaderboard ", leaderboard);
    }
    void AddSteps(const std::string& achievement, int steps) override {
        LogInfo("games service: ", steps, " steps on ", achievement);
    }
    void ReportProgress(const std::string& achievement, double percent) override {
        LogInfo("games service: ", achievement, " at ", percent, "%");
    }
    void ShowLeaderboard(const std::string& leaderboard) override {
        LogInfo("games service: would show leaderboard ", leaderboard);
    }
    void ShowAchievements() override { LogInfo("games service: would show the achievements"); }

private:
    bool isLoggedIn = false;
};

}  // namespace

std::unique_ptr<GamesService> GamesService::MakeStandIn() { return std::make_unique<LoggedGames>(); }

}  // namespace engine
