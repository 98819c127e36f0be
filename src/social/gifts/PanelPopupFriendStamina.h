// Hearts for friends, and requests for some.
#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class Gauge;
class Label;
}  // namespace engine

namespace bowling {

class FriendList;

/// Lists every friend who can get a heart or be asked for one. Whoever is not connected can connect here.
class PanelPopupFriendStamina final : public UIPopupPanel {
private:
    void OnIn(bool isFirstCall) override;
    void ShowFriends();
    void ShowCounts();
    void OnConnect();
    void OnInvite();

    Ref<FriendList> friends;
    Ref<Gauge>      m_SpriteSendCount, m_SpriteReqCount;
    Ref<Label>      m_LabelSendCount, m_LabelReqCount;
    Ref<Object>     btnFacebookLogin, btnInvite, goLoading;

    FIELDS(friends, m_SpriteSendCount, m_SpriteReqCount, m_LabelSendCount, m_LabelReqCount, btnFacebookLogin, btnInvite,
           goLoading)
    OPERATIONS(OnConnect, OnInvite)
};

}  // namespace bowling
