// Every ball, pin and lane there is.
#pragma once

#include "core/SceneComponent.h"

namespace bowling {

/// A design of pins or of a lane.
struct CollectEquipmentInfo {
    int         id = 0;
    std::string assetId;
};

struct BallInfo {
    int         id = 0;
    std::string assetId;
};

class EquipmentInfoManager : public OVSingleton<EquipmentInfoManager> {
public:
    std::shared_ptr<BallInfo> GetBallInfo(int id) const { return std::make_shared<BallInfo>(BallInfo{id, "DefaultBall"}); }
    /// None for designs that are not there.
    std::shared_ptr<CollectEquipmentInfo> GetCollectEquipmentInfo(int) const { return nullptr; }
    /// What can be collected next, now that this one is owned.
    std::vector<std::shared_ptr<CollectEquipmentInfo>> GetUnlockCollectEquipment(int) const { return {}; }
};

}  // namespace bowling
