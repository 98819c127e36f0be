// Invite popups.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupInviteFriendFacebook : public UIPopupPanel {};

}  // namespace bowling
