#include "startup/lobby/PhaseMainmenu.h"

#include "startup/lobby/PanelMainMenu.h"
#include "ui/PrefabManager.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

COMPONENT(PhaseMainmenu, PhaseBase)

void PhaseMainmenu::OnEnter() { UIPopupPanelManager::Play(PrefabManager::Instance()->panelMainMenu()); }
void PhaseMainmenu::OnLeave(CommonDefine::Phase) {}

}  // namespace bowling
