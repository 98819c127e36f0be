// What the game server pays for single deeds and in sequences, and how often the player had it.
#pragma once

#include "core/Countdown.h"
#include "core/SceneComponent.h"
#include "core/define/Rewards.h"

#include <array>
#include <map>
#include <optional>

namespace bowling {

/// A reward that can be had a few times.
struct AccountRewardInfo {
    CommonDefine::RewardType     rewardType     = CommonDefine::RewardType::Invalid;
    CommonDefine::RewardCostType rewardCostType = CommonDefine::RewardCostType::Invalid;
    int                          rewardCost     = 0;
    int                          rewardItemId   = 0;  ///< of items and balls
    int                          rewardMaxCount = 0;  ///< 0: without limit
};

/// One step of a sequence.
struct AccountPeriodicRewardInfo {
    int                              nID            = 0;
    CommonDefine::PeriodicRewardType rewardType     = CommonDefine::PeriodicRewardType::Invalid;
    int                              rewardCycle    = 0;
    int                              rewardOrder    = 0;  ///< from 1
    CommonDefine::RewardCostType     rewardCostType = CommonDefine::RewardCostType::Invalid;
    int                              rewardCost     = 0;
    int                              rewardItemId   = 0;
};

/// Screens ask it what a button will pay, and whether it still does.
class AccountRewardManager : public OVSingleton<AccountRewardManager> {
public:
    using RewardType         = CommonDefine::RewardType;
    using PeriodicRewardType = CommonDefine::PeriodicRewardType;
    using RewardCostType     = CommonDefine::RewardCostType;
    using RewardRow          = std::shared_ptr<AccountRewardInfo>;

    void Load();
    void LoadReward();
    void LoadPeriodicReward();
    void Logout() { m_dictReward.clear(); }

    /// What a film pays: whoever says that he has seen one gets it.
    static bool IsAdvert(RewardType type) {
        return type == RewardType::Advertisement || type == RewardType::Advertisement_CSItem ||
               type == RewardType::Advertisement_Diamond;
    }
    /// Counted by the day, as the steps of sequences are: after so many seconds they begin anew.
    static bool IsDaily(RewardType type) { return IsAdvert(type); }
    void        SetDayEnd(float seconds);

    RewardRow GetRewardInfo(RewardType rewardType) const;
    bool      IsRewardPossible(RewardType type) const;
    /// The player had it once more.
    void Reward(RewardType type) { SetRewardInfo(type, CountOf(type) + 1); }
    void SetRewardInfo(RewardType rewardType, int count);

    /// The step after so many.
    std::shared_ptr<AccountPeriodicRewardInfo> GetPeriodicReward(PeriodicRewardType key, int nCurCount) const;
    /// The next one of a kind of posts; none if the operator pays for none now.
    std::shared_ptr<AccountPeriodicRewardInfo> RewardForPost(PeriodicRewardType kind) const;
    /// The last step that was paid. Kinds that the game does not know are left out.
    void SetPeriodicRewardCount(PeriodicRewardType index, int nCount);
    int  GetPeriodicRewardCount(PeriodicRewardType index) const;
    /// The steps of the progressive sequence.
    int GetProgressiveRewardCount() const;

    // ---- rewards for 3, 5, 10, 20, 30 and 40 invited friends
    static int GetInviteFriendCount(RewardType rewardType);
    bool       GetNextInviteFriendReward(int currentInviteFriendCount, RewardRow& rewardInfo) const;
    /// The next one that pays in this currency.
    RewardRow GetInviteFriendRewardInfo(RewardCostType costType, int currentInviteFriendCount) const;
    int       GetInviteFriendRewardCost(RewardCostType costType, int currentInviteFriendCount) const;

private:
    bool HasDayEnded() const { return m_day && m_day->IsOver(); }
    void BeginDay();
    int  CountOf(RewardType type) const;

    std::map<RewardType, RewardRow>                         m_dictRewardInfo;
    std::map<RewardType, int>                               m_dictReward;
    std::vector<std::shared_ptr<AccountPeriodicRewardInfo>> m_periodicRewardInfos;
    std::array<int, 5>                                      m_nRewardCount{};
    std::optional<Countdown>                                m_day;  // until the daily counts begin anew; none: not known
};

}  // namespace bowling
