/*
 * Holds only the COMPONENT entry that ties PanelPopupAchievementReward to UIPopupPanel.
 */
#include "rewards/PanelPopupAchievementReward.h"

namespace bowling {

COMPONENT(PanelPopupAchievementReward, UIPopupPanel)

}  // namespace bowling
