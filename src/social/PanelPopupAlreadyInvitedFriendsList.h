// Invite popups.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupAlreadyInvitedFriendsList : public UIPopupPanel {};

}  // namespace bowling
