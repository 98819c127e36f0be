/*
 * Holds only the COMPONENT entry that ties PanelPopupAchievementList to UIPopupPanel.
 */
#include "rewards/PanelPopupAchievementList.h"

namespace bowling {

COMPONENT(PanelPopupAchievementList, UIPopupPanel)

}  // namespace bowling
