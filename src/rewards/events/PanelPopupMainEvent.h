#pragma once

#include "core/define/Shop.h"
#include "engine/time/DateTime.h"
#include "ui/UIPopupPanel.h"

namespace engine {
class Button;
class Label;
class Picture;
}  // namespace engine

namespace bowling {

class OfferCard;
struct BallShopProductInfo;
struct CashShopInfo;
struct EquipGroupShopInfo;

/// What the web sign-in advertises, once: a product, a thing, a page. Its one button buys it, or leads there.
class PanelPopupMainEvent final : public UIPopupPanel {
private:
    void OnIn(bool isFirstCall) override;
    void OnUpdate() override;

    // ---- the card, by the kind of the event; false if there is nothing to offer
    bool SetUp();
    bool SetUpProduct(bool hasEventTime);
    bool SetUpThing(CommonDefine::CostType costType, int cost, int cashShopID);
    void ShowMoney(const CashShopInfo& product);
    void ShowWords();
    void ShowLink(const char* key = "HaveALook");

    TimeSpan OfferLeft() const;
    void     ShowTime();

    // ---- its button
    void OnPress();
    void Buy();
    void OnBallBought(bool isSuccess);
    void GoThere();

    std::shared_ptr<CashShopInfo>        m_pCashShopInfo;
    std::shared_ptr<BallShopProductInfo> m_BallShopInfo;
    std::shared_ptr<EquipGroupShopInfo>  m_GroupShopInfo;
    bool                                 m_isPurchase         = false;  // the button buys
    bool                                 m_bIsUpdateEventTime = false;
    int                                  m_lastTotalSec       = -1;

    Ref<OfferCard> card;
    Ref<Picture>   texture;
    Ref<Object>    goLoading, goTime;
    Ref<Label>     labelTime;
    Ref<Button>    btnMoney, btnGame, btnLink;  // for real money, for the game's, and whatever leads elsewhere
    FIELDS(card, texture, goLoading, goTime, labelTime, btnMoney, btnGame, btnLink)
    OPERATIONS(OnPress)
};

}  // namespace bowling
