// What the hi-lo game costs and pays.
#pragma once

#include "core/SceneComponent.h"

#include <map>

namespace bowling {

/// A stake is 1 to 3, as in `CommonDefine::HiLoChipsType`. In the table it is a section.
class HighLowManager : public OVSingleton<HighLowManager> {
public:
    static constexpr int Numbers = 16;  ///< on the wheel
    static constexpr int Steps   = 16;  ///< to the jackpot

    void Load();
    /// 0 for a stake that there is not.
    int GetentryFee(int type) const;
    /// For reaching a step; -1 if it pays nothing.
    int GetrewardChip(int sectionId, int stepId) const;

private:
    std::map<int, int>                 m_dicEntryFee;
    std::map<std::pair<int, int>, int> m_dicRewardChip;
};

}  // namespace bowling
