// What lies on the lanes of the bowling rush, and in which order the lanes come. Client and server read the same.
#pragma once

#include "core/SceneComponent.h"

#include <map>
#include <vector>

namespace bowling {

/// A stretch of a run: so many lanes of these layouts, one after the other or at random.
struct BowlingRushLaneInfo {
    int  NO         = 0;
    int  laneAmount = 1, laneID_Min = 1, laneID_Max = 2;
    bool isFixRandom = false;
};

class RolltheBallHurdleInfoManager final : public OVSingleton<RolltheBallHurdleInfoManager> {
public:
    /// By place, which counts from 1 in rows of six: the things of which one lies there.
    using Layout = std::map<int, std::vector<int>>;

    void Load();

    const Layout&       GetHurdlePosition(int laneId) const;
    BowlingRushLaneInfo GetLaninfo(int id) const;
    int                 GetDicLaneInfoLength() const { return static_cast<int>(m_dictLaneInfo.size()); }
    /// All layouts, by their number.
    const std::map<int, Layout>& Layouts() const { return m_dictHurdleInfo; }

private:
    std::map<int, Layout>              m_dictHurdleInfo;
    std::map<int, BowlingRushLaneInfo> m_dictLaneInfo;
};

}  // namespace bowling
