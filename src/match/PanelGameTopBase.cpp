/*
 * Does what the top bars of all matches share, showing and hiding two optional groups of buttons,
 * and then calls the hook in which each kind adds its own. ProcessedBall has no such hook.
 */
#include "match/PanelGameTopBase.h"

#include "core/GameManager.h"
#include "shop/PanelPopupChangeBall.h"
#include "simulation/BowlingPlayerManager.h"
#include "ui/PrefabManager.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

COMPONENT(PanelGameTopBase, UIPopupPanel)

static bool IsMyTurn() { return BowlingPlayerManager::Instance()->CurrentPlayer()->IsMine(); }

void PanelGameTopBase::PlayGame() { OnPlayGame(); }
void PanelGameTopBase::StopGame() { OnStopGame(); }

void PanelGameTopBase::PlayRound() {
    const auto mode = GameManager::Instance()->CurrentGameMode();
    // Depends on the mode alone, so the button shows in the opponent's turn too.
    if (btnChangeBall)
        btnChangeBall->SetActive(mode != CommonDefine::GameMode::OffLineGame && mode != CommonDefine::GameMode::OfflineSaga);
    if (itemButtonGroup) itemButtonGroup->SetActive(IsMyTurn());
    OnPlayRound();
}

void PanelGameTopBase::RollBall() {
    // Only one's own throw takes the button away, until the next PlayRound.
    if (btnChangeBall && IsMyTurn()) btnChangeBall->SetActive(false);
    OnRollBall();
}

void PanelGameTopBase::ProcessedBall() {
    if (itemButtonGroup) itemButtonGroup->SetActive(false);
}

void PanelGameTopBase::OnChangeBall() { UIPopupPanelManager::PlayPopup(PrefabManager::Instance()->panelPopupChangeBall()); }

}  // namespace bowling
