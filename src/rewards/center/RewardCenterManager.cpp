/*
 * Works out the next progressive reward from the account's count of those taken, so no progress is
 * kept here.
 */
#include "rewards/center/RewardCenterManager.h"

#include "core/define/Rewards.h"

namespace bowling {

constexpr auto Sequence = CommonDefine::PeriodicRewardType::ePeriodicRewardType_Progressive;

static AccountRewardManager& Rewards() { return *AccountRewardManager::Instance(); }

// The smaller number wins. RewardMaxCount starts at 0, and until it is raised even a count of 0 is
// the end.
int  RewardCenterManager::GetRewardMaxCount() const { return std::min(RewardMaxCount, Rewards().GetProgressiveRewardCount()); }
bool RewardCenterManager::IsEndPeriodicRewardInfo() const {
    return Rewards().GetPeriodicRewardCount(Sequence) >= GetRewardMaxCount();
}
std::shared_ptr<AccountPeriodicRewardInfo> RewardCenterManager::GetPeriodicRewardInfo() const {
    return Rewards().GetPeriodicReward(Sequence, Rewards().GetPeriodicRewardCount(Sequence));
}

void RewardCenterManager::OnUpdateContinuedRewardCenter(int nRemainTime) { Rewards().SetDayEnd(static_cast<float>(nRemainTime)); }

}  // namespace bowling
