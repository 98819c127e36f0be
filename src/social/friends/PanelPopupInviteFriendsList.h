// Invite popups.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupInviteFriendsList : public UIPopupPanel {};

}  // namespace bowling
