// Chips for friends, or a request for some.
#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
}

namespace bowling {

class FriendList;

class PanelPopupSendReqChipList final : public UIPopupPanel {
public:
    bool IsSendPopup = false;  ///< lists whom to send chips, else whom to ask

private:
    void OnIn(bool isFirstCall) override;
    void ShowFriends();
    void OnInvite();

    Ref<FriendList> friends;
    Ref<Label>      m_LabelTitle;
    FIELDS(friends, m_LabelTitle)
    OPERATIONS(OnInvite)
};

}  // namespace bowling
