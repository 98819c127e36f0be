#include "social/friends/PanelPopupAlreadyInvitedFriendsList.h"

namespace bowling {

COMPONENT(PanelPopupAlreadyInvitedFriendsList, UIPopupPanel)

}  // namespace bowling
