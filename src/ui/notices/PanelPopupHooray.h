// Shows a reward: its picture and how much of it.
#pragma once

#include "core/define/Rewards.h"
#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
class Picture;
}  // namespace engine

namespace bowling {

class PanelPopupHooray final : public UIPopupPanel {
public:
    /// Shown when it comes in.
    void SetReward(CommonDefine::RewardCostType rewardCostType, int cost, int itemID) {
        m_rewardCostType = rewardCostType, m_costValue = cost, m_itemID = itemID;
    }

private:
    void OnIn(bool isFirstCall) override;
    void OnOut() override;

    Ref<Object>  rewardChip, rewardCash, rewardTicket, rewardDiamond, rewardItemSizeUp, rewardItemNoGutter;
    Ref<Picture> texBall;
    Ref<Label>   labelCost;

    CommonDefine::RewardCostType m_rewardCostType = CommonDefine::RewardCostType::Chip;
    int                          m_costValue = 0, m_itemID = 0;

    FIELDS(rewardChip, rewardCash, rewardTicket, rewardDiamond, rewardItemSizeUp, rewardItemNoGutter, texBall, labelCost)
};

}  // namespace bowling
