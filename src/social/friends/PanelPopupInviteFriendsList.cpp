#include "social/friends/PanelPopupInviteFriendsList.h"

namespace bowling {

COMPONENT(PanelPopupInviteFriendsList, UIPopupPanel)

}  // namespace bowling
