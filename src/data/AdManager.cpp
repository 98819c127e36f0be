/*
 * Keeps a film fetched for the break between two games and opens the wall of offers. Start ties
 * both to service events, so each finished film leads to the next fetch. Two GlobalManager flags
 * hold the film's state: IsCashingStart while a fetch runs, IsCashed once a film has come. The
 * wall advances by answers, from connecting through requesting to showing, and Unblock gives back
 * the input that TapjoyOfferWall blocked.
 */
#include "data/AdManager.h"

#include "core/GlobalManager.h"
#include "data/AccountManager.h"
#include "data/UnityAds.h"
#include "engine/services/OfferWall.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

COMPONENT(AdManager, Component)

constexpr const char* cstCashPlacementName = "Orvento Android Cash Offerwall Live";

void AdManager::Start() {
    UnityAdsInterstial::Instance()->eventBrandEngageResult += Bind<&AdManager::OnCashStart>(this);
    OfferWall& wall = Service<OfferWall>();
    wall.OnConnected += Bind<&AdManager::OnWallConnected>(this);
    wall.OnRequested += Bind<&AdManager::OnWallRequested>(this);
    for (auto* done : {&wall.OnRequestFailed, &wall.OnShown, &wall.OnDismissed}) *done += Bind<&AdManager::Unblock>(this);
}

// ---- films between two games

void AdManager::OnCashStart() {
    // The exchange stands last, so IsCashingStart is set only when a fetch really follows, and a
    // second call during that fetch ends here.
    if (!IsActivated || GlobalManager::IsCashed || std::exchange(GlobalManager::IsCashingStart, true)) return;
    Service<Interstitials>().Fetch(Bind<&AdManager::ReceivedAd>(this));
}

/// One that is wanted already is shown as soon as it comes, and so does not wait for later.
void AdManager::ReceivedAd(bool isThere) {
    GlobalManager::IsCashed = std::exchange(GlobalManager::IsCashingStart, false) && isThere;
}

void AdManager::showInterstitialAd() {
    OnCashStart();
    // With IsCashingStart cleared, an answer that comes later leaves IsCashed false in ReceivedAd.
    GlobalManager::IsCashed = GlobalManager::IsCashingStart = false;
    UnityAdsInterstial::Instance()->RequestInterstial();
}

// ---- the wall of offers

void AdManager::SetTapjoyOfferUserID(const std::string& uid) {
    if (Service<OfferWall>().IsConnected()) Service<OfferWall>().SetUserId(uid);
}

void AdManager::TapjoyOfferWall(bool) {
    UIPopupPanelManager::Instance()->SetInputDefenceBlackBack(true, 10);
    if (Service<OfferWall>().IsConnected()) return RequestWall();
    m_bIsTJReqConnect = true;
    Service<OfferWall>().Connect();
}

void AdManager::RequestWall() {
    SetTapjoyOfferUserID(AccountManager::Instance()->GameID());
    Service<OfferWall>().Request(cstCashPlacementName);
}

void AdManager::OnWallConnected(bool isSuccess) {
    Unblock();
    // A failure clears the wish too, so a later connection does not bring up a wall asked for long
    // before.
    if (std::exchange(m_bIsTJReqConnect, false) && isSuccess) RequestWall();
}

void AdManager::OnWallRequested(const std::string& placement) {
    if (placement == cstCashPlacementName && Service<OfferWall>().HasContent(placement))
        Service<OfferWall>().Show(placement);
    else
        Unblock();
}

void AdManager::Unblock() { UIPopupPanelManager::Instance()->CloseTouchDefence(); }

}  // namespace bowling
