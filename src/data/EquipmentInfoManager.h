// Every ball, pin and lane there is.
#pragma once

#include "core/SceneComponent.h"

namespace bowling {

struct CollectEquipmentInfo;

struct BallInfo {
    int         id = 0;
    std::string assetId;
};

class EquipmentInfoManager : public OVSingleton<EquipmentInfoManager> {
public:
    std::shared_ptr<BallInfo> GetBallInfo(int id) const { return std::make_shared<BallInfo>(BallInfo{id, "DefaultBall"}); }
    /// What can be collected next, now that this one is owned.
    std::vector<std::shared_ptr<CollectEquipmentInfo>> GetUnlockCollectEquipment(int) const { return {}; }
};

}  // namespace bowling
