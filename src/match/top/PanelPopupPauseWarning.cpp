#include "match/top/PanelPopupPauseWarning.h"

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

using CommonDefine::GameMode;

/// Alone nobody waits for the throw.
static bool CanPause(GameMode mode) {
    return mode == GameMode::OffLineGame || mode == GameMode::Single || mode == GameMode::MinigameJackpotKing;
}

static std::pair<const char*, const char*> Words(GameMode mode) {
    if (GameManager::Instance()->IsSingleMode()) return {"PopupPause_LabelPause", "PanelPopupPauseWarning_Single"};
    if (mode == GameMode::Tournament) return {"PopupPause_LabelWarning", "PanelPopupPauseWarning_Tournament"};
    if (mode == GameMode::MinigameJackpotKing || mode == GameMode::MinigameRolltheBall)
        return {"PopupPause_LabelPause", "PanelPopupPauseWarning_JackpotKing"};
    return {"PopupPause_LabelPause", "PopupPauseWarning_LabelScript"};
}

void PanelPopupPauseWarning::OnIn(bool) {
    const GameMode mode = GameManager::Instance()->CurrentGameMode();
    const auto     ball = PrefabManager::Instance()->bowlingBall();
    // It may come in twice in a row: by the button, then because the window is put aside.
    if (!m_bPause && CanPause(mode) && ball && ball->IsInProcess()) {
        m_bPause = true;
        ball->PauseStop();
        HurdleSetManager::Instance()->PauseHurdle();
    }
    const bool isOffline = mode == GameMode::OffLineGame;
    objOffLine->SetActive(isOffline);
    objOnLine->SetActive(!isOffline);
    const auto [title, message] = Words(mode);
    labelTitle->SetText(LocalMgr::Get(title));
    labelMsg->SetText(LocalMgr::Get(message));
}

void PanelPopupPauseWarning::OnOut() {
    if (std::exchange(m_bPause, false)) {
        if (const auto ball = PrefabManager::Instance()->bowlingBall()) ball->PauseStart();
        HurdleSetManager::Instance()->ResumeHurdle();
    }
    Keep();
}

void PanelPopupPauseWarning::Keep() {
    if (!GameManager::Instance()->IsRolltheBall() || _isLeaveGame || _isKeepGame) return;
    _isKeepGame = true;
    m_keepGameDelegate();
}

void PanelPopupPauseWarning::OnLeaveGame() {
    if (!m_leaveGameDelegate) return;
    _isLeaveGame = true;
    m_leaveGameDelegate();
}

void PanelPopupPauseWarning::OnKeepGame() {
    Keep();
    Out();
}

void PanelPopupPauseWarning::OnRestartGame() { PhaseManager::Instance()->ChangePhase(CommonDefine::Phase::Title); }
void PanelPopupPauseWarning::OnPlayOffLineGame() { PhaseOfflineGame::StartOffline(); }

}  // namespace bowling
