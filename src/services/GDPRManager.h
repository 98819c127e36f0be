// Which privacy rules apply to the player, and what he has answered.
#pragma once

#include "core/CommonDefine.h"
#include "core/SceneComponent.h"

namespace bowling {

/// The web API tells the rules, the game server the answers.
class GDPRManager : public OVSingleton<GDPRManager> {
public:
    /// The answer to whether an advert may be shown.
    using VoidDelegate = Action<bool>;

    bool IsGDPROn            = true;   ///< those of Europe
    bool IsCCPA              = false;  ///< those of California
    int  m_PrivacyPolicyType = 0;      ///< of the prompt: 1 Europe, 2 California, 3 elsewhere

    // ---- answered already?
    bool GDPRState = false, m_isCCPAPrivacyPolicy = false, m_isBasicPrivacyPolicy = false;

    /// The phase in which the player is asked about the policy that applies to him; none once he has answered.
    CommonDefine::Phase DueConsent() const;

    /// Of the page to read.
    int  PrivacyPolicyPopupVersion() const;
    void SetPrivacyPolicyPopupVersion(int version) { m_iPrivacyPolicyPanelVersion = version; }

    // ---- adverts that fit the player
    bool IsGDPRTargetedAds = false;  ///< does the game ask for consent at all?
    // After a refusal: are adverts still shown, and how often is he asked again?
    int ConsentTargetedVideoAdOfferWallAfterNo = 0, ConsentTargetedInterstitialAfterNo = 1;
    int ConsentTargetedVideoAdOfferWallRemindInterval = 0;
    int IncentiveTargetedAdAppearanceSession = 0, IncentiveTargetedAdAppearanceLimit = 0;
    int IncentiveTargetedAdAppearanceLocation = 0;  ///< 0 in the lobby, 1 after a game
    int ShowSessionCount                      = 0;

    /// To be asked before every advert.
    void ClickGetAd(const VoidDelegate& callbackfunction, const std::string& context, bool IsRequestInterstitialsAd);
    /// Is it time to ask whoever has refused once more?
    bool IsShowReallowTargetedAd(bool IsRequestInterstitialsAd) const;
    /// May videos be shown to somebody who has just refused? If not, he is told.
    bool ConsentTargetedVideoAdOfferWallNotNow() const;
    /// So many games have begun in which an advert was due; the device keeps it.
    void SetSessionCount(int value);
    /// True once a run, if the lobby is the place to ask.
    bool IsShowSessionTargetedAd() {
        return IncentiveTargetedAdAppearanceLocation == 0 && std::exchange(m_isFirstSission, false);
    }
    /// Page 1 asks for consent, page 2 takes it back.
    static void ShowPanelTargetedAd(int panel_index, const VoidDelegate& callback);
    /// Consent that was given elsewhere than on those pages.
    static void SendZehpyn(std::string_view context);

    /// The choice about tracking was made or declined.
    bool IsSkipCCPA() const;
    void SetSkipCCPA(bool isSkipped);

private:
    int  m_iPrivacyPolicyPanelVersion = 0;
    int  m_iShowAdsCount              = 0;  // videos and offers asked for after a refusal, in this run
    bool m_isFirstSission             = true;
};

}  // namespace bowling
