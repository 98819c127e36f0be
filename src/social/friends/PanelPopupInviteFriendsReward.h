// Invite popups.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupInviteFriendsReward : public UIPopupPanel {};

}  // namespace bowling
