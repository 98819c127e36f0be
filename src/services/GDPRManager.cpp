/*
 * Decides which privacy page is due and whether an advert may go ahead for a player who has not
 * agreed to targeted ones. ClickGetAd answers at once through its callback, or hands that callback
 * to the consent panel when a reminder is due. Counting comes before the test for a reminder, so
 * the request at hand is included.
 */
#include "services/GDPRManager.h"

#include "core/OptionManager.h"
#include "engine/storage/Preferences.h"
#include "engine/text/Localisation.h"
#include "services/GameZephyn.h"
#include "services/PanelPopupTargetedAd.h"
#include "ui/PopupUI.h"
#include "ui/PrefabManager.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

constexpr const char* SkipKey = "IDFAShow";

CommonDefine::Phase GDPRManager::DueConsent() const {
    using CommonDefine::Phase;
    switch (m_PrivacyPolicyType) {
        case 1: return IsGDPROn && !GDPRState ? Phase::PrivacyPolicy : Phase::None;
        case 2: return IsCCPA && !m_isCCPAPrivacyPolicy ? Phase::CCPAPrivacyPolicy : Phase::None;
        case 3: return !m_isBasicPrivacyPolicy ? Phase::BasicPrivacyPolicy : Phase::None;
        default: return Phase::None;
    }
}

int GDPRManager::PrivacyPolicyPopupVersion() const {
    switch (m_PrivacyPolicyType) {
        case 1: return 2;
        case 2:
        case 3: return 3;
        default: return m_iPrivacyPolicyPanelVersion;
    }
}

void GDPRManager::ClickGetAd(const VoidDelegate& callbackfunction, const std::string& context, bool IsRequestInterstitialsAd) {
    if (!IsGDPRTargetedAds) return callbackfunction(true);
    // Page 1 relies on this context, as ShowPanelTargetedAd sets one for page 2 only.
    Prefabs().panelTargetedAds()->SetContext(context);
    if (OptionManager::Instance()->IsTargetedAD()) return callbackfunction(true);
    if (IsRequestInterstitialsAd)
        SetSessionCount(ShowSessionCount + 1);
    else
        ++m_iShowAdsCount;
    if (IsShowReallowTargetedAd(IsRequestInterstitialsAd)) return ShowPanelTargetedAd(1, callbackfunction);
    // A refused interstitial brings no notice from here; for videos the call itself opens one.
    callbackfunction(IsRequestInterstitialsAd ? ConsentTargetedInterstitialAfterNo != 0
                                              : ConsentTargetedVideoAdOfferWallNotNow());
}

bool GDPRManager::IsShowReallowTargetedAd(bool IsRequestInterstitialsAd) const {
    // An interval of 0 never asks, and testing it first keeps the remainder from dividing by zero.
    // With 3, requests 3, 6 and 9 ask, and so on without a limit.
    if (!IsRequestInterstitialsAd)
        return ConsentTargetedVideoAdOfferWallRemindInterval != 0 &&
               m_iShowAdsCount % ConsentTargetedVideoAdOfferWallRemindInterval == 0;
    // With every third session and a limit of 2, last is 6: sessions 3 and 6 ask, 9 no longer
    // does. If either is 0, last is 0 and the test ends before the remainder is taken.
    const int every = IncentiveTargetedAdAppearanceSession, last = every * IncentiveTargetedAdAppearanceLimit;
    return ShowSessionCount != 0 && last != 0 && ShowSessionCount <= last && ShowSessionCount % every == 0;
}

bool GDPRManager::ConsentTargetedVideoAdOfferWallNotNow() const {
    const bool isAllowed = ConsentTargetedVideoAdOfferWallAfterNo != 0;
    if (!isAllowed)
        PopupUI::OpenNotice(Localisation::Get("FyberManager_Title"), Localisation::Get("ConsentTargetedVideoAdOfferWallNo"));
    return isAllowed;
}

// The count in memory and the stored one are set together.
void GDPRManager::SetSessionCount(int value) { Preferences::Set("GDPR_SissionCnt", ShowSessionCount = value); }

void GDPRManager::ShowPanelTargetedAd(int panel_index, const VoidDelegate& callback) {
    const auto panel = Prefabs().panelTargetedAds();
    if (panel_index == 2) panel->SetContext("settings_popup");
    panel->SetPanelIndex(panel_index, callback);
    UIPopupPanelManager::PlayPopup(panel);
}
void GDPRManager::SendZehpyn(std::string_view context) {
    GameZephyn::Instance()->EventGDPREvent("click", "gave_ad_permission", context);
}

bool GDPRManager::IsSkipCCPA() const { return Preferences::Get(SkipKey, 0) == 1; }
void GDPRManager::SetSkipCCPA(bool isSkipped) { Preferences::Set(SkipKey, int{isSkipped}); }

}  // namespace bowling
