/*
 * Warns before a match is left, and holds the ball and the hurdles while it is up if the rules
 * allow a pause. Coming in stops them and going out releases them. Two flags shared by all
 * instances record how the player chose, so that the keep delegate runs at most once per opening
 * and not after leaving.
 */
#include "match/top/PanelPopupPauseWarning.h"

#include "core/CommonDefine.h"
#include "core/GameManager.h"
#include "core/PhaseManager.h"
#include "core/UILocalizationManager.h"
#include "engine/widgets/Label.h"
#include "match/phases/PhaseOfflineGame.h"
#include "modes/obstacles/HurdleSetManager.h"
#include "simulation/ball/BowlingBall.h"
#include "ui/PrefabManager.h"

namespace bowling {

COMPONENT(PanelPopupPauseWarning, UIPopupPanel)

void PanelPopupPauseWarning::OnIn(bool) {
    const GameRules& rules = GameManager::Instance()->Rules();
    const auto       ball  = Prefabs().bowlingBall();
    // It may come in twice in a row: by the button, then because the window is put aside.
    if (!m_bPause && rules.canPause && ball && ball->IsInProcess()) {
        m_bPause = true;
        ball->PauseStop();
        HurdleSetManager::Instance()->PauseHurdle();
    }
    objOffLine->SetActive(rules.isOffline);
    objOnLine->SetActive(!rules.isOffline);
    labelTitle->SetText(LocalMgr::Get(rules.leaveTitle));
    labelMsg->SetText(LocalMgr::Get(rules.leaveWarning));
}

void PanelPopupPauseWarning::OnOut() {
    // Only a pause made here is undone, and only once.
    if (std::exchange(m_bPause, false)) {
        if (const auto ball = Prefabs().bowlingBall()) ball->PauseStart();
        HurdleSetManager::Instance()->ResumeHurdle();
    }
    Keep();
}

void PanelPopupPauseWarning::Keep() {
    if (!GameManager::Instance()->IsRolltheBall() || _isLeaveGame || _isKeepGame) return;
    _isKeepGame = true;
    m_keepGameDelegate();
}

// The flag is set before the delegate runs: should that close the popup, OnOut's Keep must not
// report that the game goes on.
void PanelPopupPauseWarning::OnLeaveGame() {
    if (!m_leaveGameDelegate) return;
    _isLeaveGame = true;
    m_leaveGameDelegate();
}

// Out may bring Keep round again through OnOut; _isKeepGame makes that second call do nothing.
void PanelPopupPauseWarning::OnKeepGame() {
    Keep();
    Out();
}

void PanelPopupPauseWarning::OnRestartGame() { PhaseManager::Instance()->ChangePhase(CommonDefine::Phase::Title); }
void PanelPopupPauseWarning::OnPlayOffLineGame() { PhaseOfflineGame::StartOffline(); }

}  // namespace bowling
