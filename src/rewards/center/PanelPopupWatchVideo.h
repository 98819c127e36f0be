#pragma once

#include "core/define/Rewards.h"
#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
class Picture;
class Sprite;
}  // namespace engine

namespace bowling {

/// A film has paid, and there is one more for the same.
class PanelPopupWatchVideo final : public UIPopupPanel {
public:
    void SetReward(CommonDefine::RewardCostType rewardCostType, int cost, int itemID, std::string strAdPos);

private:
    void OnIn(bool isFirstCall) override;
    void OnWatch();

    CommonDefine::RewardCostType m_rewardCostType = CommonDefine::RewardCostType::Chip;
    int                          m_costValue = 0, m_itemID = 0;
    std::string                  m_strAdPos;

    Ref<Label>   m_LBCount, m_LBDesc;
    Ref<Sprite>  m_SPItem;
    Ref<Picture> texBall;
    FIELDS(m_LBCount, m_LBDesc, m_SPItem, texBall)
    OPERATIONS(OnWatch)
};

}  // namespace bowling
