// Challenge game popups.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupSingleStagePlay : public UIPopupPanel {
public:
    void SetInfo(int nChallengeID, int nStageID, int nMissionID, int nScore) { m_info = {nChallengeID, nStageID, nMissionID, nScore}; }

private:
    // In the order of SetInfo: challenge, stage, mission and score; all 0 until it is called.
    std::array<int, 4> m_info{};
};

}  // namespace bowling
