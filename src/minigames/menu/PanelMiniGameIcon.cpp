/*
 * Shows the button that leads to the arcade, hidden during a game with a friend. Pressing it asks
 * CheckAge first: Open runs at once if the check passes, and is also handed over as its callback.
 * Open sets the game mode before it moves the main menu to its minigame state.
 */
#include "core/CheckAge.h"
#include "core/GameManager.h"
#include "engine/widgets/Button.h"
#include "services/ABTestManager.h"
#include "startup/lobby/PhaseMainmenu.h"
#include "ui/UIPopupPanel.h"

namespace bowling {

/// The way to the arcade from beside the halls.
class PanelMiniGameIcon final : public UIPopupPanel {
    void OnIn(bool) override {
        btnMinigame->SetActive(!GameManager::Instance()->IsWithFriendGame());
        btnMinigame->SetIcon(ABTestManager::Instance()->GetSlotToSpin() ? "wheel" : "slot");
    }
    void OnOpen() {
        if (CheckAge::CheckAdultUser(Bind<&PanelMiniGameIcon::Open>(this))) Open();
    }
    void Open() {
        GameManager::Instance()->ChangeGameMode(CommonDefine::GameMode::MiniGame);
        PhaseMainmenu::SetState(PhaseMainmenu::State::Minigame);
    }

    Ref<Button> btnMinigame;
    FIELDS(btnMinigame)
    OPERATIONS(OnOpen)
};
COMPONENT(PanelMiniGameIcon, UIPopupPanel)

}  // namespace bowling
