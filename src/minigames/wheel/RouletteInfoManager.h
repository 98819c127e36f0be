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
    /// How often each of them is won: a weight, in the same order.
    std::vector<int> GetChances(eRouletteType eSectionID) const;
    int              NeedCash() const;  ///< for one spin

private:
    std::array<std::vector<CReward>, 4> m_listReward;
    std::array<std::vector<int>, 4>     m_listChance;
};

}  // namespace bowling
