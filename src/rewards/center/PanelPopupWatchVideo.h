// Watch-video and advert reward popups.
#pragma once

#include "core/define/Rewards.h"
#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupWatchVideo : public UIPopupPanel {
public:
    void SetReward(CommonDefine::RewardCostType type, int cost, int itemID, std::string strAdPos) {
        m_type = type, m_cost = cost, m_itemID = itemID, m_strAdPos = std::move(strAdPos);
    }

private:
    CommonDefine::RewardCostType m_type = CommonDefine::RewardCostType::Invalid;
    int                          m_cost = 0, m_itemID = 0;
    std::string                  m_strAdPos;
};

}  // namespace bowling
