// The names of friends who had been invited before.
#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
}

namespace bowling {

class PanelPopupAlreadyInvitedFriendsList final : public UIPopupPanel {
public:
    void SetOverlapInviteUser(const std::vector<std::string>& names);

private:
    Ref<Label> labelNames;
    FIELDS(labelNames)
};

}  // namespace bowling
