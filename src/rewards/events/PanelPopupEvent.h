#pragma once

#include "engine/time/DateTime.h"
#include "ui/UIPopupPanel.h"

namespace engine {
class Button;
class Label;
class Picture;
}  // namespace engine

namespace bowling {

class OfferCard;
struct CashShopInfo;

/// The store's offer that runs now, and how long it still does.
class PanelPopupEvent final : public UIPopupPanel {
private:
    void OnIn(bool isFirstCall) override;
    void OnUpdate() override;
    bool Buys() const;
    void OnPress();

    std::shared_ptr<CashShopInfo> m_CashShopInfo;
    DateTime                      m_end;  // the shop may advertise another offer by then
    int                           m_lastTotalSec = -1;

    Ref<OfferCard> card;
    Ref<Picture>   texture;
    Ref<Object>    goLoading;
    Ref<Label>     labelTime;
    Ref<Button>    btnMoney, btnLink;
    FIELDS(card, texture, goLoading, labelTime, btnMoney, btnLink)
    OPERATIONS(OnPress)
};

}  // namespace bowling
