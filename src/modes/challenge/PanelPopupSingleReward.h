// Map friends and reward popup.
#pragma once

#include "protocol/Reward.h"
#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupSingleReward : public UIPopupPanel {
public:
    void SetInfo(const CReward& reward, const Action<>& ok, bool bTutorial) {
        m_reward = reward, m_ok = ok, m_bTutorial = bTutorial;
    }

private:
    CReward  m_reward;
    Action<> m_ok;
    bool     m_bTutorial = false;
};

}  // namespace bowling
