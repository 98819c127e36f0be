// What pins, lanes and alleys do for those who use them.
#pragma once

#include "core/SceneComponent.h"
#include "protocol/Enums.h"

#include <map>

namespace bowling {

struct EffectInfo {
    int         nEffectID = 0;  ///< its digits tell what kind of effect it is: see CEffectType
    std::string strName;
    int         nUseCnt       = 0;  ///< uses in one match; in the players' copies those that are left
    int         nNumValue     = 0;
    int         nRateValue    = 0;  ///< percent
    int         nExecProbRate = 0;
    std::string strSpriteIconFileName;
    int         nSpawnObjectID = 0, nDuration = 0;
    std::string strDescription;
};

class EffectInfoManager : public OVSingleton<EffectInfoManager> {
public:
    using Effect = std::shared_ptr<EffectInfo>;

    void                Load();
    Effect              GetEffectInfo(int nID) const;
    std::vector<Effect> GetEffectInfos(int nGroupId) const;
    Effect              GetFirstEffectInfo(int nGroupID) const;

    /// A description with the percentages of the group's effects for {0}, {1}, ...
    std::string MakeString(int nGroupId, const std::string& key) const { return MakeString(GetEffectInfos(nGroupId), key); }
    static std::string MakeString(const std::vector<Effect>& listEffect, const std::string& key);

private:
    std::map<int, std::vector<int>> m_DicEffectGroupInfo;
    std::map<int, Effect>           m_DicEffectInfos;
};

}  // namespace bowling
