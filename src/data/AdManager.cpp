#include "data/AdManager.h"

#include "data/AccountManager.h"
#include "data/UnityAds.h"
#include "engine/services/OfferWall.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

COMPONENT(AdManager, Component)

constexpr const char* cstCashPlacementName = "Orvento Android Cash Offerwall Live";

void AdManager::showInterstitialAd() { UnityAdsInterstial::Instance()->RequestInterstial(); }

// ---- the wall of offers

void AdManager::Start() {
    OfferWall& wall = Service<OfferWall>();
    wall.OnConnected += Bind<&AdManager::OnWallConnected>(this);
    wall.OnRequested += Bind<&AdManager::OnWallRequested>(this);
    for (auto* done : {&wall.OnRequestFailed, &wall.OnShown, &wall.OnDismissed}) *done += Bind<&AdManager::Unblock>(this);
}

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
