#include "social/friends/PanelPopupInviteFriendFacebook.h"

namespace bowling {

COMPONENT(PanelPopupInviteFriendFacebook, UIPopupPanel)

}  // namespace bowling
