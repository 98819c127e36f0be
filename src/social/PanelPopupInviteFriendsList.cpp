/*
 * Registers the popup listing friends to invite, based on UIPopupPanel.
 */
#include "social/PanelPopupInviteFriendsList.h"

namespace bowling {

COMPONENT(PanelPopupInviteFriendsList, UIPopupPanel)

}  // namespace bowling
