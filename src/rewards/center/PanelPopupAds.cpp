/*
 * Shows the reward that SetReward stored before the popup came in, then closes and starts a film
 * when the player agrees to watch.
 */
#include "rewards/center/PanelPopupAds.h"

#include "core/UILocalizationManager.h"
#include "data/AccountRewardManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "services/RewardFilm.h"
#include "ui/UIUtility.h"

namespace bowling {

COMPONENT(PanelPopupAds, UIPopupPanel)

void PanelPopupAds::SetReward(CommonDefine::RewardCostType rewardCostType, int cost, int itemID) {
    m_rewardCostType = rewardCostType;
    m_costValue      = cost;
    m_itemID         = itemID;
}

void PanelPopupAds::OnIn(bool) {
    UIUtility::SetRewardImage(m_rewardCostType, m_itemID, spriteReward, texBall);
    labelCost->SetText(LocalMgr::Get("PopupHooray_CostValue", m_costValue));
}

// The stored reward feeds the display alone: the film gets its kind and place, not the amount.
void PanelPopupAds::OnWatch() {
    OutNow();
    RewardFilm::Instance()->Show(Film::Chips, "PopupAds");
}

}  // namespace bowling
