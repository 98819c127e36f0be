// Invitations to sign in to the social network: a popup, and a button in the lobby.
#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
}

namespace bowling {

/// Closes by itself when that has worked.
class PanelFacebookLoginAd final : public UIPopupPanel {
private:
    void OnIn(bool isFirstCall) override;
    void Connect();
    void OnConnected(bool isSuccess);

    Ref<Object> goLoginGift;
    Ref<Label>  labelRewardChip;

    FIELDS(goLoginGift, labelRewardChip)
    OPERATIONS(Connect)
};

/// Gone as soon as he is signed in, wherever he has done that.
class PanelFacebookIconT final : public UIPopupPanel {
private:
    void OnIn(bool isFirstCall) override;
    void Show();
    void Connect();

    Ref<Object> btnFacebookLogin;
    Ref<Label>  labelLoginChip;

    FIELDS(btnFacebookLogin, labelLoginChip)
    OPERATIONS(Connect)
};

}  // namespace bowling
