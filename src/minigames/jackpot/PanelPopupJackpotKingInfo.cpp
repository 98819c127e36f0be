/*
 * Fills in the rules and rewards whenever the popup comes in, worded for the layout under test:
 * version 1 takes the texts ending in _B, any other value those ending in _A.
 */
#include "minigames/jackpot/PanelPopupJackpotKingInfo.h"

#include "core/UILocalizationManager.h"
#include "engine/widgets/Label.h"
#include "services/ABTestManager.h"

namespace bowling {

COMPONENT(PanelPopupJackpotKingInfo, UIPopupPanel)

void PanelPopupJackpotKingInfo::OnIn(bool) {
    const bool isNew = ABTestManager::Instance()->GetJackpotKingNewVersion() == 1;
    labelRules->SetText(LocalMgr::Get(isNew ? "JackpotKingInfo_Rules01_B" : "JackpotKingInfo_Rules01_A"));
    labelRewards->SetText(LocalMgr::Get(isNew ? "JackpotKingInfo_Rules02_B" : "JackpotKingInfo_Rules02_A"));
}

}  // namespace bowling
