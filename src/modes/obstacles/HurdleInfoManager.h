// What stands on the lane in a frame: which pins, which obstacles, and what those do.
#pragma once

#include "core/SceneComponent.h"

#include <map>

namespace bowling {

/// What a frame looks like.
struct HurdleInfo {
    int  id       = 0;
    int  hurdleId = 0;
    int  pinId    = 0;  ///< the arrangement of the rack
    int  pinCount = 0;
    bool isSave   = false;  ///< recorded throws may be uploaded
};

/// What an obstacle of the new kind does.
struct NewHurdleInfo {
    int                  ID         = 0;  ///< that of its obstacle set
    uint8_t              EffectType = 0;  ///< CommonDefine::eNewHurdleEffectType
    uint8_t              AniLoop = 0, AniIndex = 0;
    float                ObjScale = 1;
    std::array<float, 3> EffectValue{}, EffectTime{};  ///< seconds
};

class HurdleInfoManager : public OVSingleton<HurdleInfoManager> {
public:
    static constexpr const char *hurdleinfo_filename    = "New_RefTrickShotPreset.xts",
                                *newhurdleinfo_filename = "New_RefHurdleInfo.xts";

    void Load();
    /// Ten pins and a free lane in every frame.
    void LoadOffLine();

    std::shared_ptr<HurdleInfo>    GetHurdleInfo(int id) const;
    std::shared_ptr<NewHurdleInfo> GetNewHurdleInfo(int id) const;
    bool                           IsSavePath(int id) const;

private:
    std::map<int, std::shared_ptr<HurdleInfo>>    m_dictHurdleInfo;
    std::map<int, std::shared_ptr<NewHurdleInfo>> m_dictNewHurdleInfo;
};

/// One obstacle set of a frame, and its place on the lane's wide grid.
struct WeeklyChallengePosInfo {
    int nID = 0, nObstaclePresetID = 0, nPosIndex = 0;
};

class WeeklyChallengePos : public OVSingleton<WeeklyChallengePos> {
public:
    static constexpr const char* WCClearScore_filename = "New_RefWCPos.xts";

    void Load();
    /// In the order of the table; none if the frame has no obstacles.
    const std::vector<WeeklyChallengePosInfo>* GetWeeklyChallengePos(int nID) const;

private:
    std::map<int, std::vector<WeeklyChallengePosInfo>> m_DicWeeklyChallengePos;
};

}  // namespace bowling
