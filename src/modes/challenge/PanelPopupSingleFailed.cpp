/*
 * Fills the popup for a missed goal and routes its buttons. SetClearScore writes the goal and
 * picks the banner, OnIn writes the score reached and shows the pair of buttons that fits the
 * mode, and the handlers change the phase or log out. Both setters read the last score from
 * BowlingGameSystem, so it must still be that of the finished game when they run.
 */
#include "modes/challenge/PanelPopupSingleFailed.h"

#include "core/CommonDefine.h"
#include "core/GameManager.h"
#include "core/PhaseManager.h"
#include "core/UILocalizationManager.h"
#include "data/AccountManager.h"
#include "engine/widgets/Label.h"
#include "shop/offers/PanelPopupHeartOffer.h"
#include "simulation/BowlingGameSystem.h"
#include "ui/PopupUI.h"

namespace bowling {

COMPONENT(PanelPopupSingleFailed, UIPopupPanel)

using CommonDefine::Phase;

void PanelPopupSingleFailed::SetClearScore(int nScore) {
    // Whole-number form of "at least three quarters of the goal": for a goal of 100, a score of 75
    // gives 300 >= 300 and is close, 74 gives 296 and is not.
    const bool isClose = BowlingGameSystem::Instance()->LastMyScore() * 4 >= nScore * 3;
    m_LBClearScore->SetText(std::to_string(nScore));
    if (labelBanner) labelBanner->SetText(LocalMgr::Get(isClose ? "YouLose" : "Retry"));
}

void PanelPopupSingleFailed::OnIn(bool) {
    const bool isChallenge = !GameManager::Instance()->Rules().isOffline;
    m_LBMyScore->SetText(std::to_string(BowlingGameSystem::Instance()->LastMyScore()));
    for (const auto& part : {btnRetry, btnClose}) part->SetActive(isChallenge);
    for (const auto& part : {btnOffLineRetry, btnConnect}) part->SetActive(!isChallenge);
}

void PanelPopupSingleFailed::OnOut() { PanelPopupHeartOffer::CheckHeardOffer(); }

void PanelPopupSingleFailed::OnRetry() {
    if (AccountManager::Instance()->Stamina < 1)
        PopupUI::OpenStaminaNeededPopup();
    else
        PhaseManager::Instance()->ChangePhase(Phase::SingleGameReady);
}

void PanelPopupSingleFailed::OnOffLineRetry() { PhaseManager::Instance()->ChangePhase(Phase::OfflineGameReady); }
void PanelPopupSingleFailed::OnConnect() { AccountManager::Instance()->Logout(); }

}  // namespace bowling
