/*
 * Picks offers out of a table and opens popups for them. Load fills the list and the day's counts;
 * until then Play finds nothing. Play keeps the deals that suit the place and the player's numbers
 * and queues those of the highest order; Step then opens them one at a time and counts each as
 * shown. The stage last lost and the stage last selected are kept between calls because the
 * conditions read them. What has suited is remembered in memory, while the day's counts also go to
 * the preferences.
 */
#include "shop/offers/HotDealManager.h"

#include "core/CommonDefine.h"
#include "core/Table.h"
#include "core/Utility.h"
#include "data/AccountManager.h"
#include "data/AccountStatisticsManager.h"
#include "data/equipment/EquipmentManager.h"
#include "engine/formats/Json.h"
#include "engine/math/Random.h"
#include "engine/storage/Preferences.h"
#include "engine/time/WallClock.h"
#include "shop/frame/ShopManager.h"
#include "shop/offers/PanelPopupSpecialOfferNew.h"
#include "shop/offers/PanelPopupSpecialOfferPackage.h"
#include "ui/Patience.h"
#include "ui/PrefabManager.h"
#include "ui/UIPopupPanelManager.h"
#include "ui/UIUtility.h"

namespace bowling {

COMPONENT(HotDealManager, Component)

using Condition = CommonDefine::HotDealCondition;

// The two are a pair: the counts are worth something only on the day stored beside them.
static constexpr const char *DayKey = "hdsavedaycount", *CountsKey = "dayshowcount";

// Drops the queue and the lost stage. The day's counts and the remembered check values stay as
// they are.
static const AccountSwitch::AtLogout logout([] {
    if (HotDealManager* deals = HotDealManager::Existing()) deals->Logout();
});

// ---- what there is -------------------------------------------------------------------------------------------------

void HotDealManager::Load() {
    using Row            = HotDealInfo;
    // Builds the reader of one cell for one of the two conditions. The member pointer lets the
    // same lambda serve the condition, min and max columns of both.
    const auto condition = [](size_t which, auto HotDealRange::*member) {
        return [=](Row& row, std::string_view text) { return ReadCell(text, row.conditions[which].*member); };
    };
    // Only the exact text "1" sets the flag. Other text means false and still counts as read,
    // since the result is true either way.
    const auto recheck = [](size_t which) {
        return [=](Row& row, std::string_view text) {
            row.conditions[which].isRecheck = text == "1";
            return true;
        };
    };
    m_listHotDealInfo = ReadTable<Row>("New_RefHotDeal.xts", {{"ID", &Row::id},
                                                              {"productId", &Row::productId},
                                                              {"Condition1", condition(0, &HotDealRange::condition)},
                                                              {"ConditionValueMin1", condition(0, &HotDealRange::min)},
                                                              {"ConditionValueMax1", condition(0, &HotDealRange::max)},
                                                              {"IsRecheck1", recheck(0)},
                                                              {"Condition2", condition(1, &HotDealRange::condition)},
                                                              {"ConditionValueMin2", condition(1, &HotDealRange::min)},
                                                              {"ConditionValueMax2", condition(1, &HotDealRange::max)},
                                                              {"IsRecheck2", recheck(1)},
                                                              {"AndOr", Flag(&Row::isOrCheck, 1)},
                                                              {"Probability", &Row::probability, 0.01},
                                                              {"DayOfWeek", &Row::dayOfWeek},
                                                              {"Order", &Row::order},
                                                              {"ShowLocation", &Row::location},
                                                              {"DayShowCount", &Row::dayShowCount},
                                                              {"IsDisplay", Flag(&Row::isDisplay, 1)},
                                                              {"ABTestType", &Row::nABTestType}});
    LoadShowCounts();
}

// ---- choosing ------------------------------------------------------------------------------------------------------

void HotDealManager::PlayStageSelect(int stageId) {
    // Must be set before Play, as the StageSelect condition reads it. It keeps its value
    // afterwards.
    m_curSelectStage = stageId;
    Play(Location::StageSelect);
}

// Works in two passes: first it gathers all that suit, then it queues those that share the highest
// order. With orders 3, 5 and 5 the two fives are queued and 2 comes back. If patience is refused
// it ends before anything is touched, so a lost stage waits for the next call.
int HotDealManager::Play(Location location) {
    if (!Patience::Bears(Patience::Wish)) return 0;
    std::vector<Deal> suited;
    for (const Deal& deal : m_listHotDealInfo)
        if (deal->location == location && IsOk(*deal)) {
            // Written only after IsOk has passed, because CanRepeat compares the deal with this
            // entry and would otherwise meet its own fresh values.
            m_dictLastCheckValue[deal->id] = deal->conditions;
            suited.push_back(deal);
        }
    // One loss serves one pass. The reset has to follow the loop, as IsOk and the LoseStage
    // condition still need the value there.
    m_nLoseStageID = -1;
    int highest    = -1;
    for (const Deal& deal : suited) highest = std::max(highest, deal->order);
    // The predicate counts and queues in one go, so the number returned is the number added by
    // this call, not the length of the queue.
    return static_cast<int>(std::count_if(suited.begin(), suited.end(), [&](const Deal& deal) {
        if (deal->order == highest) m_qShowHotDealInfo.push_back(deal);
        return deal->order == highest;
    }));
}

// Tests run in order and stop at the first refusal. The result is not repeatable, since a die is
// thrown on the way.
bool HotDealManager::IsOk(const HotDealInfo& deal) const {
    const auto& [first, second] = deal.conditions;
    // The position matters: level first and cash second marks a deal for someone who has just
    // lost. The same two conditions the other way round are an ordinary deal.
    const bool isForLosers      = first.condition == Condition::UserLevel && second.condition == Condition::CheckCash;
    if (!deal.isDisplay) return false;
    // A LoseStage deal needs a numbered stage, so 0 is refused here, while the deals for losers
    // below accept 0 and refuse only -1.
    if (first.condition == Condition::LoseStage && m_nLoseStageID <= 0) return false;
    if (isForLosers && (m_nLoseStageID < 0 || OwnsPremiumBall())) return false;
    // With a probability of 0.25 about one throw in four passes; with 1 every throw does. The
    // product is looked up only after the throw has succeeded.
    if (!CanRepeat(deal) || !IsInDayLimit(deal) || Random::Range(0.f, 1.f) > deal.probability || !IsBuyable(deal)) return false;

    const bool isFirst = IsConditionOk(deal, first), isSecond = IsConditionOk(deal, second);
    // A deal with a single condition leaves the second Invalid, which IsConditionOk answers with
    // false. Without this line such a deal could never pass when both are required.
    if (isFirst && second.condition == Condition::Invalid) return true;
    return deal.isOrCheck ? isFirst || isSecond : isFirst && isSecond;
}

bool HotDealManager::OwnsPremiumBall() {
    const auto& balls = ShopInfoManager::Instance()->GetBallProductInfos();
    return std::any_of(balls.begin(), balls.end(), [](const auto& ball) {
        return ball->EquipItemTier == CommonDefine::EquipItemTier::Premium &&
               EquipmentManager::Instance()->IsMyBall(ball->ballId);
    });
}

// A deal that has not suited yet is free to come. After that both conditions must let it through,
// and each does so only if it is marked for recheck or its limits differ from those remembered. It
// is the limits of the table that are compared, not the player's numbers, so one unmarked and
// unchanged condition is enough to hold the deal back.
bool HotDealManager::CanRepeat(const HotDealInfo& deal) const {
    const auto last = m_dictLastCheckValue.find(deal.id);
    if (last == m_dictLastCheckValue.end()) return true;
    const auto isLetThrough = [&](size_t which) {
        const HotDealRange &now = deal.conditions[which], &before = last->second[which];
        return now.isRecheck || now.min != before.min || now.max != before.max;
    };
    return isLetThrough(0) && isLetThrough(1);
}

bool HotDealManager::IsInDayLimit(const HotDealInfo& deal) const {
    if (deal.dayShowCount == 0) return true;
    const auto shown = m_dictHotDealDayShowCount.find(deal.id);
    // With a limit of 2, a deal shown once may still come and one shown twice may not. CountShow
    // counts when a popup opens, so a deal that only waits in the queue adds nothing.
    if (shown != m_dictHotDealDayShowCount.end() && shown->second >= deal.dayShowCount) return false;
    return deal.dayOfWeek == -1 || deal.dayOfWeek == WallClock::Now().DayOfWeek();
}

// Balls pass without a look at the store's products. For the rest the product must exist, be
// within its time and not be sold out.
bool HotDealManager::IsBuyable(const HotDealInfo& deal) {
    if (deal.IsBall()) return true;
    using CommonDefine::ProductType;
    const ShopInfoManager& shop    = *ShopInfoManager::Instance();
    const auto             product = shop.GetCashShopInfo(deal.productId);
    if (!product) return false;
    // Chips and tickets are withheld from accounts with IsDeliberate set.
    const bool isChance = product->productType == ProductType::Chip || product->productType == ProductType::Ticket;
    // One ball that the player already has rules out the whole package, whatever else is in it.
    const bool hasBall  = std::ranges::any_of(shop.GetPackageItemInfos(product->packageItemID), [](const auto& item) {
        return item->packageItemType == CommonDefine::PackageItemType::Ball &&
               EquipmentManager::Instance()->IsMyBall(item->itemId);
    });
    return !hasBall && shop.IsInProductRemainTime(product->id) && !ShopManager::Instance()->IsSoldOut(product->id) &&
           !(isChance && AccountManager::Instance()->IsDeliberate);
}

// A stored number that gives no date falls back to a default DateTime, so PurchaseLast still has
// something to subtract.
static DateTime PurchaseDate() {
    return DateTime::FromBinary(AccountManager::Instance()->GetPurchaseDate()).value_or(DateTime()).ToLocal();
}

bool HotDealManager::IsConditionOk(const HotDealInfo& deal, const HotDealRange& range) const {
    const AccountManager&           account    = *AccountManager::Instance();
    const AccountStatisticsManager& statistics = *AccountStatisticsManager::Instance();
    // Both ends belong to the range, and only a negative maximum leaves it open: min 0 with max 0
    // accepts nothing but 0. The limits are multiplied by the unit instead of dividing the value,
    // so a maximum of 5 hours ends at 5 hours sharp and one second more is out.
    const auto                      isIn       = [&](int64_t value, int64_t unit = 1) {
        return value >= range.min * unit && (range.max < 0 || value <= range.max * unit);
    };
    switch (range.condition) {
        case Condition::PlayCount: return isIn(account.GamePlayCount);
        case Condition::Level:
        case Condition::UserLevel: return isIn(account.Level);
        case Condition::PlayTime: return isIn(static_cast<int64_t>(statistics.PlayTime()), CommonDefine::HourtoSec);
        case Condition::LifeTime: return isIn(static_cast<int64_t>(account.LifeTime().TotalSeconds()), CommonDefine::DaytoSec);
        case Condition::Allin: return isIn(statistics.AllinCount());
        // Both buyer conditions go by the IsADFree flag alone and ignore the limits.
        case Condition::NonBuyUser: return !account.IsADFree;
        case Condition::BuyUser: return account.IsADFree;
        case Condition::StageSelect: return isIn(m_curSelectStage);
        case Condition::LowChip:
        case Condition::CheckChip: return isIn(account.Chip);
        case Condition::WinStreak: return isIn(statistics.CurrentWinStreak);
        case Condition::LoseStreak: return isIn(statistics.CurrentLoseStreak);
        case Condition::EquipmentFullSet: return isIn(EquipmentManager::Instance()->CanActiveCount());
        case Condition::PackageTimeRemainHour: {
            const ShopInfoManager& shop    = *ShopInfoManager::Instance();
            const auto             product = shop.GetCashShopInfo(deal.productId);
            TimeSpan               left;
            // The cast drops the fraction, so 5.9 hours left count as 5 and still meet a maximum
            // of 5. A product without a remaining time fails.
            return product && shop.TryGetProductRemainTime(*product, left) && isIn(static_cast<int64_t>(left.TotalHours()));
        }
        case Condition::CheckCash:
            // For a ball offered by level and cash only the minimum counts; the maximum is not
            // read.
            if (deal.conditions[0].condition == Condition::UserLevel && deal.IsBall()) return account.Cash >= range.min;
            return isIn(account.Cash);
        // An exact match with the minimum, not a range.
        case Condition::LoseStage: return range.min == m_nLoseStageID;
        case Condition::CheckTicket: return isIn(account.Ticket);
        case Condition::TotalPurchase: return isIn(account.PurchasePrice);
        case Condition::PurchaseLast: return isIn((WallClock::Now() - PurchaseDate()).Days());
        case Condition::ForceSuccess: return true;
        // Invalid ends up here too, and IsOk relies on that answer.
        default: return false;
    }
}

// ---- showing -------------------------------------------------------------------------------------------------------

void HotDealManager::Step() {
    // The queue waits while either popup is up, so several queued deals follow one another.
    if (m_qShowHotDealInfo.empty() || PanelPopupSpecialOfferPackage::IsPopup || PanelPopupSpecialOfferNew::IsPopup) return;
    // Play only asked whether patience would bear an offer; here it is taken. A refusal empties
    // the whole queue instead of trying again at the next step.
    if (!Patience::Take(Patience::Wish)) return Forget();  // something else has come first
    // A copy of the pointer, because pop_front destroys the element in the queue.
    const Deal deal = m_qShowHotDealInfo.front();
    m_qShowHotDealInfo.pop_front();
    Offer(deal->productId, deal->Has(Condition::CheckCash) || deal->Has(Condition::CheckChip));
    CountShow(deal->id);
}

void HotDealManager::Offer(int productId, bool isForShortage) {
    const auto show = [productId](const auto& popup) {
        popup->SetProductId(productId);
        UIPopupPanelManager::PlayPopup(popup);
    };
    PrefabManager& popups = *PrefabManager::Instance();
    // The same border as IsBall: 999 is still a package, 1000 a ball. The product is set before
    // the popup is played.
    if (isForShortage || productId > 999)
        show(popups.panelPopupSpecialOfferNew());
    else
        show(popups.panelPopupSpecialOfferPackage());
}

void HotDealManager::LoadShowCounts() {
    m_dictHotDealDayShowCount.clear();
    m_lastSaveDayCount = Preferences::Get(DayKey, 0);
    // Counts of another day are wiped from the preferences and the map stays empty. The old day
    // number remains until CountShow stores the new one.
    if (m_lastSaveDayCount != Utility::DayCount()) return Preferences::Set(CountsKey, std::string_view());
    const auto counts = Json::Parse(Preferences::Get(CountsKey, ""));
    // Text that cannot be parsed leaves the map empty, as if nothing had been shown today.
    if (!counts) return;
    // The text is a list of pairs: [{"key":12,"value":2}] means that deal 12 has been shown twice.
    for (const Json& count : counts->Items()) m_dictHotDealDayShowCount[count["key"].To<int>()] = count["value"].To<int>();
}

void HotDealManager::CountShow(int id) {
    // For a run that goes on past midnight. It must come before the day is updated, or yesterday's
    // counts would be saved as today's.
    if (m_lastSaveDayCount != Utility::DayCount()) m_dictHotDealDayShowCount.clear();
    m_lastSaveDayCount = Utility::DayCount();
    // A deal without an entry starts at 0, so its first show makes 1.
    ++m_dictHotDealDayShowCount[id];
    Json counts = Json::List();
    for (const auto& [deal, shows] : m_dictHotDealDayShowCount) counts.Add(Json::Object{{"key", deal}, {"value", shows}});
    Preferences::Set(DayKey, m_lastSaveDayCount);
    Preferences::Set(CountsKey, counts.Write());
}

}  // namespace bowling
