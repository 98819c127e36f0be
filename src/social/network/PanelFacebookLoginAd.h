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

class PanelFacebookIconT final : public UIPopupPanel {
private:
    void OnIn(bool isFirstCall) override;
    void Connect();

    Ref<Label> labelLoginChip;

    FIELDS(labelLoginChip)
    OPERATIONS(Connect)
};

}  // namespace bowling
