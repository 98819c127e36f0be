// What stands behind the shop's pages, with a line at the foot that says what a page is for.
#pragma once

#include "shop/frame/ShopState.h"
#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
}

namespace bowling {

/// The friends' screen has one too.
class PanelPopupShopBack final : public UIPopupPanel {
public:
    void SetShopText(ShopState state);
    /// Invites to the free pack in place of the line; false if there is none to be had.
    bool ActiveFreePackObj();
    void SetVisibleBottom(bool visible, ShopState state);

private:
    void Wake() override { Switch(m_Bottom, false); }
    void OnIn(bool isFirstCall) override;
    void OnEnabled() override;
    void OnDisabled() override;
    void FollowGifts();
    void ActiveShopText();
    void OpenFreePack();
    void OpenFreeChips();

    Ref<Object> m_Bottom, m_goNoKRText, m_Label, goFreePack, btnGetFree;
    Ref<Label>  labelCaption;

    FIELDS(m_Bottom, m_goNoKRText, m_Label, OPTIONAL(goFreePack), btnGetFree, labelCaption)
    OPERATIONS(OpenFreePack, OpenFreeChips)
};

}  // namespace bowling
