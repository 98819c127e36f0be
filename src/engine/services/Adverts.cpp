#include "engine/services/Adverts.h"

namespace engine {

namespace {

/// Silent: no film ever becomes ready.
template <class Kind>
class ShortFilms final : public Kind, StandIn {
    using Result  = Adverts::Result;
    using Content = Adverts::Content;

public:
    explicit ShortFilms(const char* name) : StandIn(name) {}
    bool    IsSupported() const override { return true; }
    void    Start(const std::string&, bool) override { isStarted = true; }
    bool    IsStarted() const override { return isStarted; }
    void    SetConsent(const std::string&, bool) override {}
    bool    IsReady(const std::string&) const override { return isStarted && CurrentMood() != Mood::IsSilent; }
    Content ContentOf(const std::string& placement) const override {
        return IsReady(placement) ? Content::Showable : Content::None;
    }
    void Show(const std::string&, Action<Result> finished) override {
        Answer([finished](bool isSuccess) { finished(isSuccess ? Result::Finished : Result::Failed); });
    }

private:
    bool isStarted = false;
};

}  // namespace

std::unique_ptr<RewardedVideos> RewardedVideos::MakeStandIn() {
    return std::make_unique<ShortFilms<RewardedVideos>>("RewardedVideos");
}
std::unique_ptr<Interstitials> Interstitials::MakeStandIn() {
    return std::make_unique<ShortFilms<Interstitials>>("Interstitials");
}

}  // namespace engine
