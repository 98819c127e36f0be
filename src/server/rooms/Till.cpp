/*
 * Turns a paid order into things on the player's account and into an answer for his client. Take
 * looks the order number up in the orders table and repeats the stored answer if there is one;
 * otherwise Sell checks the product, pays it out and builds the answer, which is then stored under
 * the number. Refusals by Sell are stored as well, so an order once refused stays refused.
 */
#include "server/rooms/Till.h"

#include "core/CommonDefine.h"
#include "core/define/Player.h"
#include "data/shop/ShopInfoManager.h"
#include "engine/log/Log.h"
#include "net/web/WebCommon.h"
#include "protocol/AccountRecords.h"
#include "protocol/ErrorCodes.h"
#include "server/rooms/Members.h"
#include "server/rooms/Offers.h"

namespace bowling {

using CommonDefine::DaytoSec;
using CommonDefine::PackageItemType;
using CommonDefine::ProductType;
namespace Key = OVPacketKey;

// Added to BonusUntil: if that is 1000, a purchase at 1059 still gets the bonus and one at 1060
// does not.
constexpr int64_t Grace = 60;  // seconds: he has pressed in time

Till::Till(House& house, const Offers& offers, Members& members) : Room(house), offers(offers), members(members) {
    house.database.Prepare("orders", {"CREATE TABLE orders (number TEXT PRIMARY KEY, pid INTEGER, answer TEXT) WITHOUT ROWID",
                                      "CREATE INDEX ordersOf ON orders (pid)"});
}

// Sell pays out before the INSERT records the order, so nothing may come between the two, or a
// repeated report could pay twice.
Json Till::Take(Player& player, const Json& order) {
    const std::string& number = order[Key::Order].Text();
    // An empty Json means that the order was not handled at all: nothing is given and nothing
    // stored. A number of 64 bytes passes, one of 65 does not.
    if (number.empty() || number.size() > 64) return {};
    const Json::List known = house.Query("SELECT pid, answer FROM orders WHERE number = ?", {number});
    if (!known.empty() && known[0]["pid"].To<int>() != player.Pid()) return {};  // somebody else has paid for it
    // A stored answer that does not parse gives an empty Json, not a second sale.
    if (!known.empty()) return Json::Parse(known[0]["answer"].Text()).value_or(Json());
    Json answer = Sell(player, order[Key::ProductID].To<int>(), order[Key::IsBonusPromised].To<bool>());
    // Set before the answer is written, so that a repeated answer carries the number too.
    answer.Set(Key::Order, number);
    house.Query("INSERT INTO orders VALUES (?, ?, ?)", {number, player.Pid(), answer.Write()});
    return answer;
}

// Things one owns once count as 1, whatever amount the row names. A kind without a case gives an
// empty reward.
CReward Till::RewardOf(const PackageItemInfo& item, int64_t amount) {
    const auto value = static_cast<int32_t>(amount);
    switch (item.packageItemType) {
        case PackageItemType::Cash: return {RewardType::Cash, 0, value};
        case PackageItemType::Chip:
        case PackageItemType::RefillChip: return {RewardType::Chip, 0, value};
        case PackageItemType::Ticket: return {RewardType::Ticket, 0, value};
        case PackageItemType::Diamond: return {RewardType::Diamond, 0, value};
        case PackageItemType::Stamina: return {RewardType::Stamina, 0, value};
        case PackageItemType::InGameItem: return {RewardType::Item, item.itemId, value};
        case PackageItemType::Ball: return {RewardType::Ball, item.itemId, 1};
        case PackageItemType::Pin: return {RewardType::Pin, item.itemId, 1};
        case PackageItemType::Lane: return {RewardType::Lane, item.itemId, 1};
        case PackageItemType::Interior: return {RewardType::Interior, item.itemId, 1};
        default: return {};
    }
}

/// What he has of it now.
static int64_t TotalOf(const Player& player, const CReward& reward) {
    switch (reward.Type) {
        case RewardType::Cash: return player.Get(Value::Cash);
        case RewardType::Chip: return player.Get(Value::Chips);
        case RewardType::Ticket: return player.Get(Value::Tickets);
        case RewardType::Diamond: return player.Get(Value::Diamonds);
        case RewardType::Stamina: return player.Get(Value::Hearts);
        case RewardType::Item: return player.Get(Value::Item, reward.Key);
        default: return 1;
    }
}

static Json Answer(bool isSold, int code) { return Json().Set(Key::Result, isSold).Set(Key::ErrorCode, code); }

// All refusals come before the first gift, so a refused order changes nothing on the account.
Json Till::Sell(Player& player, int id, bool isBonusPromised) {
    const ShopInfoManager& shop    = *ShopInfoManager::Instance();
    const auto             product = shop.GetCashShopInfo(id);
    // A product may have no package at all (packageItemID 0); one that names a package without
    // rows is refused.
    if (!product || (product->packageItemID && shop.GetPackageItemInfos(product->packageItemID).empty())) {
        // A row has been taken out of the tables, perhaps while the order was on its way.
        engine::LogError(player.Alias(), " has paid for the product ", id,
                         " and gets nothing: ", product ? "PackageItem.txt" : "CashShop.txt", " does not know it");
        return Answer(false, static_cast<int>(eWebErrorCode::Failed_InvalidCashProductType));
    }
    if (!product->isRepurchase && player.Get(Value::Purchase, id))
        return Answer(false, static_cast<int>(eWebErrorCode::Failed_AlreadyBuyProduct));
    const bool hasBonus = product->isRepurchaseBonus && UnixNow() < player.Get(Value::BonusUntil) + Grace;
    // A promised bonus that has run out stops the whole sale. The other way round, a bonus that is
    // due is given even if none was promised.
    if (isBonusPromised && !hasBonus) return Answer(false, static_cast<int>(COMMON_ERROR_CODE::ERROR_PAYMENT_NOT_BONUS_PERIOD));

    Json answer = Answer(true, static_cast<int>(eWebErrorCode::Common_Successed));
    if (hasBonus) answer.Set(Key::Bonus, GiveBonus(player, *product));
    // Join comes first, as the trial flag and the end time in the answer are to be those after
    // joining.
    if (product->productType == ProductType::SubscribeItem) {
        members.Join(player, *product);
        answer.Set(Key::Membership, Json()
                                        .Set(Key::ProductID, id)
                                        .Set(Key::IsTrial, player.Get(Value::MemberTrial) > 0)
                                        .Set(Key::EndTime, player.Get(Value::MemberUntil)));
    }
    std::vector<CReward> paid;
    // This is a copy, so reordering leaves the table alone. Interior, Ball, Pin becomes Ball, Pin,
    // Interior.
    auto                 items = ShopInfoManager::Instance()->GetPackageItemInfos(product->packageItemID);
    // The client takes an alley with all that belongs to it, so that comes last.
    std::ranges::stable_partition(items, [](const auto& item) { return item->packageItemType != PackageItemType::Interior; });
    const bool isOnOffer = offers.Counts(id);
    answer.Set(Key::IsOnOffer, isOnOffer);  // the client's clock may say otherwise by now
    for (const auto& item : items) {
        // The balls of a subscription are not paid out here, nor are rows marked as VIP bonus.
        const bool isLent = product->productType == ProductType::SubscribeItem && item->packageItemType == PackageItemType::Ball;
        if (!item->isVIPBonus && !isLent)
            paid.push_back(player.Pay(RewardOf(*item, isOnOffer ? item->EventAmount : item->amount)));
    }
    Json has(Json::List{});
    // Runs after all payments, so the totals are final: with 1200 chips and two rows of 500, both
    // entries say 2200. It goes by what Pay returned, not by the package's rows.
    for (const CReward& reward : paid) {
        if (reward.Type != RewardType::None)
            has.Add(Json(Json::List{static_cast<int>(reward.Type), reward.Key, TotalOf(player, reward)}));
        if (reward.Type == RewardType::Ball)
            player.Add(Value::Deed, static_cast<int>(CommonDefine::AchievementType::OwnedBall), 1);
    }
    answer.Set(Key::Has, std::move(has));

    player.Add(Value::Purchase, id, 1);
    // Each sale starts the bonus time anew. hasBonus was settled above, so a purchase cannot earn
    // its own bonus.
    player.Set(Value::BonusUntil, UnixNow() + DaytoSec);
    // Moves on from the first state only; a player who has already had his free pack is not set
    // back.
    if (player.Get(Value::FirstPurchase) == static_cast<int>(FIRST_PURCHASE_STATE::BeforeFirstPurchase))
        player.Set(Value::FirstPurchase, static_cast<int>(FIRST_PURCHASE_STATE::AfterFirstPurchase));
    return answer.Set(Key::BonusEndTime, player.Get(Value::BonusUntil));
}

// Types other than Gold, Chip and Ticket go to the diamonds. The answer gets the pair of type and
// value.
Json Till::GiveBonus(Player& player, const CashShopInfo& product) {
    const auto type  = eRepurchaseBonusType(product.repurchaseBonusType);
    const auto purse = type == eRepurchaseBonusType::Gold     ? Value::Cash
                       : type == eRepurchaseBonusType::Chip   ? Value::Chips
                       : type == eRepurchaseBonusType::Ticket ? Value::Tickets
                                                              : Value::Diamonds;
    player.Add(purse, product.repurchaseBonusValue);
    return Json(Json::List{product.repurchaseBonusType, product.repurchaseBonusValue});
}

}  // namespace bowling
