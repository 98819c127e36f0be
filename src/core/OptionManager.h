// The player's settings. They are kept on this machine; some of them the game server keeps as well.
#pragma once

#include "core/SceneComponent.h"

namespace bowling {

class OptionManager final : public SceneComponent, public SceneSingleton<OptionManager> {
public:
    /// Applies the switches of the sound, at the start.
    void Init();

    bool IsIngameBGMOn() const { return m_isOn[IngameBGM]; }
    bool IsOutgameBGMOn() const { return m_isOn[OutgameBGM]; }
    bool IsSoundOn() const { return m_isOn[Sound]; }
    bool IsVoiceOn() const { return m_isOn[Voice]; }
    bool IsPushOn() const { return m_isOn[Push]; }
    bool IsFriendPush() const { return m_isOn[FriendPush]; }
    bool IsMyOnlinePush() const { return m_isOn[MyOnlinePush]; }
    bool IsBlockChallenge() const { return m_isOn[Challenge]; }
    bool IsTargetedAD() const { return m_isOn[TargetedAds]; }
    bool IsViewInterstitialAD() const { return m_isVeiw_Interstitial_AD; }
    bool IsVideoAD() const { return m_isVideo_AD; }

    void SetIngameBGM(bool isOn);
    void SetOutgameBGM(bool isOn);
    void SetSound(bool isOn);
    void SetVoice(bool isOn);
    void SetPush(bool isOn) { Save(Push, isOn); }
    void SetFriendPush(bool isOn, bool sendToServer);
    void SetMyOnlinePush(bool isOn, bool sendToServer);
    void SetBlockChallenge(bool isOn, bool sendToServer);
    void SetTargetedAds(bool isOn, bool sendToServer);
    /// One of the account's options as the game server reports it: "True" or "False".
    void SetOption(uint8_t type, std::string_view value);

    /// The settings screen, with its title and the way back.
    void OpenUI();
    void CloseSetting();

private:
    enum Switch { IngameBGM, OutgameBGM, Sound, Voice, Push, FriendPush, MyOnlinePush, Challenge, TargetedAds, Count };

    void Wake() override;
    void Load();
    void Save(Switch what, bool isOn);
    void OnClickBack() { CloseSetting(); }

    std::array<bool, Count> m_isOn{};
    bool                    m_isVeiw_Interstitial_AD = false, m_isVideo_AD = false;  // only the server switches them
};

}  // namespace bowling
