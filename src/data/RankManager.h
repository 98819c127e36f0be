// The player's places in the rankings.
#pragma once

#include "core/SceneComponent.h"
#include "protocol/RankingRecords.h"

namespace bowling {

class RankManager : public OVSingleton<RankManager> {
public:
    std::shared_ptr<CRankingInfo>        MyInfo(RankingType, uint8_t) const { return nullptr; }
    std::shared_ptr<RankingSeasonInfo>   CurrentSeasonInfo(RankingType) const { return nullptr; }
    std::shared_ptr<CRankingUserHistory> MyHistoryInfo(RankingType) const { return nullptr; }
    void                                 ClearMyHistoryInfo() {}
};

}  // namespace bowling
