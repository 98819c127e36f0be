/*
 * Fills the banner with an award's picture and description before playing it. IsPopup then holds
 * back the next banner until this one is disabled.
 */
#include "rewards/awards/PanelAchievement.h"

#include "data/awards/AchievementInfoManager.h"
#include "engine/widgets/Label.h"
#include "rewards/awards/AwardIcon.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

COMPONENT(PanelAchievement, UIPopupPanel)

void PanelAchievement::Play(const AchievementInfo& info) {
    texIcon->Show(info);
    labelName->SetText(info.description);
    UIPopupPanelManager::PlayOver(*this);
}

}  // namespace bowling
