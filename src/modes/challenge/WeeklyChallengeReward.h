// What the weekly challenges give.
#pragma once

#include "core/SceneComponent.h"
#include "protocol/Reward.h"

#include <map>

namespace bowling {

struct WeeklyRewardInfo {
    int        nID           = 0;  ///< the challenge
    RewardType eRewardType   = RewardType::None;
    int        nRewardItemID = 0;  ///< of balls and items
    int        nRewardValue  = 0;
};

/// Two sets: for reaching a node of the map, and for the score.
class WeeklyChallengeReward : public OVSingleton<WeeklyChallengeReward> {
public:
    using Rewards = std::map<int, std::vector<WeeklyRewardInfo>>;

    static constexpr const char* WeeklyChallengeReward_filename = "New_RefWCReward.xts";

    void Load();
    /// Of the names in the table; None for any other text.
    static RewardType GetRewardType(std::string_view text);
    /// None if the challenge gives nothing. Readers take the first one.
    const std::vector<WeeklyRewardInfo>* GetWeeklyRewardInfo(int nID, bool bScoreType) const;
    const Rewards&                       GetWeeklyRewardInfos(bool bScoreType) const {
                              return bScoreType ? m_DicWeeklyScoreRewardInfo : m_DicWeeklyRewardInfo;
    }

private:
    Rewards m_DicWeeklyRewardInfo, m_DicWeeklyScoreRewardInfo;
};

}  // namespace bowling
