#include "server/rooms/Thanks.h"

#include "core/CommonDefine.h"
#include "core/ShardConfigInfo.h"
#include "data/AccountRewardManager.h"
#include "net/web/WebCommon.h"
#include "protocol/AccountRecords.h"
#include "protocol/ErrorCodes.h"
#include "server/rooms/Records.h"

namespace bowling {

using CommonDefine::RewardCostType;

/// The message that follows brings things; balances have their own.
static void Give(Player& player, RewardCostType type, int item, int amount) {
    const bool isThing = type == RewardCostType::ConsumeItem || type == RewardCostType::Ball;
    player.Pay(RewardIn(type, item, amount), isThing ? Player::Told::Quietly : Player::Told::Yes);
}

Thanks::Thanks(House& house, Accounts& accounts) : Room(house), accounts(accounts) {
    Serve(stub.NotifyStoreRate, this, &Thanks::OnRated);
    Serve(stub.NotifyFacebookLogin, this, &Thanks::OnConnected);
    Serve(stub.NotifyFirstPurchase, this, &Thanks::OnFreePack);
    Serve(stub.NotifyADReward, this, &Thanks::OnVideo);
    Serve(stub.PeriodicRewardReq, this, &Thanks::OnSequence);
    Serve(stub.CollectChipReq, this, &Thanks::OnCollect);
}

void Thanks::OnRated(Player& player) { Pay(player, CommonDefine::RewardType::Rate); }

/// The web side knows who is whose person. It keeps the names too.
void Thanks::OnConnected(Player& player, const std::string& person, const std::string&) {
    const auto owner = accounts.ByPerson(Accounts::Network::Social, person);
    if (!owner || !*owner || (*owner)->pid != player.Pid()) return;
    players.Renew(player, **owner);  // others see his name and his face from now on
    Pay(player, CommonDefine::RewardType::FacebookLogin);
    OnPerson(player);
}

/// Once, for his first purchase at the store.
void Thanks::OnFreePack(Player& player) {
    using CommonDefine::RewardType;
    if (player.Get(Value::FirstPurchase) != static_cast<int>(FIRST_PURCHASE_STATE::AfterFirstPurchase)) return;
    for (const auto part : {RewardType::FreePack_19, RewardType::FreePack_20, RewardType::FreePack_21}) Pay(player, part);
    player.Set(Value::FirstPurchase, static_cast<int>(FIRST_PURCHASE_STATE::GainReward));
}

void Thanks::OnVideo(Player& player, int32_t type) {
    using CommonDefine::RewardType;
    const auto deed = RewardType(type);
    if (deed != RewardType::Advertisement && deed != RewardType::Advertisement_CSItem &&
        deed != RewardType::Advertisement_Diamond)
        return;
    if (house.HasSeenVideo(player)) return Pay(player, deed);
    player.Tell(&GS2C::NotifyPayReward, false, static_cast<int>(COMMON_ERROR_CODE::ERROR_REWARD_ALREADY_REWARD), type, 0, 0, 0);
}

/// Posts and videos whose rewards change from one to the next, until midnight.
void Thanks::OnSequence(Player& player, uint8_t type) {
    using CommonDefine::PeriodicRewardType;
    using enum COMMON_ERROR_CODE;
    const auto kind   = PeriodicRewardType(type);
    const int  steps  = SequenceOf(player, kind).steps;
    const auto row    = AccountRewardManager::Instance()->GetPeriodicReward(kind, steps);
    const bool isPost = kind == PeriodicRewardType::TwitterFeed || kind == PeriodicRewardType::FacebookFeed;
    if (!row || (!isPost && !house.HasSeenVideo(player)))
        return player.Tell(
            &GS2C::NotifyPayPeriodicReward, false,
            static_cast<int>(row ? ERROR_PERIODIC_REWARD_INVALID_VALUE : ERROR_PERIODIC_REWARD_ALREADY_RECEIVED_ALL_REWARD), type,
            0, 0, 0, static_cast<uint8_t>(steps), 0);
    player.Set(Value::PeriodicReward, type, steps + 1);
    player.Set(Value::PeriodicTime, type, (UnixNow() / CommonDefine::DaytoSec + 1) * CommonDefine::DaytoSec);
    Give(player, row->rewardCostType, row->rewardItemId, row->rewardCost);
    player.Tell(&GS2C::NotifyPayPeriodicReward, true, static_cast<int>(ERROR_SUCCESS), type,
                static_cast<uint8_t>(row->rewardCostType), row->rewardItemId, row->rewardCost, static_cast<uint8_t>(steps + 1),
                SequenceOf(player, kind).wait);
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
    // Without a count it is a ball that he has, and gets paid for.
    const bool isHis = row->rewardCostType == RewardCostType::Ball && player.Owns(row->rewardItemId);
    const int  count = isHis ? 0 : row->rewardCost;
    Give(player, row->rewardCostType, row->rewardItemId, row->rewardCost);
    player.Tell(&GS2C::NotifyPayReward, true, static_cast<int>(COMMON_ERROR_CODE::ERROR_SUCCESS), id,
                static_cast<int>(row->rewardCostType), row->rewardItemId, count);
}

}  // namespace bowling
