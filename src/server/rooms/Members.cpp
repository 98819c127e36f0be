#include "server/rooms/Members.h"

#include "core/CommonDefine.h"
#include "core/ShardConfigInfo.h"
#include "data/shop/ShopInfoManager.h"
#include "protocol/ErrorCodes.h"
#include "server/rooms/Records.h"
#include "server/rooms/Till.h"

namespace bowling {

using CommonDefine::DaytoSec;
using CommonDefine::PackageItemType;

Members::Members(House& house) : Room(house) { Serve(stub.VIPDailyBonusReq, this, &Members::OnDailyBonus); }

void Members::Join(Player& player, const CashShopInfo& product) {
    // The welcome promises a gift, also on the day on which the last membership has ended.
    if (!IsClubMember(player)) player.Set(Value::MemberBonus, 0);
    for (const auto& item : ShopInfoManager::Instance()->GetPackageItemInfos(product.packageItemID)) {
        if (item->packageItemType != PackageItemType::Ball || player.Owns(item->itemId)) continue;
        player.Set(Value::Ball, item->itemId, 1);
        player.Set(Value::Lent, item->itemId, 1);
    }
    player.Set(Value::Member, product.id);
    player.Set(Value::MemberUntil,
               std::max(UnixNow(), player.Get(Value::MemberUntil)) + product.subscriptionPeriod * int64_t{DaytoSec});
    if (product.id == ShardConfigInfo::Instance()->VIPMemeberFreeProductID()) player.Set(Value::MemberTrial, 1);
}

void Members::OnDailyBonus(Player& player, int32_t, bool) {
    using enum COMMON_ERROR_CODE;
    const int64_t today  = UnixNow() / DaytoSec;
    const auto    answer = [&](COMMON_ERROR_CODE code) {
        player.Tell(&GS2C::VIPDailyBonusAck, code == ERROR_SUCCESS, static_cast<int>(code));
    };
    if (!IsClubMember(player)) return answer(ERROR_PERIODIC_REWARD_INVALID_VALUE);
    if (player.Get(Value::MemberBonus) == today) return answer(ERROR_PERIODIC_REWARD_ALREADY_RECEIVED_ALL_REWARD);
    player.Set(Value::MemberBonus, today);
    const auto product = ShopInfoManager::Instance()->GetCashShopInfo(static_cast<int>(player.Get(Value::Member)));
    if (product)
        for (const auto& item : ShopInfoManager::Instance()->GetPackageItemInfos(product->packageItemID))
            if (item->isVIPBonus) player.Pay(Till::RewardOf(*item, item->amount));
    answer(ERROR_SUCCESS);
}

/// Has it ended without his knowledge, or does it go on because the clock was ahead when it ended?
static bool HasChanged(const Player& player) {
    const int64_t end = player.Get(Value::MemberUntil);
    return (end <= UnixNow()) != (player.Get(Value::MemberOver) == end);
}

/// The word may have gone to somebody who had just closed his game, or whose line was dead: that shows after so many seconds.
double Members::HeardBy() const { return house.Now() + 10 * house.pace; }

void Members::OnAway(Player& player, bool isAway) {
    const auto known = told.find(player.Pid());
    if (known == told.end() || known->second <= house.Now()) return;
    known->second = isAway ? std::numeric_limits<double>::infinity() : HeardBy();  // it is sent again when he is back
}

/// Who may not have heard of his end hears of it the next time.
void Members::OnSignOut(Player& player) {
    const auto known = told.extract(player.Pid());
    if (known && known.mapped() > house.Now()) player.Set(Value::MemberOver, 0);
}

void Members::Follow(Player& player) {
    constexpr int Lent = 1, TakenBack = 2;
    if (!HasChanged(player)) return;
    const int64_t end    = player.Get(Value::MemberUntil);
    const bool    isOver = end <= UnixNow();
    player.Set(Value::MemberOver, isOver ? end : 0);
    std::vector<int32_t> gone;
    for (const auto& [ball, state] : player.Of(Value::Lent)) {
        if (state != (isOver ? Lent : TakenBack) || (!isOver && player.Owns(ball))) continue;
        player.Set(Value::Lent, ball, isOver ? TakenBack : Lent);
        player.Set(Value::Ball, ball, !isOver, isOver ? Player::Told::Quietly : Player::Told::Yes);
        gone.push_back(ball);
    }
    // Also without a ball: from this his client knows that the membership has ended.
    if (!isOver) return;
    player.Tell(&GS2C::NotifyDeleteBallInventory, gone, static_cast<int32_t>(player.Get(Value::Worn)));
    told[player.Pid()] = HeardBy();
}

void Members::Move() {
    if (house.Now() < next) return;
    next = house.Now() + 1;
    for (Player* player : players.In())
        if (HasChanged(*player)) house.Do([&] { Follow(*player); });
}

}  // namespace bowling
