/*
 * Shows the shop's timed offer and moves between two waits. Advertise chooses an offer and either
 * fills the button and lets Step count down, or hides it and leaves a routine on the main menu
 * waiting for the next start. Both waits end in AskForOffers, whose answer goes to the menu's
 * SetCashShopEvent. ShopUI holds the offer itself; m_CurrShopEventType is a copy by which Step
 * notices that the shop has moved on.
 */
#include "startup/lobby/ShopEventButton.h"

#include "data/AccountManager.h"
#include "data/shop/ShopInfoManager.h"
#include "engine/math/Random.h"
#include "engine/text/Localisation.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "net/game/OVNetwork.h"
#include "shop/frame/ShopManager.h"
#include "shop/frame/ShopUI.h"
#include "startup/lobby/PanelMainMenu.h"
#include "ui/PopupUI.h"
#include "ui/PrefabManager.h"
#include "ui/TimeLeft.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

COMPONENT(ShopEventButton, Component)

using CommonDefine::PackageItemType;
using CommonDefine::ProductType;

namespace {

struct Advert {
    ProductType type;
    const char *text, *sprite;
};
// A type without a row leaves the sprite and the text empty in Advertise. The two package types
// share one look.
constexpr Advert adverts[] = {
    {ProductType::Cash, "PanelShop2X_Cash", "CashBig"},
    {ProductType::Chip, "PanelShop2X_Chip", "Chip"},
    {ProductType::Ticket, "PanelShop2X_Ticket", "Ticket"},
    {ProductType::InGameItem, "PanelShop2X_Item", "IconPowers"},
    {ProductType::Special, "PanelShop_SpecialPack", "BoxReward"},
    {ProductType::DailyNonPUItem, "PanelShop_SpecialPack", "BoxReward"},
    {ProductType::Diamond, "PanelShop2X_Diamond", "DiamondIcon"},
    {ProductType::Stamina, "PanelShop2X_Stamina", "HeartIcon"},
};

bool IsPackage(ProductType type) { return type == ProductType::Special || type == ProductType::DailyNonPUItem; }

/// Accounts that keep away from chance see no offer of nothing but stakes.
bool IsOnlyStakes() {
    ShopUI&           shop = *ShopUI::Instance();
    const ProductType type = shop.CurEventType();
    if (!IsPackage(type)) return type == ProductType::Chip || type == ProductType::Ticket;
    const int product = shop.CurProductID();
    // A package that is sold out is deleted here and reported as stakes, which makes ChooseOffer
    // pass on to the next offer.
    if (ShopManager::Instance()->IsSoldOut(product)) {
        shop.DeleteEvent(product);
        return true;
    }
    const auto row = ShopInfoManager::Instance()->GetCashShopInfo(product);
    // A product without a row cannot be judged and stays visible.
    if (!row) return false;
    const auto items = ShopInfoManager::Instance()->GetPackageItemInfos(row->packageItemID);
    // all_of is true for an empty list, hence the check before it. Chips with tickets are only
    // stakes; chips with cash are not.
    return !items.empty() && std::all_of(items.begin(), items.end(), [](const auto& item) {
        return item->packageItemType == PackageItemType::Chip || item->packageItemType == PackageItemType::Ticket;
    });
}

/// Passes over offers that this player should not see; false if none is left.
bool ChooseOffer() {
    ShopUI& shop = *ShopUI::Instance();
    if (!AccountManager::Instance()->IsDeliberate) return shop.CurEventType() != ProductType::Max;
    const ProductType first = shop.CurEventType();
    // The count is needed besides the comparison with first: IsOnlyStakes may delete that very
    // event, and the rotation might then not come back to it.
    for (int tries = 0; tries < static_cast<int>(ProductType::Max) && shop.CurEventType() != ProductType::Max; ++tries) {
        if (!IsOnlyStakes()) return true;
        if (shop.NextEventType() == first) return false;
    }
    return false;
}

}  // namespace

void ShopEventButton::Advertise() {
    m_bIsUpdateEventTime = false;
    // The time shown is not below 0, so -1 differs from it and the first ShowTime writes the
    // label.
    m_shownSeconds       = -1;
    ShopUI&    shop      = *ShopUI::Instance();
    const auto menu      = Prefabs().panelMainMenu();
    const bool isRunning = shop.IsCashShopEventData() && shop.bIsEvent() && ChooseOffer();
    // Ends the earlier wait, or repeated calls would leave several routines that each ask the
    // server.
    if (menu) menu->Stop(m_nextOffer);
    SetActive(isRunning);
    // Read after ChooseOffer, which may have moved the shop on; an older value would make Step
    // refresh again at once.
    m_CurrShopEventType = shop.CurEventType();
    if (!isRunning) {
        const DateTime next = shop.NextShopEventTime();
        if (shop.IsCashShopEventData() && next != DateTime::Max() && menu) m_nextOffer = menu->Run(WaitForNextOffer(next));
        return;
    }
    const auto advert  = std::find_if(std::begin(adverts), std::end(adverts),
                                      [this](const Advert& one) { return one.type == m_CurrShopEventType; });
    const bool isKnown = advert != std::end(adverts);
    m_UiSpriteShopEvent->SetSprite(isKnown ? advert->sprite : "");
    if (m_LabelShopEventType) m_LabelShopEventType->SetText(isKnown ? Localisation::Get(advert->text) : "");
    if (m_LabelShopEventTitle)
        m_LabelShopEventTitle->SetKey("PanelMainMenu_ShopEvent_Title" + std::to_string(Random::Range(0, 3)));
    m_bIsUpdateEventTime = true;
    // Fills in the clock now, so the last offer's time is not seen for a frame.
    Step();
}

void ShopEventButton::Step() {
    ShopUI& shop = *ShopUI::Instance();
    if (shop.CurEventType() != m_CurrShopEventType) {
        if (const auto menu = Prefabs().panelMainMenu()) menu->SetCashShopEvent();
        return;
    }
    if (!m_bIsUpdateEventTime) return;
    const TimeSpan left = shop.EndShopEventTime() - OVNetwork::Instance()->ServerTime();
    ShowTime(std::max(left, TimeSpan()));
    if (left.Ticks() > 0) return;
    // Cleared before asking, so an offer that has ended sends one request and not one per frame.
    m_bIsUpdateEventTime = false;
    AskForOffers();
}

void ShopEventButton::ShowTime(TimeSpan left) {
    const int seconds = static_cast<int>(left.TotalSeconds());
    // Stores and compares in one go, so the label is written only when the whole second changes.
    if (std::exchange(m_shownSeconds, seconds) == seconds) return;
    // A day and two hours are given in words, 23 hours as a clock.
    m_LabelShopEventTime->SetText(left.Days() > 0 ? TimeLeft::Words(left) : TimeLeft::Clock(left));
}

void ShopEventButton::AskForOffers() {
    // Keeps touches away while the server is asked; the answer lifts this again.
    UIPopupPanelManager::Instance()->OpenTouchDefence(10);
    OVNetwork::Instance()->CashShopEventInfoReq(Bind<&ShopEventButton::CashShopEventInfoAck>(this));
}
void ShopEventButton::CashShopEventInfoAck() {
    UIPopupPanelManager::Instance()->CloseTouchDefence();
    if (const auto menu = Prefabs().panelMainMenu()) menu->SetCashShopEvent();
}

/// Looks at the clock now and then, so a server that is late with its offer is not asked without a pause.
Routine ShopEventButton::WaitForNextOffer(DateTime start) {
    // Waits at least once, even if the start has passed; a start 40 seconds away is asked for
    // after about 60.
    do co_await Seconds(30);
    while (OVNetwork::Instance()->ServerTime() < start);
    AskForOffers();
}

void ShopEventButton::OnShopEvent() {
    switch (ShopUI::Instance()->CurEventType()) {
        case ProductType::Cash: return ShopUI::OpenCashShop();
        case ProductType::Chip: return ShopUI::OpenChipShop();
        case ProductType::Ticket: return ShopUI::OpenTicketShop();
        case ProductType::InGameItem: return ShopUI::OpenPowerShop();
        case ProductType::Diamond: return ShopUI::OpenDiamondShop();
        case ProductType::Stamina: return ShopUI::OpenStaminaShop();
        case ProductType::Special:
        case ProductType::DailyNonPUItem: return PopupUI::OpenPopupEvent();
        default: return;
    }
}

}  // namespace bowling
