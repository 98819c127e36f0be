// Offers a challenge from the map.
#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
}

namespace bowling {

/// How many stars a score is worth on the map: 0 for a stage that was never cleared.
int StarsOf(int score);

class PanelPopupSingleStagePlay final : public UIPopupPanel {
public:
    void SetInfo(int nChallengeID, int nStageID, int nMissionID, int nScore);

private:
    void OnEnter();

    Ref<Label>               m_LBStage, UILabelScore;
    std::vector<Ref<Object>> m_goStarSlot;
    int                      m_nChallengeID = 0, m_nStageID = 0, m_nMissionID = 0;

    FIELDS(m_LBStage, UILabelScore, m_goStarSlot)
    OPERATIONS(OnEnter)
};

}  // namespace bowling
