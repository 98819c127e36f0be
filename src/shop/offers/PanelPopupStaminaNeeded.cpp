#include "shop/offers/PanelPopupStaminaNeeded.h"

#include "core/UILocalizationManager.h"
#include "data/AccountManager.h"
#include "engine/widgets/Label.h"
#include "net/game/OVNetwork.h"
#include "shop/frame/ShopUI.h"

namespace bowling {

COMPONENT(PanelPopupStaminaNeeded, UIPopupPanel)

void PanelPopupStaminaNeeded::OnUpdate() {
    const int left = static_cast<int>(AccountManager::Instance()->RemainStaminaChargeTime());
    if (left == 0 || std::exchange(m_lastStaminaTime, left) == left) return;
    const int hours = left % 86400 / 3600, minutes = left % 3600 / 60;
    labelStaminaTime->SetText(hours > 0 ? LocalMgr::Get("PanelMyInfo_StaminaCharge_RemainTime2", hours, minutes)
                                        : LocalMgr::Get("PanelMyInfo_StaminaCharge_RemainTime", minutes, left % 60));
}

void PanelPopupStaminaNeeded::OnFocus() {
    if (AccountManager::Instance()->Stamina > 0) OutNow();
}

void PanelPopupStaminaNeeded::BuyHearts() { ShopUI::OpenStaminaShop(); }
void PanelPopupStaminaNeeded::AskFriends() { OVNetwork::Instance()->GiftBoxInfoReq(false, true); }

}  // namespace bowling
