// Short films: videos that pay, and those between two games.
#pragma once

#include "core/CommonDefine.h"
#include "core/SceneComponent.h"
#include "engine/services/Adverts.h"

namespace bowling {

namespace CommonDefine {
enum class Phase;
}

/// Waits for a film and shows it. It pays nothing: whoever offers the video asks the game server for the reward.
class UnityAds : public SceneComponent {
public:
    /// Was watched or skipped: the placement, and whether it was skipped.
    Event<const std::string&, bool> eventBrandEngageResult;

    void InitUnityAds();
    /// Ends what runs or waits; nobody hears of its end.
    void Close();

protected:
    virtual Adverts& Films() const = 0;
    /// Replaces a request that still waits. One that is not served while the caller's input block lasts, or in the phase in which
    /// it was made, fails.
    void Request(const std::string& placement, const Action<bool>& errorCallback);

private:
    Routine Await();
    void    HandleShowResult(Adverts::Result result);

    std::string   m_consentKey;  ///< the placement
    Action<bool>  m_errorCallback;
    RoutineHandle m_waiting;
};

/// Videos that pay. Each is asked for by its placement.
class UnityAdsManager final : public UnityAds, public SceneSingleton<UnityAdsManager> {
public:
    void RequestRewardVideo(const std::string& consentKey, const Action<bool>& errorCallback) {
        Request(consentKey, errorCallback);
    }

private:
    void     Wake() override { Register(this); }
    Adverts& Films() const override;
};

/// Films between two games.
class UnityAdsInterstial final : public UnityAds, public SceneSingleton<UnityAdsInterstial> {
public:
    void RequestInterstial();

private:
    void     Wake() override { Register(this); }
    Adverts& Films() const override;
};

}  // namespace bowling
