/*
 * Carries purchases and equipment changes from the store or the server to the account, the popups
 * and the badges. Screens register as visitors with OpenShop and CloseShop; what changes meanwhile
 * is noted in one shared list and requested from the server when the last visitor leaves. A store
 * purchase starts in Purchase and ends in OnStoreCompleted, which reads the answer, applies the
 * product and tells the most recent visitor that wants to know. The rest answers questions about
 * prices, sales, counts and remaining time.
 */
#include "shop/frame/ShopManager.h"

#include "core/CommonDefine.h"
#include "core/MainMenuBadgeManager.h"
#include "core/PhaseManager.h"
#include "data/AccountManager.h"
#include "data/SubscribeManager.h"
#include "data/awards/AchievementManager.h"
#include "data/equipment/EquipmentManager.h"
#include "engine/formats/Json.h"
#include "engine/services/Store.h"
#include "engine/storage/Preferences.h"
#include "net/game/OVNetwork.h"
#include "net/web/WebCommon.h"
#include "protocol/ErrorCodes.h"
#include "protocol/Reward.h"
#include "shop/equipment/SlotLook.h"
#include "shop/frame/ShopUI.h"
#include "ui/PopupUI.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

using CommonDefine::CostType;
using CommonDefine::PackageItemType;
using CommonDefine::ProductType;
namespace Key = OVPacketKey;

// ---- a visit -------------------------------------------------------------------------------------------------------

void ShopManager::EndVisits(const Component* visitor) {
    // A popup that was switched off with its whole level has told nobody.
    std::erase_if(m_visits, [&](const Visit& visit) {
        // A visit ends if its component is gone, if it is the one named, or if its object is
        // switched off. As OpenShop names the newcomer, a visitor that opens twice has one entry,
        // not two.
        return !visit.visitor || visit.visitor == visitor || !visit.visitor->Owner()->IsSelfActive();
    });
}

void ShopManager::OpenShop(Component* visitor, const PurchaseCompleteDelegate& onCompleted) {
    EndVisits(visitor);
    // The first visitor starts with an empty list. One that comes while others are still there
    // keeps what has been noted for them.
    if (m_visits.empty()) m_lastChangeActorData.clear();
    m_visits.push_back({visitor, onCompleted});
}

void ShopManager::CloseShop(Component* visitor) {
    // While another visitor remains, nothing is sent and the list goes on growing.
    EndVisits(visitor);
    if (!m_visits.empty() || m_lastChangeActorData.empty()) return;
    // The exchange empties the list as it is handed over, so a second close finds nothing and
    // sends no further request.
    OVNetwork::Instance()->RefreshActorDataReq(std::exchange(m_lastChangeActorData, {}));
}

// Does not look for duplicates: two balls bought in one visit list Ball and Actor twice.
// ApplyProduct checks before it calls this.
void ShopManager::Note(std::initializer_list<Changed> kinds) { m_lastChangeActorData.insert(m_lastChangeActorData.end(), kinds); }

// ---- for real money ------------------------------------------------------------------------------------------------

ShopManager::ShopManager() { StoreInUse(); }

Store& ShopManager::StoreInUse() {
    // Another store may have been installed since the last purchase.
    Store&     store    = Service<Store>();
    // Taken off and put on again, the listener is registered once however often this runs;
    // otherwise one purchase would be handled several times.
    const auto listener = Action<bool, const std::string&, int>(Bind<&ShopManager::OnStoreCompleted>(this));
    (store.OnCompleted -= listener) += listener;
    return store;
}

void ShopManager::Purchase(int shopProductId) {
    // Remembered for PurchaseLast. The overload with two arguments does not set it, so a purchase
    // started there directly is not the one repeated.
    m_shopProductId = shopProductId;
    Purchase(shopProductId, 0);
}

void ShopManager::Purchase(int shopProductId, int64_t param1) {
    const auto product = ShopInfoManager::Instance()->GetCashShopInfo(shopProductId);
    if (!product) return;
    // A ball granted earlier must not pass for part of this purchase; PurchasedPackageItem reads
    // this value.
    m_PurchaseBallID     = 0;
    m_processProductInfo = product;
    // The level is taken before the purchasing popup opens, and PurchasedPackageItem later hands
    // it to ShopUI.
    SetCurPopupLevel();
    StoreInUse().Buy(
        {.account = AccountManager::Instance()->GameID(), .extra = param1, .row = product->id, .productId = product->productId});
    ShopUI::OpenPurchasingPopup();
}

void ShopManager::PurchaseLast() {
    // ChangeAccount sets the id to -1, so one player's last purchase is not repeated for the next.
    if (m_shopProductId >= 0) Purchase(m_shopProductId, 0);
}

void ShopManager::OnStoreCompleted(bool isSuccess, const std::string& responseData, int error_code) {
    m_processProductInfo = nullptr;
    if (PhaseManager::Instance()->CurrentPhase() == CommonDefine::Phase::Title) return;
    ShopUI::ClosePurchasingPopup();
    const Store& store    = Service<Store>();
    const bool   restored = store.isRestoring;
    // The product is looked up by what the store reports, not by what Purchase remembered, so a
    // restored purchase can be recognised too.
    const auto   product  = ShopInfoManager::Instance()->GetCashShopInfoFromProductID(store.current.productId);
    if (!product) {
        LogWarning("the store has completed ", store.current.productId, ", which the shop does not know");
        return PopupUI::OpenPurchaseError();
    }
    // Searches from the latest visit backwards and passes over those without a callback: if the
    // first visitor gave one and the second did not, the first is told.
    const auto visit =
        std::find_if(m_visits.rbegin(), m_visits.rend(), [](const Visit& visit) { return bool(visit.onCompleted); });
    // A copy, because the callback may open or close a visit and so change the list it came from.
    const auto onCompleted = visit == m_visits.rend() ? PurchaseCompleteDelegate() : visit->onCompleted;
    if (!isSuccess) {
        TellFailure(error_code);
        return onCompleted(false, product, restored);
    }
    // This order matters: if the answer does not say whether the product was on offer, ReadAnswer
    // asks ShopUI, and ApplyProduct may have that very event deleted.
    ReadAnswer(*product, responseData);
    ApplyProduct(*product);
    ShopUI::PurchaseSuccess(*product);
    m_strPendingProductID = product->productId;
    // A visitor's callback takes the place of the usual success popup, so it has to show the
    // result itself.
    if (onCompleted)
        onCompleted(true, product, restored);
    else
        PopupUI::OpenPopupPurchasesSuccessItem(product, restored);
    AccountManager& account = *AccountManager::Instance();
    account.ADFree();
    // Looked at before AddPurchaseCount runs, so that the count is still the one from before this
    // purchase.
    if (account.PurchaseCount == 0) account.IsFirstPurchase = false;
    account.AddPurchaseCount();
    account.UpdatePurchaseDate();
}

/// The server's answer to the order also says what no message carries.
void ShopManager::ReadAnswer(const CashShopInfo& product, const std::string& responseData) {
    // An answer that cannot be parsed becomes an empty Json instead of ending the purchase.
    const Json  answer    = Json::Parse(responseData).value_or(Json());
    const Json* isOnOffer = answer.Find(Key::IsOnOffer);
    m_isPendingOnOffer    = isOnOffer ? isOnOffer->To<bool>() : ShopUI::Instance()->IsOnOffer(product);
    if (const Json* end = answer.Find(Key::BonusEndTime)) {
        m_bonus.dtEndTime = ShopInfoManager::Instance()->RePurchaseBonusEndTime = TimeUtility::ToDateTime(end->To<double>());
        const Json::List& bonus                                                 = answer[Key::Bonus].Items();
        // A bonus is a pair of type and amount: [1, 500] gives type 1 and 500. A list of another
        // length counts as no bonus, so a value from an earlier purchase does not linger.
        m_bonus.RepurchaseBonusType =
            bonus.size() == 2 ? eRepurchaseBonusType(bonus[0].To<int>()) : eRepurchaseBonusType::Invalid;
        m_bonus.i64BonusAmount = bonus.size() == 2 ? bonus[1].To<int64_t>() : 0;
    }
    // Each granted thing is a list that begins with its reward type. Every ball among them counts
    // once towards the achievement.
    for (const Json& thing : answer[Key::Has].Items())
        if (!thing.Items().empty() && RewardType(thing.Items().front().To<int>()) == RewardType::Ball)
            AchievementManager::Instance()->PurchaseBall(1);
    const Json& membership = answer[Key::Membership];
    // What follows applies to a membership that is still running. Anything that concerns other
    // purchases has to stand above this return.
    if (OVNetwork::Instance()->ServerTime() >= TimeUtility::ToDateTime(membership[Key::EndTime].To<double>())) return;
    SubscribeManager& vip = *SubscribeManager::Instance();
    // Has to come before Active is set. A membership that was not active gets today's reward; one
    // that was already active keeps its state, so a reward already collected does not return.
    vip.IsTodayReward     = vip.IsTodayReward || !vip.Active;
    vip.Active            = true;
    vip.IsTrial           = membership[Key::IsTrial].To<bool>();
    vip.UpdateItem(membership[Key::ProductID].To<int>());
}

void ShopManager::TellBonus() {
    // Emptied as it is read, so the same bonus is not told twice.
    const CRepurchaseBonusInfo bonus = std::exchange(m_bonus, {});
    PopupUI::OpenPopupRePurchasesItem(&bonus);
}

void ShopManager::TellFailure(int error_code) {
    using enum COMMON_ERROR_CODE;
    const auto code = static_cast<COMMON_ERROR_CODE>(error_code);
    // The store's own codes come first, as plain numbers; the rest are compared as the server's
    // codes. A player who cancelled sees no popup.
    if (error_code == Store::Cancelled) return;
    if (error_code == Store::Late) return PopupUI::OpenPurchaseErrorGuide();
    // Both conditions are needed for the limit popup. Another account with the same code falls
    // through to the general error.
    if (code == ERROR_PAYMENT_EXCEED_MONTHLY_LIMIT_AMOUNT && AccountManager::Instance()->IsDeliberate)
        PopupUI::OpenPaymentLimit();
    else if (code == ERROR_PAYMENT_NOT_BONUS_PERIOD)
        PopupUI::OpenPopupRePurchaseTimeover(Bind<&ShopManager::PurchaseLast>(this));
    else
        PopupUI::OpenPurchaseError();
}

/// What of the account is to be read again.
static std::optional<CommonDefine::ChangeActorData> ChangedBy(PackageItemType type) {
    using enum CommonDefine::ChangeActorData;
    // The balances all belong to the actor and share one kind. A type that is not listed gives
    // none, and ApplyProduct then notes nothing for it.
    switch (type) {
        case PackageItemType::Cash:
        case PackageItemType::Chip:
        case PackageItemType::Ticket:
        case PackageItemType::RefillChip:
        case PackageItemType::Diamond: return Actor;
        case PackageItemType::InGameItem: return ConsumeItem;
        case PackageItemType::Ball: return Ball;
        default: return {};
    }
}

void ShopManager::ApplyProduct(const CashShopInfo& product) {
    const auto& items = ShopInfoManager::Instance()->GetPackageItemInfos(product.packageItemID);
    if (items.empty()) return;
    for (const auto& item : items) {
        const auto kind = ChangedBy(item->packageItemType);
        // A package with cash, chips and a ball thus adds Actor once and Ball once.
        if (kind && std::find(m_lastChangeActorData.begin(), m_lastChangeActorData.end(), *kind) == m_lastChangeActorData.end())
            Note({*kind});
    }
    // A product that can be bought again stays out of the one-time set and keeps its event; the
    // count below goes up for both sorts.
    if (!product.isRepurchase) AddOneTimePurchase(product.id);
    ++m_dictPurchaseCount[product.id];
}

// Everything cleared here belongs to one account. New state that follows the player has to be
// cleared here too, or it would pass to the next one.
void ShopManager::ChangeAccount() {
    m_oneTimePurchased.clear();
    m_dictPurchaseCount.clear();
    m_strPendingProductID.clear();
    m_bonus         = {};
    m_shopProductId = -1;
    ShopUI::Instance()->SetCashShopEventInfoz({});  // it lacks what the last one had bought; the lobby asks anew
}
// Registered while the program's statics are set up. The manager itself is first asked for inside
// the callback, so the order of that setup does not matter to it.
static const AccountSwitch::AtChange change([] { ShopManager::Instance()->ChangeAccount(); });

void ShopManager::AddOneTimePurchase(int id) {
    m_oneTimePurchased.insert(id);
    ShopUI::Instance()->DeleteEvent(id);
}

int ShopManager::GetPurchaseCount(int id) const {
    // Uses find rather than the index operator, which would add an entry for each product merely
    // asked about.
    const auto found = m_dictPurchaseCount.find(id);
    return found == m_dictPurchaseCount.end() ? 0 : found->second;
}

int ShopManager::GetPurchaseCountFromProductType(ProductType type) const {
    int count = 0;
    for (const auto& product : ShopInfoManager::Instance()->GetCashShopInfos(type)) count += GetPurchaseCount(product->id);
    return count;
}

// ---- what the server has granted -----------------------------------------------------------------------------------

void ShopManager::PurchasedBall(int ball_id) {
    Note({Changed::Ball, Changed::Actor});
    // Kept for PurchasedPackageItem, as proof that this ball is new.
    m_PurchaseBallID = ball_id;
    ShopUI::PurchaseSuccess(ShopState::Ball);
}
void ShopManager::PurchasedPin() {
    Note({Changed::Pin, Changed::Actor});
    ShopUI::PurchaseSuccess(ShopState::Pin);
}
void ShopManager::PurchasedLane() {
    Note({Changed::Lane, Changed::Actor});
    ShopUI::PurchaseSuccess(ShopState::Lane);
}
void ShopManager::PurchaseEquipGroup(bool isInterior) {
    EquipGroup(isInterior);
    ShopUI::PurchaseSuccess(ShopState::Equipment);
}
void ShopManager::EquipGroup(bool isInterior) {
    Note({Changed::Ball, Changed::Pin, Changed::Lane});
    if (isInterior) Note({Changed::Interior});
}
// Unlike the pin, lane and interior below, a ball in use is also reported to ShopUI.
void ShopManager::EquipBall() {
    Note({Changed::Ball});
    ShopUI::EquipBall();
}
void ShopManager::EquipPin() { Note({Changed::Pin}); }
void ShopManager::EquipLane() { Note({Changed::Lane}); }
void ShopManager::EquipInterior() { Note({Changed::Interior}); }

// ---- a new ball ----------------------------------------------------------------------------------------------------

void ShopManager::SetCurPopupLevel() { m_CurrPopupLevel = UIPopupPanelManager::CurrentLevel(); }

void ShopManager::PurchasedPackageItem(int itemID) {
    // After PurchasedBall(1003) the value is 1003 and the ball is presented even if the player's
    // list already holds it. At 0 that list decides, and a ball he owns is passed over. A negative
    // value suppresses the presentation. The exchange makes each value count for one item, so the
    // next is judged by the list again.
    const int  ball       = std::exchange(m_PurchaseBallID, 0);
    const bool isKnownNew = ball > 0;
    if (ball < 0 || (!isKnownNew && EquipmentManager::Instance()->IsMyBall(itemID))) return;
    // The level is used up as well, and -1 is left for a ball that comes without a purchase.
    ShopUI::PurchaseSpecialBall(itemID, std::exchange(m_CurrPopupLevel, -1));
}

// ---- badges --------------------------------------------------------------------------------------------------------

static std::string SeenBallsKey() { return "NewBallsSeen" + std::to_string(AccountManager::Instance()->PID); }
// The ids in the order of the products, each followed by a space, such as "1003 1007 ". The same
// text is saved and compared, so a change of format makes every saved list differ once.
static std::string NewBalls() {
    std::string ids;
    for (const auto& ball : ShopInfoManager::Instance()->GetBallProductInfos())
        if (ball->Badge == CommonDefine::BadgeType::New) ids += std::to_string(ball->ballId) + " ";
    return ids;
}

void ShopManager::SawBalls() {
    Preferences::Set(SeenBallsKey(), NewBalls());
    // Now that the saved list equals the current one, this clears the marks. Called before the
    // save, it would still compare with the old list.
    RecallSeenBalls();
    AccountManager::Changed();
}
void ShopManager::RecallSeenBalls() {
    // Compares the whole text, so another new ball, one fewer or a different order keeps the
    // badges.
    if (Preferences::Get(SeenBallsKey(), "") != NewBalls()) return;
    for (const EMAIN_MENU_ID entry : {EMAIN_MENU_ID::MainShop, EMAIN_MENU_ID::EquipShop})
        MainMenuBadgeManager::Instance()->Seen(entry);
}

bool ShopManager::CanPay(CostType type, int64_t value) {
    const AccountManager& account = *AccountManager::Instance();
    switch (type) {
        case CostType::Cash: return account.Cash >= value;
        case CostType::Chip: return account.Chip >= value;
        case CostType::Diamond: return account.Diamond >= value;
        // Real money is not a balance of the account, so it cannot be checked here; the store
        // settles it.
        case CostType::CashPurchase: return true;
        default: return false;
    }
}

int ShopManager::GetPossibleBallBuyCount() const { return BuyableCount(CommonDefine::EquipTitleType::Ball); }
int ShopManager::GetPossiblePinBuyCount() const { return BuyableCount(CommonDefine::EquipTitleType::Pin); }

template <class Rows>
static bool HasSale(const Rows& rows) {
    // Any percentage other than zero counts as a sale, and an empty list has none.
    return std::any_of(rows.begin(), rows.end(), [](const auto& row) { return row->salePercentage != 0; });
}
bool ShopManager::HasSaleItem(ProductType type) const { return HasSale(ShopInfoManager::Instance()->GetCashShopInfos(type)); }
bool ShopManager::HasSaleBallItem() const { return HasSale(ShopInfoManager::Instance()->GetBallProductInfos()); }
bool ShopManager::HasSaleItem() const {
    for (const ProductType type : {ProductType::Cash, ProductType::Chip, ProductType::Ticket, ProductType::InGameItem,
                                   ProductType::Diamond, ProductType::Stamina})
        if (HasSaleItem(type)) return true;
    return HasSaleBallItem();
}

static bool ShortestRemainTime(ProductType type, TimeSpan& shortest) {
    // Starts at zero, so isAny has to tell a first find from a shorter one; comparing alone would
    // never replace the zero. With 3 hours, 0 and 1 hour left, the expired one is skipped and the
    // result is 1 hour. If nothing is found, zero remains.
    shortest                     = {};
    bool                   isAny = false;
    const ShopInfoManager& shop  = *ShopInfoManager::Instance();
    for (const auto& product : shop.GetCashShopInfos(type)) {
        TimeSpan left;
        if (!shop.TryGetProductRemainTime(*product, left) || left <= TimeSpan()) continue;
        if (!isAny || left < shortest) shortest = left;
        isAny = true;
    }
    return isAny;
}
bool ShopManager::TryGetShortRemainTime(TimeSpan& ts) const { return ShortestRemainTime(ProductType::Special, ts); }
/// None for whoever has paid: these are not sold to him.
bool ShopManager::TryGetShortRemainTimeNonpu(TimeSpan& ts) const {
    // If NonPUSale is false the search does not run, and ts keeps the caller's value instead of
    // being set to zero.
    return ShopInfoManager::Instance()->NonPUSale && ShortestRemainTime(ProductType::DailyNonPUItem, ts);
}

}  // namespace bowling
