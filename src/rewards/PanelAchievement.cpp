/*
 * Holds only the COMPONENT entry that ties PanelAchievement to UIPopupPanel.
 */
#include "rewards/PanelAchievement.h"

namespace bowling {

COMPONENT(PanelAchievement, UIPopupPanel)

}  // namespace bowling
