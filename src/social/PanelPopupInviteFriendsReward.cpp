/*
 * Registers the popup for invitation rewards as a component based on UIPopupPanel.
 */
#include "social/PanelPopupInviteFriendsReward.h"

namespace bowling {

COMPONENT(PanelPopupInviteFriendsReward, UIPopupPanel)

}  // namespace bowling
