#include "shop/vip/PanelPopupVIPLogin.h"

#include "data/SubscribeManager.h"
#include "net/game/OVNetwork.h"
#include "shop/vip/MemberGifts.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

COMPONENT(PanelPopupVIPLogin, UIPopupPanel)

void PanelPopupVIPLogin::OnIn(bool) {
    SubscribeManager& club     = *SubscribeManager::Instance();
    club.IsFirstSubscribeLogin = m_isAnswered = false;
    if (club.ProductInfo()) gifts->Show(*club.ProductInfo());
}

/// A friend's match or a cut of the line closes it, too: then it comes again.
void PanelPopupVIPLogin::OnOut() { SubscribeManager::Instance()->IsFirstSubscribeLogin |= !m_isAnswered; }

/// It comes once a day: whoever only wants to get on takes the gift along.
void PanelPopupVIPLogin::OnUpdate() {
    if (IsBackPressed()) GetReward();
}

void PanelPopupVIPLogin::GetReward() {
    // Without an answer the touches come back, and the gift can be asked for again.
    UIPopupPanelManager::Instance()->OpenTouchDefence(10);
    OVNetwork::Instance()->VIPDailyBonusReq(SubscribeManager::Instance()->ProductID(), true,
                                            Bind<&PanelPopupVIPLogin::OnAnswered>(this));
}

void PanelPopupVIPLogin::OnAnswered() {
    m_isAnswered = true;
    UIPopupPanelManager::Instance()->CloseTouchDefence();
    OutNow();
}

}  // namespace bowling
