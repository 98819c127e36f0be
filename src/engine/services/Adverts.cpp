/*
 * Adverts that show nothing: a film's readiness and its end follow the mood kept by StandIn.
 * Nothing is ready before Start, and interstitials also need a successful Fetch before each Show
 * if IsReady is to hold.
 */
#include "engine/services/Adverts.h"

namespace engine {

namespace {

/// Silent: no film ever becomes ready.
template <class Kind>
class ShortFilms : public Kind, protected StandIn {
public:
    using Result  = Adverts::Result;
    using Content = Adverts::Content;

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
        // Readiness is not checked here; the answer alone decides between Finished and Failed, and
        // Skipped never occurs.
        Answer([finished](bool isSuccess) { finished(isSuccess ? Result::Finished : Result::Failed); });
    }

private:
    bool isStarted = false;
};

class FetchedFilms final : public ShortFilms<Interstitials> {
public:
    using ShortFilms::ShortFilms;
    // ContentOf in the base class calls this override, so an unfetched film is Content::None there
    // too.
    bool IsReady(const std::string& placement) const override { return isFetched && ShortFilms::IsReady(placement); }
    void Fetch(Action<bool> arrived) override {
        // The flag is set before arrived runs, so a callback that asks IsReady sees the new state.
        // A failed fetch also clears an earlier film.
        Answer([this, arrived](bool isSuccess) { arrived(isFetched = isSuccess); });
    }
    void Show(const std::string& placement, Action<Result> finished) override {
        // Cleared before the film ends, so a Fetch begun in finished keeps its result.
        isFetched = false;
        ShortFilms::Show(placement, finished);
    }

private:
    bool isFetched = false;
};

}  // namespace

std::unique_ptr<RewardedVideos> RewardedVideos::MakeStandIn() {
    return std::make_unique<ShortFilms<RewardedVideos>>("RewardedVideos");
}
std::unique_ptr<Interstitials> Interstitials::MakeStandIn() { return std::make_unique<FetchedFilms>("Interstitials"); }

}  // namespace engine
