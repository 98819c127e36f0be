/*
 * Ties one toggle of the settings screen to one option of OptionManager. The setting field picks a
 * row of the settings table, which holds the getter and setter; OnEnabled reads through it and
 * OnChange writes through it. Switching targeted ads off takes another way, through a page of
 * GDPRManager that reports back to OnCancel.
 */
#include "core/OptionManager.h"
#include "engine/widgets/Button.h"
#include "services/GDPRManager.h"

namespace bowling {

namespace {

// The order must match the rows of the settings table, because the value serves as index there:
// Sound is 2 and finds the third row. A new setting needs its row at the same place.
NAMED_ENUM(Setting, IngameBGM, OutgameBGM, Sound, Voice, Push, FriendPush, MyOnlinePush, BlockChallenge, TargetedAds)

struct Access {
    bool (OptionManager::*isOn)() const;
    // The setters differ in their parameters, some taking a second one, so each is wrapped in a
    // lambda without captures, which converts to this plain pointer.
    void (*set)(OptionManager& options, bool isOn);
};
constexpr Access settings[] = {
    {&OptionManager::IsIngameBGMOn, [](OptionManager& options, bool isOn) { options.SetIngameBGM(isOn); }},
    {&OptionManager::IsOutgameBGMOn, [](OptionManager& options, bool isOn) { options.SetOutgameBGM(isOn); }},
    {&OptionManager::IsSoundOn, [](OptionManager& options, bool isOn) { options.SetSound(isOn); }},
    {&OptionManager::IsVoiceOn, [](OptionManager& options, bool isOn) { options.SetVoice(isOn); }},
    {&OptionManager::IsPushOn, [](OptionManager& options, bool isOn) { options.SetPush(isOn); }},
    {&OptionManager::IsFriendPush, [](OptionManager& options, bool isOn) { options.SetFriendPush(isOn, true); }},
    {&OptionManager::IsMyOnlinePush, [](OptionManager& options, bool isOn) { options.SetMyOnlinePush(isOn, true); }},
    {&OptionManager::IsBlockChallenge, [](OptionManager& options, bool isOn) { options.SetBlockChallenge(isOn, true); }},
    {&OptionManager::IsTargetedAD, [](OptionManager& options, bool isOn) { options.SetTargetedAds(isOn, true); }},
};

}  // namespace

/// One switch of the settings screen: `<column class="SettingsSwitch" setting="Voice">` with a toggle in it.
class SettingsSwitch final : public SceneComponent {
    void Start() override { toggle->change += Bind<&SettingsSwitch::OnChange>(this); }
    void OnEnabled() override {
        const Access& access = settings[static_cast<size_t>(setting)];
        toggle->SetOn((OptionManager::Instance()->*access.isOn)());
    }

    void OnChange(Object*, bool isOn) {
        OptionManager& options = *OptionManager::Instance();
        const Access&  access  = settings[static_cast<size_t>(setting)];
        // Ends the round when the toggle merely shows what is already stored, as after OnEnabled,
        // so that nothing is written or sent again.
        if ((options.*access.isOn)() == isOn) return;
        if (setting == Setting::TargetedAds && !isOn)  // the page that comes up takes it back, or leaves it on
            return GDPRManager::ShowPanelTargetedAd(2, Bind<&SettingsSwitch::OnCancel>(this));
        // Reached for targeted ads only when they are switched on; switching them off has returned
        // above without storing anything here.
        access.set(options, isOn);
        if (setting == Setting::TargetedAds) GDPRManager::SendZehpyn("settings");
    }
    void OnCancel(bool isKept) { toggle->SetOn(isKept); }

    Setting     setting = Setting::Sound;
    Ref<Toggle> toggle;
    FIELDS(setting, toggle)
};
COMPONENT(SettingsSwitch, Component)

}  // namespace bowling
