/*
 * Asks the module to show its question for a rating and follows what becomes of it. At the start
 * the module gets the rules, the translated texts and the callbacks; from then on it decides
 * whether the question may come. Its callbacks post events, which keep the manager's flag up to
 * date on the game's thread.
 */
#include "services/native/RateManager.h"

#include "engine/storage/Preferences.h"
#include "engine/text/Localisation.h"
#include "net/web/WebCommon.h"
#include "services/native/PluginsUtils.h"
#include "services/native/osservices.h"

namespace bowling {

void RateManager::ShowPopupOnConditions() {
    // Asked before the popup is shown, so that the flag is right at once and does not wait for the
    // posted event of its appearance.
    isShowingPopup = implementation->CanShowRatePopup();
    implementation->ShowRatePopup();
}
void RateManager::ShowPopupOnConditions(const std::string& identifier) {
    isShowingPopup = implementation->CanShowRatePopup();
    implementation->ShowRatePopupWithId(identifier);
}

void RateManager::PopupDidAppearBehaviour() {
    // The version is part of the key, so the count of appearances begins at 0 again with each new
    // one.
    const std::string key = std::string("rate_num_shown_version_") + ClientVersion::target_Version;
    isShowingPopup        = true;
    Preferences::Set(key, Preferences::Get(key, 0) + 1);
}

// ---- the module ----------------------------------------------------------------------------------------------------

static RateManager*   manager = nullptr;  // its callbacks know nobody
static CallbackEvents callbackEvents;

void CApiRateImplementation::StartWithDelegate(RateManager& newManager) {
    // Set first, because the callbacks given below reach the manager through this pointer alone.
    manager                  = &newManager;
    // The manager is still in its constructor here. This works because GetSettings is not virtual
    // and reads no member.
    const RateSettings rules = manager->GetSettings();
    const auto         text  = [](const std::string& key) { return Localisation::Get(key); };
    // Kept in named strings, for the pointers passed below must stay good until the call has
    // returned.
    const std::string  title = text(rules.title), message = text(rules.message), later = text(rules.laterButton),
                      ok = text(rules.okButton);
    os_connection_load_helper();
    // The arguments go by position, and the limits of type int are cast to unsigned, so they must
    // not be negative. The third callback is left empty on purpose of the signature: the manager
    // has nothing to do there.
    os_rate_startWithDelegate(
        static_cast<uint32_t>(rules.questionLimitPerVersion), rules.minimumActiveTimePerSession,
        static_cast<uint32_t>(rules.minimumSessionStarts), rules.minimumDaysInterval,
        static_cast<uint32_t>(rules.minimumPositiveExperiences), title.c_str(), message.c_str(), later.c_str(), ok.c_str(),
        [] { callbackEvents.AddEvent([] { manager->PopupWillAppearBehaviour(); }); },
        [] { callbackEvents.AddEvent([] { manager->PopupDidAppearBehaviour(); }); }, [] {},
        [] { callbackEvents.AddEvent([] { manager->PopupDidDisappearBehaviour(); }); }, nullptr, 0);
}
// The module answers with a number here and below; anything but 0 reads as true.
bool CApiRateImplementation::CanShowRatePopup() { return os_rate_canShowRatePopup(); }
bool CApiRateImplementation::ShowRatePopup() { return os_rate_showRatePopup(); }
bool CApiRateImplementation::ShowRatePopupWithId(const std::string& identifier) {
    return os_rate_showRatePopupWithId(identifier.c_str());
}
void CApiRateImplementation::Enable() { os_rate_enable(); }
void CApiRateImplementation::Disable() { os_rate_disable(); }
void CApiRateImplementation::ExperienceCompleted() { os_rate_experienceCompleted(); }
bool CApiRateImplementation::RequestIgnoreAppOnBackgroundOnce() { return os_rate_requestIgnoreAppOnBackgroundOnce(); }
void CApiRateImplementation::SetLogsEnabled(bool isEnabled) { os_rate_setLogsEnabled(isEnabled); }

}  // namespace bowling
