#include "server/rooms/Thanks.h"

#include "core/CommonDefine.h"
#include "core/ShardConfigInfo.h"
#include "core/define/Player.h"
#include "data/AccountRewardManager.h"
#include "engine/log/Log.h"
#include "net/web/WebCommon.h"
#include "protocol/AccountRecords.h"
#include "protocol/ErrorCodes.h"
#include "server/rooms/Records.h"

namespace bowling {

using CommonDefine::RewardCostType;
using Reason = CommonDefine::RewardType;

/// The message that follows brings things; balances have their own.
static void Give(Player& player, RewardCostType type, int item, int amount) {
    const bool isThing = type == RewardCostType::ConsumeItem || type == RewardCostType::Ball;
    player.Pay(RewardIn(type, item, amount), isThing ? Player::Told::Quietly : Player::Told::Yes);
}

Thanks::Thanks(House& house, Accounts& accounts) : Room(house), accounts(accounts) {
    Serve(stub.NotifyStoreRate, this, &Thanks::OnRated);
    Serve(stub.NotifyFacebookLogin, this, &Thanks::OnConnected);
    Serve(stub.NotifyFirstPurchase, this, &Thanks::OnFreePack);
    Serve(stub.NotifyFacebookLikeIt, this, &Thanks::OnLiked);
    Serve(stub.NotifyFacebookFeedMsg, this, &Thanks::OnFed);
    Serve(stub.NotifyTwitterLogin, this, &Thanks::OnBlog);
    Serve(stub.NotifyTwitterFeedMsg, this, &Thanks::OnBlogPost);
    Serve(stub.NotifyOfferwallClick, this, &Thanks::OnOfferwall);
    Serve(stub.RewardFyberReq, this, &Thanks::OnOfferwallReward);
    Serve(stub.NotifyADReward, this, &Thanks::OnVideo);
    Serve(stub.PeriodicRewardReq, this, &Thanks::OnSequence);
    Serve(stub.CollectChipReq, this, &Thanks::OnCollect);
}

void Thanks::OnRated(Player& player) { Pay(player, Reason::Rate); }

/// The web side knows who is whose person. It keeps the names too.
void Thanks::OnConnected(Player& player, const std::string& person, const std::string&) {
    const auto owner = accounts.ByPerson(Accounts::Network::Social, person);
    if (!owner || !*owner || (*owner)->pid != player.Pid()) return;
    players.Renew(player, **owner);  // others see his name and his face from now on
    PayConnected(player, Player::Told::Yes);
    OnPerson(player);
}

void Thanks::PayConnected(Player& player, Player::Told told) {
    if (ShardConfigInfo::Instance()->CanRecvFacebookLoginReward()) Pay(player, Reason::FacebookLogin, told);
}

/// His game may have died, or the line, before it could tell that he has connected; the title may have done it, too.
void Thanks::OnSignIn(Player& player) {
    if (!player.GetAccount().social.empty()) PayConnected(player, Player::Told::Quietly);
}

/// Once, for his first purchase at the store.
void Thanks::OnFreePack(Player& player) {
    if (player.Get(Value::FirstPurchase) != static_cast<int>(FIRST_PURCHASE_STATE::AfterFirstPurchase)) return;
    for (const auto part : {Reason::FreePack_19, Reason::FreePack_20, Reason::FreePack_21}) Pay(player, part);
    player.Set(Value::FirstPurchase, static_cast<int>(FIRST_PURCHASE_STATE::GainReward));
}

void Thanks::OnLiked(Player& player) {
    if (ShardConfigInfo::Instance()->CanRecvFacebookLikeReward()) Pay(player, Reason::FacebookLikeIt);
}
void Thanks::OnFed(Player& player) {
    if (ShardConfigInfo::Instance()->CanRecvFacebookFeedReward()) Pay(player, Reason::FacebookFeedMsg);
}
void Thanks::OnBlog(Player& player) { Pay(player, Reason::TwitterLogin); }
void Thanks::OnBlogPost(Player& player, uint8_t) {
    OnSequence(player, static_cast<uint8_t>(CommonDefine::PeriodicRewardType::TwitterFeed));
}

void Thanks::OnOfferwall(Player& player, uint8_t provider) {
    engine::LogInfo(player.Alias(), " looks at the offers of ", int{provider});
}
/// His client names its own prize: only the provider itself would be believed.
void Thanks::OnOfferwallReward(Player& player, const std::string&, RewardType, int32_t, int32_t) {
    player.Tell(&GS2C::RewardFyberAck, false);
}

/// Has he had less of it than the table allows? Of adverts today's count.
static bool IsLeft(const Player& player, Reason deed) {
    const auto row = AccountRewardManager::Instance()->GetRewardInfo(deed);
    return row && (row->rewardMaxCount == 0 || RewardCountOf(player, deed) < row->rewardMaxCount);
}

/// So many a day, and none faster than one can watch them.
void Thanks::OnVideo(Player& player, int32_t type) {
    const auto deed = Reason(type);
    if (!AccountRewardManager::IsAdvert(deed)) return;
    if (IsLeft(player, deed) && house.HasSeenVideo(player)) return Pay(player, deed);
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
            0, 0, 0, static_cast<uint8_t>(steps), SecondsToMidnight());
    player.Set(Value::PeriodicReward, type, steps + 1);
    player.Set(Value::PeriodicTime, type, (UnixNow() / CommonDefine::DaytoSec + 1) * CommonDefine::DaytoSec);
    Give(player, row->rewardCostType, row->rewardItemId, row->rewardCost);
    player.Tell(&GS2C::NotifyPayPeriodicReward, true, static_cast<int>(ERROR_SUCCESS), type,
                static_cast<uint8_t>(row->rewardCostType), row->rewardItemId, row->rewardCost, static_cast<uint8_t>(steps + 1),
                SequenceOf(player, kind).wait);
}

/// Chips that are there every few hours; who does not want to wait pays for them.
void Thanks::OnCollect(Player& player, uint8_t type) {
    using enum COMMON_ERROR_CODE;
    const ShardConfigInfo& config  = *ShardConfigInfo::Instance();
    const bool             isEarly = CommonDefine::CollectType(type) == CommonDefine::CollectType::Befor_CoolTime;
    const bool             mayHave =
        isEarly ? player.Spend(Value::Cash, config.CollectingCoolTimeResetCost()) : player.Get(Value::CollectTime) <= UnixNow();
    if (mayHave) {
        player.Add(Value::Chips, isEarly ? config.CollectingCoolTimeResetReward() : config.CollectingReward());
        player.Set(Value::CollectTime, UnixNow() + static_cast<int64_t>(config.CollectingCoolTime()));
        using Deed = CommonDefine::AchievementType;
        player.Add(Value::Deed, static_cast<int>(isEarly ? Deed::CollectChipBeforeCoolTime : Deed::CollectChip), 1);
    }
    player.Tell(&GS2C::CollectChipAck, mayHave,
                static_cast<int>(mayHave   ? ERROR_SUCCESS
                                 : isEarly ? ERROR_COLLECT_CHIP_NOT_ENOUGH_COST
                                           : ERROR_COLLECT_CHIP_NOT_ENOUGH_COOLTIME));
}

void Thanks::Pay(Player& player, Reason deed, Player::Told told) {
    const int  id  = static_cast<int>(deed);
    const auto row = AccountRewardManager::Instance()->GetRewardInfo(deed);
    if (!IsLeft(player, deed)) return;
    if (AccountRewardManager::IsDaily(deed)) {
        player.Set(Value::RewardToday, id, RewardCountOf(player, deed) + 1);
        player.Set(Value::RewardDay, id, UnixNow() / CommonDefine::DaytoSec);
    } else {
        player.Add(Value::Reward, id, 1);
    }
    // Without a count it is a ball that he has, and gets paid for.
    const bool isHis = row->rewardCostType == RewardCostType::Ball && player.Owns(row->rewardItemId);
    const int  count = isHis ? 0 : row->rewardCost;
    Give(player, row->rewardCostType, row->rewardItemId, row->rewardCost);
    if (told == Player::Told::Quietly) return;
    player.Tell(&GS2C::NotifyPayReward, true, static_cast<int>(COMMON_ERROR_CODE::ERROR_SUCCESS), id,
                static_cast<int>(row->rewardCostType), row->rewardItemId, count);
}

}  // namespace bowling
