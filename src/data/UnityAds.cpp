#include "data/UnityAds.h"

#include "core/PhaseManager.h"
#include "core/TimeHelper.h"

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
    Stop(m_waiting);
    m_consentKey    = placement;
    m_errorCallback = errorCallback;
    m_waiting       = Run(Await());
}

Routine UnityAds::Await() {
    const auto  phase = PhaseManager::Instance()->CurrentPhase();
    const float end   = TimeHelper::realtimeSinceStartup() + LongestWait;
    while (!Films().IsReady(m_consentKey)) {
        if (TimeHelper::realtimeSinceStartup() > end) co_return;
        co_await NextFrame();
        if (PhaseManager::Instance()->CurrentPhase() != phase) co_return;  // nobody wants a film in the middle of a match
    }
    if (Films().ContentOf(m_consentKey) == Adverts::Content::Showable)
        Films().Show(m_consentKey, Bind<&UnityAds::HandleShowResult>(this));
}

void UnityAds::HandleShowResult(Adverts::Result result) {
    if (result == Adverts::Result::Failed)
        m_errorCallback(false);
    else
        eventBrandEngageResult(m_consentKey, result == Adverts::Result::Skipped);
}

void UnityAdsInterstial::RequestInterstial() {
    if (Films().IsStarted()) Request("", nullptr);
}

}  // namespace bowling
