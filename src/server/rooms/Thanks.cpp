#include "server/rooms/Thanks.h"

#include "core/ShardConfigInfo.h"
#include "data/AccountRewardManager.h"
#include "net/web/WebCommon.h"
#include "protocol/AccountRecords.h"
#include "protocol/ErrorCodes.h"

namespace bowling {

using CommonDefine::RewardCostType;

Thanks::Thanks(House& house, Accounts& accounts) : Room(house), accounts(accounts) {
    Serve(stub.NotifyStoreRate, this, &Thanks::OnRated);
    Serve(stub.NotifyFacebookLogin, this, &Thanks::OnConnected);
    Serve(stub.NotifyFirstPurchase, this, &Thanks::OnFreePack);
    Serve(stub.NotifyADReward, this, &Thanks::OnVideo);
    Serve(stub.CollectChipReq, this, &Thanks::OnCollect);
}

void Thanks::OnRated(Player& player) { Pay(player, CommonDefine::RewardType::Rate); }

/// The web side knows who is whose person. It keeps the names too.
void Thanks::OnConnected(Player& player, const std::string& person, const std::string&) {
    const auto owner = accounts.ByPerson(Accounts::Network::Social, person);
    if (!owner || !*owner || (*owner)->pid != player.Pid()) return;
    players.Renew(player, **owner);  // others see his name and his face from now on
    Pay(player, CommonDefine::RewardType::FacebookLogin);
}

/// Once, for his first purchase at the store.
void Thanks::OnFreePack(Player& player) {
    using CommonDefine::RewardType;
    if (player.Get(Value::FirstPurchase) != static_cast<int>(FIRST_PURCHASE_STATE::AfterFirstPurchase)) return;
    for (const auto part : {RewardType::FreePack_19, RewardType::FreePack_20, RewardType::FreePack_21}) Pay(player, part);
    player.Set(Value::FirstPurchase, static_cast<int>(FIRST_PURCHASE_STATE::GainReward));
}

/// Whether he has seen it only his client knows, but nobody sees them faster than this.
void Thanks::OnVideo(Player& player, int32_t type) {
    using CommonDefine::RewardType;
    constexpr double Shortest = 5;  // seconds
    const auto       deed     = RewardType(type);
    if (deed != RewardType::Advertisement && deed != RewardType::Advertisement_CSItem &&
        deed != RewardType::Advertisement_Diamond)
        return;
    const auto [last, isFirst] = videos.try_emplace(player.Pid(), house.Now());
    if (!isFirst && house.Now() - std::exchange(last->second, house.Now()) < Shortest) return;
    Pay(player, deed);
}

/// Chips that are there every few hours; who does not want to wait pays for them.
void Thanks::OnCollect(Player& player, uint8_t type) {
    const ShardConfigInfo& config  = *ShardConfigInfo::Instance();
    const bool             isEarly = CommonDefine::CollectType(type) == CommonDefine::CollectType::Befor_CoolTime;
    const bool             mayHave =
        isEarly ? player.Spend(Value::Cash, config.CollectingCoolTimeResetCost()) : player.Get(Value::CollectTime) <= UnixNow();
    if (mayHave) {
        player.Add(Value::Chips, isEarly ? config.CollectingCoolTimeResetReward() : config.CollectingReward());
        player.Set(Value::CollectTime, UnixNow() + static_cast<int64_t>(config.CollectingCoolTime()));
    }
    player.Tell(&GS2C::CollectChipAck, mayHave,
                mayHave ? static_cast<int>(COMMON_ERROR_CODE::ERROR_SUCCESS)
                        : static_cast<int>(isEarly ? eWebErrorCode::Failed_Shop_LackofCost
                                                   : eWebErrorCode::Failed_InvalidPeriodRewardTime));
}

void Thanks::Pay(Player& player, CommonDefine::RewardType deed) {
    const int  id  = static_cast<int>(deed);
    const auto row = AccountRewardManager::Instance()->GetRewardInfo(deed);
    if (!row || (row->rewardMaxCount > 0 && player.Get(Value::Reward, id) >= row->rewardMaxCount)) return;
    player.Add(Value::Reward, id, 1);
    // Things are brought by the message, balances by their own.
    const bool isThing = row->rewardCostType == RewardCostType::ConsumeItem || row->rewardCostType == RewardCostType::Ball;
    player.Pay(RewardIn(row->rewardCostType, row->rewardItemId, row->rewardCost),
               isThing ? Player::Told::Quietly : Player::Told::Yes);
    player.Tell(&GS2C::NotifyPayReward, true, static_cast<int>(COMMON_ERROR_CODE::ERROR_SUCCESS), id,
                static_cast<int>(row->rewardCostType), row->rewardItemId, row->rewardCost);
}

}  // namespace bowling
