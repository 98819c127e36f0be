// A word about invitations, which leads to the popup where friends are picked.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupInviteFriendsReward final : public UIPopupPanel {
private:
    void OnIn(bool isFirstCall) override;
    void OnUpdate() override;
    void OnInviteNow();
    void OnClose();

    Ref<Object> goReward, goNoReward;
    FIELDS(goReward, goNoReward)
    OPERATIONS(OnInviteNow, OnClose)
};

}  // namespace bowling
