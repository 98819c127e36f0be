#include "social/friends/PanelPopupInviteFriendsReward.h"

namespace bowling {

COMPONENT(PanelPopupInviteFriendsReward, UIPopupPanel)

}  // namespace bowling
