// Where a cup begins: a card for each.
#pragma once

#include "modes/select/Carousel.h"
#include "modes/tournament/TournamentStageInfo.h"

namespace bowling {

class PanelTournamentStageSelect final : public Carousel {
public:
    void OnStageSelect(int nRound, const TournamentStageInfoManager::Row& stage);

private:
    void OnIn(bool isFirstCall) override;
    void MakeStageInfo();

    float m_nextStageUserCntReqTime = 0;
};

/// One button, straight into the first stage of the present mode.
class PanelEventStageSelect final : public UIPopupPanel {
    void OnSelectStage();
    OPERATIONS(OnSelectStage)
};

}  // namespace bowling
