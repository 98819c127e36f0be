// The sequence of videos that pay more and more.
#pragma once

#include "core/SceneComponent.h"
#include "data/AccountRewardManager.h"

namespace bowling {

/// Which step is next and whether the sequence is done. The server pays, and says when it starts again.
class RewardCenterManager : public OVSingleton<RewardCenterManager> {
public:
    // ---- as the web API says
    bool ContinuouslyRewardOn = false;  ///< in place of the plain video for chips
    bool ContinuouslyPanelOn = true, RewardDiamondOn = true;
    int  RewardMaxCount = 0;  ///< steps

    int  GetRewardMaxCount() const;
    bool IsEndPeriodicRewardInfo() const;
    /// The next step; none after the last.
    std::shared_ptr<AccountPeriodicRewardInfo> GetPeriodicRewardInfo() const;

    /// Seconds until the sequence starts again, with all else that is counted by the day.
    void OnUpdateContinuedRewardCenter(int nRemainTime);
};

}  // namespace bowling
