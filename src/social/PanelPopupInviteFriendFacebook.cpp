/*
 * Registers the popup for Facebook invitations as a component based on UIPopupPanel.
 */
#include "social/PanelPopupInviteFriendFacebook.h"

namespace bowling {

COMPONENT(PanelPopupInviteFriendFacebook, UIPopupPanel)

}  // namespace bowling
