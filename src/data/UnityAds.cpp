/*
 * Waits frame by frame until a film is ready, shows it and reports how it ended. Both kinds of
 * film share this path and differ in the service that Films returns. A failure goes to the
 * callback of the request, a watched or skipped film to eventBrandEngageResult.
 */
#include "data/UnityAds.h"

#include "core/Countdown.h"
#include "core/PhaseManager.h"
#include "services/GameZephyn.h"

namespace bowling {

COMPONENT(UnityAdsManager, Component)
COMPONENT(UnityAdsInterstial, Component)

/// A setting of the build at the advert service; the stand-in has none.
constexpr const char* GameId = "";
/// For so long callers block the input, in seconds.
constexpr float LongestWait = 10;

Adverts& UnityAdsManager::Films() const { return Service<RewardedVideos>(); }
Adverts& UnityAdsInterstial::Films() const { return Service<Interstitials>(); }

void UnityAds::InitUnityAds() {
    if (Films().IsSupported()) Films().Start(GameId, false);
}

void UnityAds::Request(const std::string& placement, const Action<bool>& errorCallback) {
    // The old wait must end before the members are overwritten, since Await reads them anew in
    // each frame. The replaced request gets no answer.
    Stop(m_waiting);
    m_consentKey    = placement;
    m_errorCallback = errorCallback;
    m_waiting       = Run(Await());
}

Routine UnityAds::Await() {
    const auto      phase = PhaseManager::Instance()->CurrentPhase();
    const Countdown patience(LongestWait);
    const auto      isLate = [=] {  // nobody wants a film in the middle of a match
        return patience.IsOver() || PhaseManager::Instance()->CurrentPhase() != phase;
    };
    // Readiness is tested before lateness, so a film that is there already starts without waiting
    // a frame.
    while (!Films().IsReady(m_consentKey)) {
        if (isLate()) co_return m_errorCallback(false);
        co_await NextFrame();
    }
    if (Films().ContentOf(m_consentKey) != Adverts::Content::Showable) co_return m_errorCallback(false);
    Films().Show(m_consentKey, Bind<&UnityAds::HandleShowResult>(this));
}

void UnityAds::Close() {
    // Otherwise the wait could still show a film after the close.
    Stop(m_waiting);
    Films().Close();
}

void UnityAds::HandleShowResult(Adverts::Result result) {
    if (result == Adverts::Result::Failed)
        m_errorCallback(false);
    else
        eventBrandEngageResult(m_consentKey, result == Adverts::Result::Skipped);
}

void UnityAdsInterstial::RequestInterstial() {
    if (!Films().IsStarted()) return;
    GameZephyn::Instance()->EventInterstitial("clicked");
    Request("", nullptr);
}

}  // namespace bowling
