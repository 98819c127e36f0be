/*
 * Opens and closes the popup for a friend's challenge together with its chip and stage banners.
 * The open flag lives in the scene's instance, where PanelStageTop reads it.
 */
#include "modes/select/ChallengeUI.h"

#include "match/result/PanelCachChip.h"
#include "match/versus/PanelChallengeAccept.h"
#include "modes/select/PanelStageTop.h"
#include "modes/stages/StageInfoManager.h"
#include "social/battles/PlayWithFriendManager.h"
#include "ui/PrefabManager.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

COMPONENT(ChallengeUI, Component)

void ChallengeUI::Open() {
    PrefabManager& screens = *PrefabManager::Instance();
    const int      stage   = PlayWithFriendManager::Instance()->ReceiveStageID();
    if (!StageInfoManager::Instance()->GetStageInfo(stage)) return;
    // Stage and flag are set before the popup plays, because PanelStageTop reads both when it
    // comes in.
    if (const auto title = screens.panelStageTop()) title->SetStageId(stage);
    Instance()->bIsOpend = true;  // the banner asks for it
    UIPopupPanelManager::PlayPopup(screens.panelChallengeAccept(), {screens.panelCashChip(), screens.panelStageTop()});
}

void ChallengeUI::Close() {
    PrefabManager& screens = *PrefabManager::Instance();
    Instance()->bIsOpend   = false;
    // Each screen may be absent, so each is tested before it is sent out.
    for (const Ref<UIPopupPanel>& panel :
         {Ref<UIPopupPanel>(screens.panelChallengeAccept()), Ref<UIPopupPanel>(screens.panelCashChip()),
          Ref<UIPopupPanel>(screens.panelStageTop())})
        if (panel) panel->Out();
}

}  // namespace bowling
