/*
 * Asks for the gift through the base class if IsTodayReward is set, and otherwise simply closes.
 */
#include "shop/vip/PanelPopupVIPPurchased.h"

#include "data/SubscribeManager.h"

namespace bowling {

COMPONENT(PanelPopupVIPPurchased, PanelPopupVIPLogin)

void PanelPopupVIPPurchased::GetReward() {
    if (SubscribeManager::Instance()->IsTodayReward)
        PanelPopupVIPLogin::GetReward();
    else
        OutNow();
}

}  // namespace bowling
