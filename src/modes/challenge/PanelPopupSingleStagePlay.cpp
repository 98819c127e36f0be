/*
 * Rates a score in stars and offers a challenge to play. SetInfo keeps the three ids that OnEnter
 * later passes to WeeklyChallengeUI::Play, so it has to run first.
 */
#include "modes/challenge/PanelPopupSingleStagePlay.h"

#include "core/ShardConfigInfo.h"
#include "core/UILocalizationManager.h"
#include "engine/widgets/Label.h"
#include "modes/challenge/WeeklyChallengeUI.h"

namespace bowling {

COMPONENT(PanelPopupSingleStagePlay, UIPopupPanel)

int StarsOf(int score) {
    const ShardConfigInfo& config = *ShardConfigInfo::Instance();
    // Both limits are exclusive: with limits of 100 and 200, scores of 1 to 100 earn one star, 101
    // to 200 two, and 201 three.
    return score < 1 ? 0 : score > config.CheckSingleStar2() ? 3 : score > config.CheckSingleStar1() ? 2 : 1;
}

void PanelPopupSingleStagePlay::SetInfo(int nChallengeID, int nStageID, int nMissionID, int nScore) {
    m_nChallengeID = nChallengeID, m_nStageID = nStageID, m_nMissionID = nMissionID;
    m_LBStage->SetText(LocalMgr::Get("PanelSingleIntro_StageNum", nChallengeID));
    for (int i = 0; const Ref<Object>& star : m_goStarSlot) star->SetActive(i++ < StarsOf(nScore));
    UILabelScore->SetText(LocalMgr::Get("Number", nScore));
}

void PanelPopupSingleStagePlay::OnEnter() { WeeklyChallengeUI::Play(m_nChallengeID, m_nStageID, m_nMissionID); }

}  // namespace bowling
