// The bar over the shop's pages: which page it is, the player's balances, and the way from one currency to another.
#pragma once

#include "shop/frame/ShopState.h"
#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
}

namespace bowling {

class PanelShopT final : public UIPopupPanel {
public:
    void SetShopState(ShopState state);
    /// "CashChipDiamond", "CashChip", "Diamond", "Heart", "Ticket", "Item"; anything else shows no balance.
    void ShowTopType(std::string_view type);

private:
    void OnUpdate() override;
    void OnIn(bool) override { Freeze(false); }
    void OnFocus() override { Freeze(false); }
    void OnLostFocus() override { Freeze(true); }
    void Freeze(bool isFrozen);
    void OnTab(Object* tab);
    void OpenCash();
    void OpenChip();
    void OpenDiamond();

    Ref<Label>  labelState, textSpecialRePurchaseTime;
    Ref<Object> counters;  // called as the balances
    Ref<Object> tabs;      // called as their pages
    Ref<Object> RePurchaseObject;
    ShopState   m_state = ShopState::None;

    FIELDS(labelState, counters, tabs, OPTIONAL(RePurchaseObject), OPTIONAL(textSpecialRePurchaseTime))
    OPERATIONS(OnTab, OpenCash, OpenChip, OpenDiamond)
};

}  // namespace bowling
