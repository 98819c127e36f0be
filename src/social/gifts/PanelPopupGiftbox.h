// Gift list and gift reward popup.
#pragma once

#include "protocol/Reward.h"
#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupGiftbox : public UIPopupPanel {
public:
    void SetNewGiftBoxInfo(RewardType type, int i32ApplyItemID, int i32ApplyAmount, std::string strMsg) {
        m_reward = {type, i32ApplyItemID, i32ApplyAmount};
        m_strMsg = std::move(strMsg);
    }

private:
    CReward     m_reward;
    std::string m_strMsg;
};

}  // namespace bowling
