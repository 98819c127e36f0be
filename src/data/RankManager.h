// The player's places in the rankings.
#pragma once

#include "core/SceneComponent.h"
#include "protocol/RankingRecords.h"

namespace bowling {

/// What a range of places earns at the end of a season; the first place is 1.
struct RankingRewardInfo {
    int16_t    freeset           = 0;
    int64_t    conditionValueMin = 0, conditionValueMax = 0;
    RewardType rewardType  = RewardType::None;
    int32_t    rewardKey   = 0;  ///< of balls and items
    int64_t    rewardValue = 0;
};

class RankManager : public OVSingleton<RankManager> {
public:
    std::shared_ptr<CRankingInfo>        MyInfo(RankingType, uint8_t) const { return nullptr; }
    std::shared_ptr<RankingSeasonInfo>   CurrentSeasonInfo(RankingType) const { return nullptr; }
    std::shared_ptr<CRankingUserHistory> MyHistoryInfo(RankingType) const { return nullptr; }
    void                                 ClearMyHistoryInfo() {}
    /// Of stages alone no scores are kept.
    int GetSingleStageScore(const CRankingInfo*, RankingStageType) const { return 0; }
    /// None if that league gives nothing.
    const std::vector<RankingRewardInfo>* GetRankReward(RankingType, int) const { return nullptr; }
};

}  // namespace bowling
