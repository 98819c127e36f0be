/*
 * UnLockType has to be set before OnIn runs, which picks the label key and the picture from it.
 * OnPlay reads it again, confirms the tutorial challenge for Challenge alone, and closes the
 * popup.
 */
#include "startup/lobby/PanelPopupUnlockCongratulations.h"

#include "engine/widgets/Label.h"
#include "modes/challenge/WeeklyChallengeUI.h"

namespace bowling {

COMPONENT(PanelPopupUnlockCongratulations, UIPopupPanel)

using CommonDefine::UnLockTypes;

void PanelPopupUnlockCongratulations::OnIn(bool) {
    const bool isSaga = UnLockType == UnLockTypes::Saga;
    m_labelName->SetKey(isSaga ? "PanelPopupUnLock_ChallengeSaga" : "MainMenu_Challenge");
    m_imageChallege->SetActive(!isSaga);
    m_imageSaga->SetActive(isSaga);
}

void PanelPopupUnlockCongratulations::OnPlay() {
    if (UnLockType == UnLockTypes::Challenge) WeeklyChallengeUI::OkTutorialChallenge();
    OutNow();
}

}  // namespace bowling
