// The layouts of trick shots: where pins and obstacles stand on the lane's fine grid.
#pragma once

#include "core/SceneComponent.h"

#include <array>
#include <map>

namespace bowling {

struct TrickShotInfo {
    int                 LaneID     = 0;
    uint8_t             Difficulty = 0;
    std::array<int, 10> PinPos{-1, -1, -1, -1, -1, -1, -1, -1, -1, -1};  ///< -1 for a pin's own spot
    std::array<int, 5>  Obstacle{}, ObstaclePos{};
};

class TrickShotInfoManager : public OVSingleton<TrickShotInfoManager> {
public:
    static constexpr const char* trickshotinfo_filename = "New_RefTrickShotLaneInfo.xts";

    /// Once a run; later calls do nothing.
    void                           Load();
    std::shared_ptr<TrickShotInfo> GetTrickShotInfo(int laneID);
    const std::array<int, 10>*     GetPinPos(int laneID);
    /// The layouts that are no harder.
    std::vector<int> LanesUpTo(int difficulty);

private:
    std::map<int, std::shared_ptr<TrickShotInfo>> m_dictInfos;
    bool                                          m_LoadComplete = false;
};

}  // namespace bowling
