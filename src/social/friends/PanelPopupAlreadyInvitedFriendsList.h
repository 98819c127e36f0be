// Invite popups.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupAlreadyInvitedFriendsList : public UIPopupPanel {
public:
    void SetOverlapInviteUser(const std::vector<std::string>& names) { m_names = names; }

private:
    std::vector<std::string> m_names;
};

}  // namespace bowling
