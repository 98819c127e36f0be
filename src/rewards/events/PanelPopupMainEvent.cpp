/*
 * Turns the main event that PopupUI holds into a card with at most one button. OnIn clears what an
 * earlier showing left, then SetUp chooses the button by the event's kind and keeps the records
 * that belong to it; if it returns false the panel closes at once. Otherwise ShowWords writes the
 * text and the picture is awaited. OnUpdate drives the countdown where there is one. On a press,
 * the visible button decides between Buy and GoThere, which both rely on the records SetUp kept.
 */
#include "rewards/events/PanelPopupMainEvent.h"

#include "core/DesignDataLocalization.h"
#include "core/PhaseManager.h"
#include "core/UILocalizationManager.h"
#include "data/AdManager.h"
#include "data/SubscribeManager.h"
#include "data/equipment/EquipmentManager.h"
#include "data/shop/ShopInfoManager.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "net/game/OVNetwork.h"
#include "rewards/events/OfferCard.h"
#include "services/ABTestManager.h"
#include "shop/equipment/EquipmentKind.h"
#include "shop/frame/ShopManager.h"
#include "shop/frame/ShopUI.h"
#include "social/network/FacebookManager.h"
#include "ui/Patience.h"
#include "ui/PopupUI.h"
#include "ui/TimeLeft.h"

namespace bowling {

COMPONENT(PanelPopupMainEvent, UIPopupPanel)

using CommonDefine::CostType;
using CommonDefine::EquipTitleType;

static PopupUI&    Event() { return *PopupUI::Instance(); }
// Read from PopupUI each time and not kept, so the kind and the id must stay the same from OnIn
// until the press has been handled.
static EPOPUP_TYPE Kind() { return Event().eMainEvenPopupType(); }

void PanelPopupMainEvent::OnIn(bool) {
    Event().CanOpenMainEventPopup = false;
    // Buy goes by which of these records is set, so none may remain from an earlier showing.
    m_pCashShopInfo               = nullptr;
    m_BallShopInfo                = nullptr;
    m_GroupShopInfo               = nullptr;
    m_isPurchase                  = Event().ButtonType() == CommonDefine::ButtonType::Purcahse;
    m_bIsUpdateEventTime          = false;
    m_lastTotalSec                = -1;
    // SetUp shows one of them again at most. OnPress looks at btnLink to tell buying from leading
    // away, so that one must start hidden.
    for (const Ref<Button>& button : {btnMoney, btnGame, btnLink}) button->SetActive(false);
    goTime->SetActive(false);
    // Comes before ShowWords, which reads the group's record without a check.
    if (!SetUp()) return OutNow();
    Patience::Spend(Patience::Wish);  // only now, for a dead offer has not held him up
    ShowWords();
    Run(ShowDownloaded(texture, goLoading,
                       {[] { return Event().MainPopupTexture(); }, [] { return Event().IsLoadingMainPopupTexture(); },
                        [] { Event().LoadMainEvenPopupTexture(); }}));
}

// ---- the card ------------------------------------------------------------------------------------------------------

/// Dead offers do not come up: what is sold out, what he has.
bool PanelPopupMainEvent::SetUp() {
    const ShopInfoManager&  shop = *ShopInfoManager::Instance();
    const EquipmentManager& mine = *EquipmentManager::Instance();
    const int               id   = Event().MainEventCashShopID();
    switch (Kind()) {
        case EPOPUP_TYPE::NewCashShop:
        case EPOPUP_TYPE::NonPuShop: return SetUpProduct(false);
        case EPOPUP_TYPE::EventCashShop: return SetUpProduct(true);
        case EPOPUP_TYPE::BallShop:
            if (mine.IsMyBall(id)) return false;
            // Without a row for the ball, or if the event is not for buying, the link is shown
            // instead and the record stays empty.
            if (const auto row = m_isPurchase ? shop.GetBallProductInfo(id) : nullptr) {
                m_BallShopInfo = row;
                return SetUpThing(row->buyCostType, row->buyCostValue, row->CashShopID);
            }
            break;
        case EPOPUP_TYPE::PinShop:
            if (mine.IsMyPin(id)) return false;
            break;
        case EPOPUP_TYPE::LaneShop:
            if (mine.IsMyLane(id)) return false;
            break;
        case EPOPUP_TYPE::GroupEquipShop:
            if (!ABTestManager::Instance()->IsNewPinLane()) return false;
            // Needed even when nothing is bought here, since ShowWords and GoThere use it too;
            // that is why a missing group ends in false.
            m_GroupShopInfo = shop.GetEquipGroupInfo(id);
            if (!m_GroupShopInfo || mine.IsMyEquipmentGroup(m_GroupShopInfo.get())) return false;
            if (m_isPurchase)
                return SetUpThing(m_GroupShopInfo->CostType, m_GroupShopInfo->CostValue, m_GroupShopInfo->CashShopID);
            break;
        // This button only closes the card, as OnPress deals with this kind first.
        case EPOPUP_TYPE::Normal: return ShowLink("Ok"), true;
        case EPOPUP_TYPE::VIPShop:
            if (SubscribeManager::Instance()->Active) return false;
            break;
        case EPOPUP_TYPE::EventFacebook:
        case EPOPUP_TYPE::EquipShop:
        case EPOPUP_TYPE::OfferWall: break;
        default: return true;
    }
    // Reached by the kinds whose button leads elsewhere, and by a ball or a group that is not
    // bought on the card.
    ShowLink();
    return true;
}

bool PanelPopupMainEvent::SetUpProduct(bool hasEventTime) {
    m_pCashShopInfo = ShopInfoManager::Instance()->GetCashShopInfo(Event().MainEventCashShopID());
    // An event comes up even without its product, another offer does not. The time flag is still
    // false here, which keeps OfferLeft from using the null pointer.
    if (!m_pCashShopInfo) return hasEventTime;
    if (!hasEventTime && ShopManager::Instance()->IsSoldOut(m_pCashShopInfo->id)) return false;
    // An event has a countdown in any case, another product only if it is not on sale always.
    m_bIsUpdateEventTime = hasEventTime || m_pCashShopInfo->shopSalesPolicy != CommonDefine::ShopSalesPolicy::Always;
    // An event leads to its page even when its button type says purchase.
    m_isPurchase && !hasEventTime ? ShowMoney(*m_pCashShopInfo) : ShowLink();
    if (m_bIsUpdateEventTime) ShowTime();
    return true;
}

bool PanelPopupMainEvent::SetUpThing(CostType costType, int cost, int cashShopID) {
    // For real money the thing is bought through its store product, so without that product there
    // is nothing to offer. Keeping it in m_pCashShopInfo makes Buy go to the store.
    if (costType == CostType::CashPurchase) {
        m_pCashShopInfo = ShopInfoManager::Instance()->GetCashShopInfo(cashShopID);
        if (m_pCashShopInfo) ShowMoney(*m_pCashShopInfo);
        return m_pCashShopInfo != nullptr;
    }
    btnGame->SetActive(true);
    // Any cost that is neither chips nor diamonds gets the cash icon.
    btnGame->SetIcon(costType == CostType::Chip ? "chip" : costType == CostType::Diamond ? "gem" : "cash");
    btnGame->SetText(LocalMgr::Get("Number", cost));
    return true;
}

/// The names of a set's things, each on its line.
static std::string ThingsIn(int packageID) {
    // Items that are no equipment are skipped. The line break goes before each name but the first,
    // so two names make two lines with none left over at the end.
    std::string names;
    for (const auto& item : ShopInfoManager::Instance()->GetPackageItemInfos(packageID))
        if (const auto kind = EquipmentKind::Of(item->packageItemType))
            names += (names.empty() ? "" : "\n") + kind->NameOf(item->itemId);
    return names;
}

void PanelPopupMainEvent::ShowWords() {
    const int  id    = Event().MainEventCashShopID();
    // For these three kinds the event's id is the thing's own, as in the ownership checks of
    // SetUp, and not that of a shop product.
    const auto thing = [&](const EquipmentKind& kind) { card->Show(kind.NameOf(id), kind.DescriptionOf(id)); };
    switch (Kind()) {
        case EPOPUP_TYPE::BallShop: return thing(EquipTitleType::Ball);
        case EPOPUP_TYPE::PinShop: return thing(EquipTitleType::Pin);
        case EPOPUP_TYPE::LaneShop: return thing(EquipTitleType::Lane);
        case EPOPUP_TYPE::GroupEquipShop:
            return card->Show(DesignDataLocalization::Instance()->Get(m_GroupShopInfo->Name),
                              ThingsIn(m_GroupShopInfo->PackageItemID));
        case EPOPUP_TYPE::VIPShop: return card->Show(LocalMgr::Get("VipClub"), LocalMgr::Get("VIP_Join_Text"));
        default: break;
    }
    // For the remaining kinds the id is looked up as a product. If there is none, the words are
    // emptied so that those of an earlier card do not stay.
    const auto product = ShopInfoManager::Instance()->GetCashShopInfo(id);
    product ? card->Show(*product) : card->Show("", "");
}

void PanelPopupMainEvent::ShowMoney(const CashShopInfo& product) {
    btnMoney->SetActive(true);
    btnMoney->SetText(ShopInfoManager::Instance()->GetStoreCost(product.productId, product.price));
}

void PanelPopupMainEvent::ShowLink(const char* key) {
    btnLink->SetActive(true);
    btnLink->SetKey(key);
}

// ---- its time ------------------------------------------------------------------------------------------------------

TimeSpan PanelPopupMainEvent::OfferLeft() const {
    // Needs m_pCashShopInfo, which holds because m_bIsUpdateEventTime is set only after a product
    // was found.
    TimeSpan left;
    // An event's end belongs to its product type and is measured against the server's time, not
    // the device's.
    if (Kind() == EPOPUP_TYPE::EventCashShop)
        return ShopUI::Instance()->GetEventTypeEndTime(m_pCashShopInfo->productType) - OVNetwork::Instance()->ServerTime();
    ShopInfoManager::Instance()->TryGetProductRemainTime(*m_pCashShopInfo, left);
    return left;
}

void PanelPopupMainEvent::OnUpdate() {
    if (m_bIsUpdateEventTime) ShowTime();
}

/// An event's button works after its time is up; a product that has gone takes its card along.
void PanelPopupMainEvent::ShowTime() {
    const TimeSpan left    = OfferLeft();
    const int      seconds = std::max(0, static_cast<int>(left.TotalSeconds()));
    // Goes on once per changed second. It also keeps the closing below from being repeated while
    // the count stays at 0.
    if (std::exchange(m_lastTotalSec, seconds) == seconds) return;
    goTime->SetActive(true);
    labelTime->SetText(TimeLeft::Clock(left));
    if (seconds > 0 || Kind() == EPOPUP_TYPE::EventCashShop) return;
    m_bIsUpdateEventTime = false;
    OutNow();
}

// ---- its button ----------------------------------------------------------------------------------------------------

void PanelPopupMainEvent::OnPress() {
    if (Kind() == EPOPUP_TYPE::Normal) return Out();
    // Judged by the button and not by m_isPurchase, which may be true for an event whose button is
    // a link.
    const bool buys = !btnLink->IsActive();
    OutNow();
    buys ? Buy() : GoThere();
}

void PanelPopupMainEvent::Buy() {
    // Set for products and for things that cost real money, so it is asked first; what follows
    // deals with the game's own currencies.
    if (m_pCashShopInfo) return ShopManager::Instance()->Purchase(m_pCashShopInfo->id);
    // btnGame is shown only for a ball or a group, so if there is no ball record the group's is
    // set.
    const auto [type, price] = m_BallShopInfo ? std::pair(m_BallShopInfo->buyCostType, m_BallShopInfo->buyCostValue)
                                              : std::pair(m_GroupShopInfo->CostType, m_GroupShopInfo->CostValue);
    // Whoever has too little is led to the shop for that currency, and no request is sent.
    if (!ShopManager::CanPay(type, price)) return ShopUI::OpenShopFor(type);
    ShopUI::OpenPurchasingPopup(false);
    if (m_BallShopInfo)
        OVNetwork::Instance()->BuyInGameEquipBallReq(m_BallShopInfo->ballId, m_BallShopInfo->buyCostType,
                                                     Bind<&PanelPopupMainEvent::OnBallBought>(this));
    if (m_GroupShopInfo) OVNetwork::Instance()->BuyEquipGroupReq(m_GroupShopInfo->ID);
}

/// He is led to his new ball, for the lobby would not show that he has it; unless a friend's challenge has led him away
/// meanwhile.
void PanelPopupMainEvent::OnBallBought(bool isSuccess) {
    // The phase is read when the answer arrives, not when the button was pressed.
    const bool isInLobby = PhaseManager::Instance()->CurrentPhase() == CommonDefine::Phase::Mainmenu;
    // The record is checked again because another OnIn may have cleared it before the answer came.
    if (isSuccess && m_BallShopInfo && isInLobby) ShopUI::ShowProduct(EquipTitleType::Ball, m_BallShopInfo->ballId);
}

void PanelPopupMainEvent::GoThere() {
    const int id = Event().MainEventCashShopID();
    switch (Kind()) {
        case EPOPUP_TYPE::NewCashShop:
        case EPOPUP_TYPE::EventCashShop:
        case EPOPUP_TYPE::NonPuShop:
            if (m_pCashShopInfo) ShopUI::ShowPageOf(*m_pCashShopInfo);
            return;
        case EPOPUP_TYPE::BallShop: return ShopUI::ShowProduct(EquipTitleType::Ball, id);
        case EPOPUP_TYPE::PinShop: return ShopUI::ShowProduct(EquipTitleType::Pin, id);
        case EPOPUP_TYPE::LaneShop: return ShopUI::ShowProduct(EquipTitleType::Lane, id);
        // SetUp lets this kind through only with a group, so the pointer is set.
        case EPOPUP_TYPE::GroupEquipShop: return ShopUI::ShowProduct(*m_GroupShopInfo);
        case EPOPUP_TYPE::EquipShop: return ShopUI::OpenEquipmentShop(EquipTitleType::Ball, false);
        case EPOPUP_TYPE::VIPShop: return ShopUI::OpenEquipmentShop(EquipTitleType::VIP, false);
        case EPOPUP_TYPE::EventFacebook: return FacebookManager::FacebookPageLike();
        case EPOPUP_TYPE::OfferWall: {
            constexpr uint8_t OffersForCash = 2;
            OVNetwork::Instance()->NotifyOfferwallClick(OffersForCash);
            return AdManager::Instance()->TapjoyOfferWall(true);
        }
        default: return;
    }
}

}  // namespace bowling
