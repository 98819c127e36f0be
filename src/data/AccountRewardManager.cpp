/*
 * Answers what a reward pays and whether the player may still have it, by setting rows read from
 * two tables against counts kept in memory. Counts come in through SetRewardInfo and
 * SetPeriodicRewardCount, and CountOf and GetPeriodicRewardCount read them. The daily ones share
 * one countdown, m_day: once it is over, readers take them as 0, and the next writer clears them
 * and starts the following day. Lookups give null until Load has read the tables. Invitation
 * rewards are found by walking Tiers.
 */
#include "data/AccountRewardManager.h"

#include "core/ShardConfigInfo.h"
#include "core/Table.h"
#include "core/TimeHelper.h"
#include "data/AccountManager.h"

#include <cmath>

namespace bowling {

namespace {

struct Tier {
    AccountRewardManager::RewardType type;
    int                              friends;
};
// Ascending by friends: the searches below take the first tier above the player's count, so a tier
// out of order would hide a nearer one.
constexpr Tier Tiers[] = {{CommonDefine::RewardType::InviteFriends_3, 3},   {CommonDefine::RewardType::InviteFriends_5, 5},
                          {CommonDefine::RewardType::InviteFriends_10, 10}, {CommonDefine::RewardType::InviteFriends_20, 20},
                          {CommonDefine::RewardType::InviteFriends_30, 30}, {CommonDefine::RewardType::InviteFriends_40, 40}};

}  // namespace

static const AccountSwitch::AtLogout logout([] { AccountRewardManager::Instance()->Logout(); });

void AccountRewardManager::Load() {
    m_dictReward.clear();
    LoadReward();
    LoadPeriodicReward();
}

void AccountRewardManager::LoadReward() {
    using Row = AccountRewardInfo;
    m_dictRewardInfo.clear();
    // try_emplace keeps the first row of a type and ignores a later duplicate.
    for (auto& row : ReadTable<Row>("New_RefReward.xts", {{"RewardType", &Row::rewardType},
                                                          {"RewardCostType", &Row::rewardCostType},
                                                          {"RewardCost", &Row::rewardCost},
                                                          {"RewardItemID", &Row::rewardItemId},
                                                          {"RewardCnt", &Row::rewardMaxCount}}))
        m_dictRewardInfo.try_emplace(row->rewardType, row);
}

void AccountRewardManager::LoadPeriodicReward() {
    using Row             = AccountPeriodicRewardInfo;
    m_periodicRewardInfos = ReadTable<Row>("New_RefPeriodicReward.xts", {{"ID", &Row::nID},
                                                                         {"RewardType", &Row::rewardType},
                                                                         {"RewardCycle", &Row::rewardCycle},
                                                                         {"RewardSequence", &Row::rewardOrder},
                                                                         {"RewardCostType", &Row::rewardCostType},
                                                                         {"RewardCost", &Row::rewardCost},
                                                                         {"RewardItemID", &Row::rewardItemId}});
}

AccountRewardManager::RewardRow AccountRewardManager::GetRewardInfo(RewardType rewardType) const {
    const auto found = m_dictRewardInfo.find(rewardType);
    return found == m_dictRewardInfo.end() ? nullptr : found->second;
}

bool AccountRewardManager::IsRewardPossible(RewardType type) const {
    const RewardRow row = GetRewardInfo(type);
    if (!row || !ShardConfigInfo::Instance()->IsRewardPossible(type)) return false;
    // With a maximum of 3 the reward is open at counts 0, 1 and 2 and closed at 3.
    return row->rewardMaxCount == 0 || CountOf(type) < row->rewardMaxCount;
}

void AccountRewardManager::SetDayEnd(float seconds) {
    m_day = Countdown(seconds);
    AccountManager::Instance()->SetRemainContinueRewardTime(seconds);
}

/// Before the first count of a day that began while the game ran: yesterday's would hide it, or come back with it.
void AccountRewardManager::BeginDay() {
    // While no day end is known this returns here too, and the counts stay.
    if (!HasDayEnded()) return;
    m_nRewardCount = {};
    std::erase_if(m_dictReward, [](const auto& had) { return IsDaily(had.first); });
    // Comes last: once m_day runs again, readers trust the counts, so yesterday's must be gone by
    // then.
    SetDayEnd(m_day->Next(TimeHelper::ConvertDaysToSeconds(1)).Seconds());
}

void AccountRewardManager::SetRewardInfo(RewardType rewardType, int count) {
    BeginDay();
    m_dictReward[rewardType] = count;
    AccountManager::Changed();
}

int AccountRewardManager::CountOf(RewardType type) const {
    const auto had = m_dictReward.find(type);
    // Being const, it reads an outdated count as 0 and leaves the erasing to BeginDay. Reward
    // needs this, because it asks before SetRewardInfo begins the day: 4 adverts yesterday give 0
    // + 1 = 1, not 5.
    return had == m_dictReward.end() || (IsDaily(type) && HasDayEnded()) ? 0 : had->second;
}

std::shared_ptr<AccountPeriodicRewardInfo> AccountRewardManager::GetPeriodicReward(PeriodicRewardType key, int nCurCount) const {
    // Rows may stand in any order: after 2 steps the one with rewardOrder 3 is sought. Past the
    // last step there is none, and the caller gets null.
    for (const auto& row : m_periodicRewardInfos)
        if (row->rewardType == key && row->rewardOrder == nCurCount + 1) return row;
    return nullptr;
}

std::shared_ptr<AccountPeriodicRewardInfo> AccountRewardManager::RewardForPost(PeriodicRewardType kind) const {
    const ShardConfigInfo& config = *ShardConfigInfo::Instance();
    // Facebook feed posts have a switch of their own; the other kinds share the general one.
    const bool isPaid = kind == PeriodicRewardType::FacebookFeed ? config.CanRecvFacebookFeedReward() : config.CanRecvReward();
    return isPaid ? GetPeriodicReward(kind, GetPeriodicRewardCount(kind)) : nullptr;
}

void AccountRewardManager::SetPeriodicRewardCount(PeriodicRewardType index, int nCount) {
    // A negative index turns into a huge size_t, so the one test below catches both ends; 0 to 4
    // pass. An unknown kind returns before BeginDay and changes nothing.
    const auto at = static_cast<size_t>(index);
    if (at >= m_nRewardCount.size())
        return LogWarning("the server counts an unknown sequence of rewards, ", static_cast<int>(index));
    BeginDay();
    m_nRewardCount[at] = nCount;
    AccountManager::Changed();
}
int AccountRewardManager::GetPeriodicRewardCount(PeriodicRewardType index) const {
    const auto at = static_cast<size_t>(index);
    return at < m_nRewardCount.size() && !HasDayEnded() ? m_nRewardCount[at] : 0;
}
int AccountRewardManager::GetProgressiveRewardCount() const {
    return static_cast<int>(std::ranges::count(m_periodicRewardInfos, PeriodicRewardType::ePeriodicRewardType_Progressive,
                                               &AccountPeriodicRewardInfo::rewardType));
}

int AccountRewardManager::GetInviteFriendCount(RewardType rewardType) {
    for (const Tier& tier : Tiers)
        if (tier.type == rewardType) return tier.friends;
    return 0;
}

bool AccountRewardManager::GetNextInviteFriendReward(int currentInviteFriendCount, RewardRow& rewardInfo) const {
    rewardInfo = nullptr;
    // The comparison is strict: with exactly 5 friends the next tier is 10, and from 40 on there
    // is none. If the tier found has no row, the answer is false and later tiers are not tried.
    for (const Tier& tier : Tiers)
        if (currentInviteFriendCount < tier.friends) return (rewardInfo = GetRewardInfo(tier.type)) != nullptr;
    return false;
}

AccountRewardManager::RewardRow AccountRewardManager::GetInviteFriendRewardInfo(RewardCostType costType,
                                                                                int            currentInviteFriendCount) const {
    // Goes on where GetNextInviteFriendReward stops: with 4 friends, a tier of 5 that has no row
    // or pays in another currency is passed over for the tier of 10.
    for (const Tier& tier : Tiers)
        if (currentInviteFriendCount < tier.friends)
            if (const RewardRow row = GetRewardInfo(tier.type); row && row->rewardCostType == costType) return row;
    return nullptr;
}
int AccountRewardManager::GetInviteFriendRewardCost(RewardCostType costType, int currentInviteFriendCount) const {
    const RewardRow row = GetInviteFriendRewardInfo(costType, currentInviteFriendCount);
    return row ? row->rewardCost : 0;
}

}  // namespace bowling
