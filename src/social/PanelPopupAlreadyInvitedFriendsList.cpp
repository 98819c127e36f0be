/*
 * Registers the popup of friends already invited, which adds nothing to UIPopupPanel.
 */
#include "social/PanelPopupAlreadyInvitedFriendsList.h"

namespace bowling {

COMPONENT(PanelPopupAlreadyInvitedFriendsList, UIPopupPanel)

}  // namespace bowling
