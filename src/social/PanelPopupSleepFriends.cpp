/*
 * Registers the sleeping friends popup as a component based on UIPopupPanel.
 */
#include "social/PanelPopupSleepFriends.h"

namespace bowling {

COMPONENT(PanelPopupSleepFriends, UIPopupPanel)

}  // namespace bowling
