// How the popups of the weekly challenge open.
#include "modes/challenge/PanelPopupSingleReward.h"
#include "modes/challenge/PanelPopupSingleStagePlay.h"
#include "modes/challenge/PanelPopupSingleStageSuccess.h"
#include "ui/Doors.h"

namespace bowling {

using namespace doors;

// Hands Show the panel, a pointer to its SetInfo and the arguments for it; the two below do the
// same with their own panels.
void PopupUI::OpenSingleRewardPopup(const CReward& reward, const VoidDelegate& ok, bool bTutorial) {
    Show(Prefabs().panelPopupSingleReward(), &PanelPopupSingleReward::SetInfo, reward, ok, bTutorial);
}
// All four values are plain ints, so two of them swapped would still compile: keep the order of
// SetInfo.
void PopupUI::OpenSingleStagePlay(int nChallengeID, int nStageID, int nMissionID, int nScore) {
    Show(Prefabs().panelPopupSingleStagePlay(), &PanelPopupSingleStagePlay::SetInfo, nChallengeID, nStageID, nMissionID, nScore);
}
void PopupUI::OpenSingleStageSuccess(int nScore) {
    Show(Prefabs().panelPopupSingleStageSuccess(), &PanelPopupSingleStageSuccess::SetInfo, nScore);
}

}  // namespace bowling
