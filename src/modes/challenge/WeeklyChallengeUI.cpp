#include "modes/challenge/WeeklyChallengeUI.h"

#include "core/GameManager.h"
#include "ui/PrefabManager.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling::WeeklyChallengeUI {

static UIPopupPanel* Map() {
    return dynamic_cast<UIPopupPanel*>(PrefabManager::Instance()->Get(PrefabManager::Entry::panelSingleMain));
}

bool IsOpen() { return Map() && Map()->_activeSelf(); }

void OpenWeeklyChallenge() {
    if (UIPopupPanelManager::HasContent(Map())) GameManager::Instance()->ChangeGameMode(CommonDefine::GameMode::Single);
    UIPopupPanelManager::PlayPopup(Map());
}
void ClickOpenWeeklyChallenge() { OpenWeeklyChallenge(); }

}  // namespace bowling::WeeklyChallengeUI
