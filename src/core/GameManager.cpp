/*
 * Works out what the mode alone does not tell: the kind of stage and the factor for a rematch's
 * fee.
 */
#include "core/GameManager.h"

#include "core/ShardConfigInfo.h"
#include "core/define/Modes.h"
#include "modes/stages/StageManager.h"

namespace bowling {

// This must not ask Rules(), which calls it and would never return.
bool GameManager::IsMatchingPin100() const {
    return !IsTournament() && !IsRolltheBall() && StageManager::Instance()->EqualStageType(CommonDefine::StageType::Matching100);
}

int GameManager::GetEntryChipRate() const {
    const ShardConfigInfo& config = *ShardConfigInfo::Instance();
    const auto [limit, rate]      = IsWithFriendGame()
                                        ? std::pair(config.FriendsRebattleLimitGrowthCount(), config.FriendsRebattleGrowthRate())
                                        : std::pair(config.RebattleLimitGrowthCount(), config.RebattleGrowthRate());
    // With limit 3 and rate 2, rematches up to the third give 2, the fourth 1.
    return RematchCount <= limit ? rate : 1;
}

}  // namespace bowling
