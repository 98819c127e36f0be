// The bridge to the publisher's question for a rating. The game's own, which pays chips, is another one.
#pragma once

#include "core/SceneComponent.h"

namespace bowling {

class RateManager;

/// When the question may come, and what it says, by the keys of its texts.
struct RateSettings {
    std::string title = "rate_descr", message = "rate_invite", laterButton = "rate_later", okButton = "rate_ok";
    double      minimumActiveTimePerSession = 100, minimumDaysInterval = 0;  ///< seconds, days
    int         questionLimitPerVersion = 1, minimumSessionStarts = 2, minimumPositiveExperiences = 0;
};

/// What a game can ask of the module. Without it nothing happens.
class RateImplementation {
public:
    virtual ~RateImplementation() = default;
    virtual void StartWithDelegate(RateManager&) {}
    virtual bool CanShowRatePopup() { return false; }
    virtual bool ShowRatePopup() { return false; }
    virtual bool ShowRatePopupWithId(const std::string& /*identifier*/) { return false; }
    virtual void Enable() {}
    virtual void Disable() {}
    virtual void ExperienceCompleted() {}
    virtual bool RequestIgnoreAppOnBackgroundOnce() { return false; }
    virtual void SetLogsEnabled(bool) {}
};
class FakeRateImplementation final : public RateImplementation {};

class CApiRateImplementation final : public RateImplementation {
public:
    void StartWithDelegate(RateManager& manager) override;
    bool CanShowRatePopup() override;
    bool ShowRatePopup() override;
    bool ShowRatePopupWithId(const std::string& identifier) override;
    void Enable() override;
    void Disable() override;
    void ExperienceCompleted() override;
    bool RequestIgnoreAppOnBackgroundOnce() override;
    void SetLogsEnabled(bool isEnabled) override;
};

class RateManager : public OVSingleton<RateManager> {
public:
    /// The module knows whether it is time.
    void ShowPopupOnConditions();
    void ShowPopupOnConditions(const std::string& identifier);
    bool IsShowingPopup() const { return isShowingPopup; }
    void Enable() { implementation->Enable(); }
    void Disable() { implementation->Disable(); }
    void ExperienceCompleted() { implementation->ExperienceCompleted(); }
    bool RequestIgnoreAppOnBackgroundOnce() { return implementation->RequestIgnoreAppOnBackgroundOnce(); }
    void SetNativeLogsEnabled(bool isEnabled) { implementation->SetLogsEnabled(isEnabled); }

    RateSettings GetSettings() const { return {}; }

    // ---- what the module tells
    void PopupWillAppearBehaviour() { isShowingPopup = true; }
    void PopupDidAppearBehaviour();
    void PopupDidDisappearBehaviour() { isShowingPopup = false; }

private:
    friend OVSingleton;
    RateManager() { implementation->StartWithDelegate(*this); }

    const std::unique_ptr<RateImplementation> implementation = std::make_unique<CApiRateImplementation>();
    bool                                      isShowingPopup = false;
};

}  // namespace bowling
