// Whether and how often adverts are shown.
#pragma once

#include "core/SceneComponent.h"
#include "data/Shown.h"

namespace bowling {

/// When films come between games, as the web API says.
struct AdPacing {
    int AdViewOverFirstLoginCnt          = 0;  ///< sign-ins before the first one ever
    int MaxAdViewCntForOnceLogin         = 0;  ///< the most of them in a sign-in
    int AdViewOverPlayCntForOnceLogin    = 0;  ///< games before the first one of a sign-in
    int AdViewOverPlayCntAfterLastAdView = 0;  ///< and from one to the next
};

class AdManager final : public SceneComponent, public SceneSingleton<AdManager> {
public:
    inline static bool IsActivated = false;  ///< not for players who paid to be spared

    AdPacing Option, OptionWC, OptionTrickShot;  ///< for matches, the weekly challenge, trick shots

    /// Has the next film between two games fetched while nobody waits for it.
    void OnCashStart();
    void showInterstitialAd();
    /// A page of other firms' offers.
    void TapjoyOfferWall(bool bIsTJCash);
    void SetTapjoyOfferUserID(const std::string& uid);

    Shown<int> NewsfeedCountBage;  ///< news that the player has not read
    void       UpdateNewsfeedCountBage(int count) { NewsfeedCountBage = count; }

private:
    void Wake() override { Register(this); }
    void Start() override;
    void ReceivedAd(bool isThere);
    void RequestWall();
    void OnWallConnected(bool isSuccess);
    void OnWallRequested(const std::string& placement);
    void Unblock();

    bool m_bIsTJReqConnect = false;
};

}  // namespace bowling
