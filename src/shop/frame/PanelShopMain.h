// The shop's entrance: one way to each of its pages.
#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
}

namespace bowling {

// The buttons are set when the panel comes in, the marks also whenever it regains focus.
class PanelShopMain final : public UIPopupPanel {
private:
    void OnIn(bool isFirstCall) override;
    // Offers, badges and counts can change while another page is in front, so they are worked out
    // anew.
    void OnFocus() override { ShowMarks(); }
    void ShowMarks();

    void OpenBallShop();
    void OpenDiamond();
    void OpenCash();
    void OpenChip();
    void OpenPower();
    void OpenTicket();
    void OpenSpecial();
    void OpenStamina();

    Ref<Object> btnChipShop, btnTicketShop;
    Ref<Object> goDiamondSale, goCashSale, goChipSale, goTicketSale, goPowerSale, goStaminaSale;
    Ref<Object> m_LimitedNew, m_LimitedSale, m_BallNew, goBallSale;
    Ref<Label>  ballCount, pinCount;  // that the player could buy now
    Ref<Object> goBottom;

    // The optional ones may be missing in a layout and are reached through Switch or a null check.
    // The others are used directly and must be there.
    FIELDS(btnChipShop, btnTicketShop, goDiamondSale, goCashSale, goChipSale, goTicketSale, goPowerSale, goStaminaSale,
           OPTIONAL(m_LimitedNew), OPTIONAL(m_LimitedSale), OPTIONAL(m_BallNew), OPTIONAL(goBallSale), OPTIONAL(ballCount),
           OPTIONAL(pinCount), OPTIONAL(goBottom))
    OPERATIONS(OpenBallShop, OpenDiamond, OpenCash, OpenChip, OpenPower, OpenTicket, OpenSpecial, OpenStamina)
};

}  // namespace bowling
