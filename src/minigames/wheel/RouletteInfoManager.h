// What can be won on the wheels. The game server draws.
#pragma once

#include "core/SceneComponent.h"
#include "protocol/Reward.h"

#include <array>

namespace bowling {

enum class eRouletteType { Ball = 1, Char, SpinFree, Spin };

class RouletteInfoManager : public OVSingleton<RouletteInfoManager> {
public:
    void Load();
    /// In the order of the table.
    std::vector<CReward> GetRewardInfos(eRouletteType eSectionID) const;
    /// Those of one type, of the roulette's two sections.
    std::vector<CReward> GetRewardInfos(eRouletteType eSectionID, RewardType eRewardType) const;
    CReward              GetRandomRewardInfo(eRouletteType eSectionID) const;
    int                  NeedCash() const;  ///< for one spin

private:
    std::array<std::vector<CReward>, 4> m_listReward;
};

}  // namespace bowling
