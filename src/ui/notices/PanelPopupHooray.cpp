/*
 * Turns the reward kept by SetReward into a picture and an amount as the popup comes in. OnIn only
 * reads the stored fields, so SetReward has to run before the popup is played.
 */
#include "ui/notices/PanelPopupHooray.h"

#include "core/UILocalizationManager.h"
#include "core/define/Shop.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "ui/PopupUI.h"
#include "ui/UIUtility.h"

namespace bowling {

COMPONENT(PanelPopupHooray, UIPopupPanel)

void PanelPopupHooray::OnIn(bool) {
    using enum CommonDefine::RewardCostType;
    // The kind is checked first because m_itemID has two uses: for ConsumeItem it names the item,
    // for Ball it is the id of the ball.
    const auto isItem = [&](CommonDefine::InGameItem item) {
        return m_rewardCostType == ConsumeItem && m_itemID == static_cast<int>(item);
    };
    rewardCash->SetActive(m_rewardCostType == Gold);
    rewardChip->SetActive(m_rewardCostType == Chip);
    rewardTicket->SetActive(m_rewardCostType == Ticket);
    rewardDiamond->SetActive(m_rewardCostType == Diamond);
    rewardItemSizeUp->SetActive(isItem(CommonDefine::InGameItem::SizeUp));
    rewardItemNoGutter->SetActive(isItem(CommonDefine::InGameItem::NoGutter));
    texBall->SetActive(m_rewardCostType == Ball);
    if (m_rewardCostType == Ball) UIUtility::SetTexture(Ball, m_itemID, nullptr, texBall);
    labelCost->SetText(LocalMgr::Get("PopupHooray_CostValue", m_costValue));
}

void PanelPopupHooray::OnOut() { PopupUI::CloseTouchDefence(); }

}  // namespace bowling
