/*
 * Decides whether an interstitial film comes after a match and tells when it is over. Request
 * finds out about consent, Ask checks IsDue and starts the film, and OnEnded counts it and raises
 * the event. The flag m_isRequested ties the two ends together.
 */
#include "match/result/ResultAdvert.h"

#include "core/GameManager.h"
#include "core/OptionManager.h"
#include "core/Utility.h"
#include "data/AccountManager.h"
#include "data/AdManager.h"
#include "data/UnityAds.h"
#include "engine/storage/Preferences.h"
#include "services/GDPRManager.h"
#include "services/GameZephyn.h"

namespace bowling {

COMPONENT(ResultAdvert, Component)

void ResultAdvert::Wake() { UnityAdsInterstial::Instance()->eventBrandEngageResult += Bind<&ResultAdvert::OnEnded>(this); }

bool ResultAdvert::Request() {
    GDPRManager& consent = *GDPRManager::Instance();
    m_isRequested        = false;
    if (!consent.IsGDPROn)
        Ask(true);
    else if (consent.IncentiveTargetedAdAppearanceLocation == 1)
        consent.ClickGetAd(Bind<&ResultAdvert::Ask>(this), "video_ad", true);
    else
        Ask(consent.ConsentTargetedInterstitialAfterNo != 0);
    // Ask sets the flag, so the result covers only what Ask has decided by this line.
    return m_isRequested;
}

void ResultAdvert::Ask(bool isAllowed) {
    if (!isAllowed || !IsDue()) return;
    m_isRequested = true;
    AdManager::Instance()->showInterstitialAd();
}

bool ResultAdvert::IsDue() const {
    const AccountManager& account = *AccountManager::Instance();
    const GameRules&      rules   = GameManager::Instance()->Rules();
    const AdManager&      adverts = *AdManager::Instance();
    const AdPacing&       pacing  = rules.isTrickShot ? adverts.OptionTrickShot : adverts.Option;
    if (!OptionManager::Instance()->IsViewInterstitialAD() || account.IsADFree || rules.rival == Rival::None) return false;
    // The first bound must be exceeded, the second not reached: with a maximum of 3, the third
    // film is the last of a sign-in.
    if (account.ConnectCount <= pacing.AdViewOverFirstLoginCnt) return false;
    if (account.InterstitialsAdCount >= pacing.MaxAdViewCntForOnceLogin) return false;
    if (account.GamePlayCount < pacing.AdViewOverPlayCntForOnceLogin) return false;
    // The first film needs no gap. After one at game 5 with a gap of 3, the next is due from game
    // 8.
    return account.InterstitialsAdCount == 0 ||
           account.GamePlayCount >= m_lastAdPlayCount + pacing.AdViewOverPlayCntAfterLastAdView;
}

void ResultAdvert::OnEnded(const std::string&, bool) {
    AccountManager& account = *AccountManager::Instance();
    Preferences::Set("startbannerlastday", Utility::DayCount());
    m_lastAdPlayCount = account.GamePlayCount;
    GameZephyn::Instance()->EventInterstitial("closed");
    account.AddInterstitialsAd();
    // Films started elsewhere are counted too but raise no event. The flag is cleared before the
    // listeners run, so a Request made by one of them keeps its own.
    if (std::exchange(m_isRequested, false)) ended();
}

}  // namespace bowling
