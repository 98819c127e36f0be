/*
 * Keeps the player's switches in memory and in the preferences, and passes changes on to what they
 * affect: the audio, the game server or the advert services. Wake loads the saved values, which
 * Init needs when it pushes the sound switches into AudioManager. An option reported by the game
 * server comes in through SetOption, which calls the same setters with sendToServer false so that
 * nothing is sent back.
 */
#include "core/OptionManager.h"

#include "core/AudioManager.h"
#include "engine/services/Adverts.h"
#include "engine/storage/Preferences.h"
#include "net/game/OVNetwork.h"
#include "protocol/AccountRecords.h"
#include "services/GDPRManager.h"
#include "shop/frame/PanelShopBackBtn.h"
#include "ui/PrefabManager.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

COMPONENT(OptionManager, Component)

static constexpr const char* keys[] = {"IngameBGM",  "OutgameBGM",   "sound",     "Voice",      "push",
                                       "friendpush", "myonlinepush", "challenge", "targetedAds"};

void OptionManager::Wake() {
    Register(this);
    Load();
}

/// 0 is on: a new player has everything on. Targeted adverts wait for a consent in every run.
void OptionManager::Load() {
    // keys is indexed by Switch, so both have to keep the same order. The loop stops before
    // TargetedAds, which stays false until SetTargetedAds is called.
    for (int i = 0; i < TargetedAds; ++i) m_isOn[static_cast<size_t>(i)] = Preferences::Get(keys[i], 0) == 0;
}

void OptionManager::Save(Switch what, bool isOn) {
    m_isOn[what] = isOn;
    // Stored the other way round, 1 for off, because a key that was never written is read as 0 and
    // has to mean on.
    Preferences::Set(keys[what], isOn ? 0 : 1);
}

// ---- sound

void OptionManager::Init() {
    // Goes through the setters, which also write the same values back to the preferences.
    SetIngameBGM(IsIngameBGMOn());
    SetOutgameBGM(IsOutgameBGMOn());
    SetSound(IsSoundOn());
    SetVoice(IsVoiceOn());
}

void OptionManager::SetIngameBGM(bool isOn) {
    AudioManager::Instance()->IngameBGMOnOff(isOn);
    Save(IngameBGM, isOn);
}
void OptionManager::SetOutgameBGM(bool isOn) {
    AudioManager::Instance()->OutgameBGMOnOff(isOn);
    Save(OutgameBGM, isOn);
}
void OptionManager::SetSound(bool isOn) {
    AudioManager::Instance()->EffectOnOff(isOn);
    Save(Sound, isOn);
}
void OptionManager::SetVoice(bool isOn) {
    AudioManager::Instance()->VoiceOnOff(isOn);
    Save(Voice, isOn);
}

// ---- options of the account

using AccountOption = eActorOptionType;

static void Tell(AccountOption option, bool isOn) {
    OVNetwork::Instance()->ChangeActorOption(static_cast<uint8_t>(option), isOn ? "True" : "False");
}

void OptionManager::SetFriendPush(bool isOn, bool sendToServer) {
    Save(FriendPush, isOn);
    if (sendToServer) Tell(AccountOption::LOGIN_PUSH_RECV, isOn);
}
void OptionManager::SetMyOnlinePush(bool isOn, bool sendToServer) {
    Save(MyOnlinePush, isOn);
    if (sendToServer) Tell(AccountOption::SHOW_ONLINE_STATUS, isOn);
}
void OptionManager::SetBlockChallenge(bool isOn, bool sendToServer) {
    // An unchanged value ends here and is neither saved nor sent.
    if (isOn == IsBlockChallenge()) return;
    Save(Challenge, isOn);
    if (sendToServer) Tell(AccountOption::BLOCK_USER_MATCHING_ONLY_FRIEND, isOn);
}

/// Each policy has an answer of its own.
static AccountOption Consent() {
    const GDPRManager& rules = *GDPRManager::Instance();
    switch (rules.m_PrivacyPolicyType) {
        case 1: return AccountOption::VIEW_TARGETED_ADS;
        case 2: return AccountOption::CCPA_VIEW_TARGETED_ADS;
        case 3: return AccountOption::BASIC_VIEW_TARGETED_ADS;
        // Without one of the three types above, IsCCPA alone decides.
        default: return rules.IsCCPA ? AccountOption::CCPA_VIEW_TARGETED_ADS : AccountOption::VIEW_TARGETED_ADS;
    }
}

void OptionManager::SetTargetedAds(bool isOn, bool sendToServer) {
    const GDPRManager& rules  = *GDPRManager::Instance();
    const int          prompt = rules.m_PrivacyPolicyType;  // 1 Europe, 2 California, 3 elsewhere
    // The server and the two advert services have conditions of their own. With type 3 and IsCCPA
    // unset, the server is told if sendToServer is set, the interstitials get the answer under
    // "gdpr", and the rewarded videos get none.
    if (sendToServer && prompt >= 1 && prompt <= 3) Tell(Consent(), isOn);
    if (prompt == 1 || prompt == 2) Service<RewardedVideos>().SetConsent(prompt == 2 ? "privacy" : "gdpr", isOn);
    Service<Interstitials>().SetConsent(rules.IsCCPA ? "privacy" : "gdpr", isOn);
    Save(TargetedAds, isOn);
}

void OptionManager::SetOption(uint8_t type, std::string_view value) {
    // Compares without regard to case: setting bit 32 turns 'T' (84) into 't' (116), so word has
    // to be given in lower case. The lengths have to match as well.
    const auto is = [&](std::string_view word) {
        return std::equal(value.begin(), value.end(), word.begin(), word.end(), [](char a, char b) { return (a | 32) == b; });
    };
    const bool isOn = is("true");
    // Any other text, an empty one included, changes nothing.
    if (!isOn && !is("false")) return;
    switch (static_cast<AccountOption>(type)) {
        case AccountOption::BLOCK_USER_MATCHING_ONLY_FRIEND: return SetBlockChallenge(isOn, false);
        // This flag and the next live in memory only and start as false in each run.
        case AccountOption::VIEW_INTERSTITIAL_AD: m_isVeiw_Interstitial_AD = isOn; return;
        case AccountOption::VIEW_VIDEO_AD: m_isVideo_AD = isOn; return;
        case AccountOption::LOGIN_PUSH_RECV: return SetFriendPush(isOn, false);
        case AccountOption::SHOW_ONLINE_STATUS: return SetMyOnlinePush(isOn, false);
        case AccountOption::VIEW_TARGETED_ADS:
        case AccountOption::CCPA_VIEW_TARGETED_ADS:
        case AccountOption::BASIC_VIEW_TARGETED_ADS:
            // An answer to a different policy is passed over: under type 2 only
            // CCPA_VIEW_TARGETED_ADS counts.
            if (static_cast<AccountOption>(type) == Consent()) SetTargetedAds(isOn, false);
            return;
        default: return;
    }
}

// ---- the screen

void OptionManager::OpenUI() {
    PrefabManager&              screens = *PrefabManager::Instance();
    const Ref<PanelShopBackBtn> back    = screens.panelShopBackBtn();
    UIPopupPanelManager::PlayPopup(screens.panelSettings(), {screens.panelSettingT(), back});
    if (back) back->AddBackBtnClickDelegate(Bind<&OptionManager::OnClickBack>(this));
}

void OptionManager::CloseSetting() {
    PrefabManager& screens = *PrefabManager::Instance();
    if (const Ref<PanelShopBackBtn> back = screens.panelShopBackBtn()) {
        // Takes off the handler that OpenUI added, which would otherwise stay on the button after
        // the settings have closed.
        back->DeleteBackBtnClickDelegate(Bind<&OptionManager::OnClickBack>(this));
        back->Out();
    }
    for (const Ref<UIPopupPanel>& panel : {screens.panelSettings(), screens.panelSettingT()})
        if (panel) panel->Out();
}

}  // namespace bowling
