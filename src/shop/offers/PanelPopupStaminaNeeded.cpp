/*
 * Counts down to the next heart and closes once the player has one.
 */
#include "shop/offers/PanelPopupStaminaNeeded.h"

#include "data/AccountManager.h"
#include "engine/widgets/Label.h"
#include "net/game/OVNetwork.h"
#include "shop/frame/ShopUI.h"
#include "ui/TimeLeft.h"
#include "ui/UIUtility.h"

namespace bowling {

COMPONENT(PanelPopupStaminaNeeded, UIPopupPanel)

void PanelPopupStaminaNeeded::OnUpdate() {
    // Without the focus it stays open, and OnFocus checks again when the focus returns.
    if (IsFocus() && AccountManager::Instance()->Stamina > 0) return OutNow();  // it has come
    const int left = static_cast<int>(AccountManager::Instance()->RemainStaminaChargeTime());
    // A time of 0 leaves the label as it is; OnIn starts from 0, so the first real time gets
    // written.
    if (left == 0 || std::exchange(m_lastStaminaTime, left) == left) return;
    labelStaminaTime->SetText(TimeLeft::Clock(left));
}

void PanelPopupStaminaNeeded::OnFocus() {
    if (AccountManager::Instance()->Stamina > 0) OutNow();
}

void PanelPopupStaminaNeeded::BuyHearts() { ShopUI::OpenStaminaShop(); }
void PanelPopupStaminaNeeded::AskFriends() { OVNetwork::Instance()->GiftBoxInfoReq(false, true); }

}  // namespace bowling
