/*
 * Signs in one fixed player through StandIn::Answer and lets the caller withdraw from logins still
 * under way.
 */
#include "engine/services/PlatformSignIn.h"

namespace engine {

namespace {

/// Supported only while it is told to succeed.
class NoPlatform final : public PlatformSignIn, StandIn {
public:
    NoPlatform() : StandIn("PlatformSignIn", Mood::Fails) {}
    bool IsSupported() const override { return CurrentMood() == Mood::Succeeds; }
    void LogIn(Action<const Identity&> done) override {
        // The answer remembers the round it was asked in. ForgetCallbacks raises round, so one
        // asked in round 0 is dropped in round 1; answers to Confirm still arrive.
        Answer([this, done, asked = round](bool isSuccess) {
            if (asked == round) done(isSuccess ? Identity{"player", "token", "nonce"} : Identity{});
        });
    }
    void ForgetCallbacks() override { ++round; }
    void Confirm(const std::string&, const std::string&, Action<Outcome, const std::string&> done) override {
        Answer([done](bool isSuccess) { done(isSuccess ? Outcome::SignedIn : Outcome::Faulted, isSuccess ? "player" : ""); });
    }

private:
    int round = 0;
};

}  // namespace

std::unique_ptr<PlatformSignIn> PlatformSignIn::MakeStandIn() { return std::make_unique<NoPlatform>(); }

}  // namespace engine
