// The sequence of videos that pay more and more.
#pragma once

#include "core/SceneComponent.h"
#include "data/AccountRewardManager.h"

namespace bowling {

struct CActorInfo_PeriodicRewardInfo;

/// Which step is next and whether the sequence is done. The server pays, and says when it starts again.
class RewardCenterManager : public OVSingleton<RewardCenterManager> {
public:
    // ---- as the web API says
    bool ContinuouslyRewardOn = false;  ///< in place of the plain video for chips
    bool ContinuouslyPanelOn = true, RewardDiamondOn = true;
    int  RewardMaxCount = 0;  ///< steps

    void LoadInfo(const CActorInfo_PeriodicRewardInfo& info);
    int  GetRewardMaxCount() const;
    bool IsEndPeriodicRewardInfo() const;
    /// The next step; none after the last.
    std::shared_ptr<AccountPeriodicRewardInfo> GetPeriodicRewardInfo() const;
    void                                       ResetContinueReward();

    /// A step was paid. Seconds until the sequence starts again.
    void OnUpdateContinuedRewardCenter(int nRemainTime);
};

}  // namespace bowling
