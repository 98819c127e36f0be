/*
 * Registers the friend stamina popup as a component based on UIPopupPanel.
 */
#include "social/PanelPopupFriendStamina.h"

namespace bowling {

COMPONENT(PanelPopupFriendStamina, UIPopupPanel)

}  // namespace bowling
