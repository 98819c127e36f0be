#pragma once

#include "core/define/Rewards.h"
#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
class Picture;
class Sprite;
}  // namespace engine

namespace bowling {

/// Offers a film with what it pays.
class PanelPopupAds final : public UIPopupPanel {
public:
    /// Before it is shown.
    void SetReward(CommonDefine::RewardCostType rewardCostType, int cost, int itemID);

private:
    void OnIn(bool isFirstCall) override;
    void OnWatch();

    CommonDefine::RewardCostType m_rewardCostType = CommonDefine::RewardCostType::Chip;
    int                          m_costValue = 0, m_itemID = 0;

    Ref<Sprite>  spriteReward;
    Ref<Picture> texBall;
    Ref<Label>   labelCost;
    FIELDS(spriteReward, texBall, labelCost)
    OPERATIONS(OnWatch)
};

}  // namespace bowling
