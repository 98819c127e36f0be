// What the players' equipment can do during a match.
#pragma once

#include "core/SceneComponent.h"

namespace bowling {

enum class eEffectSkillType;

struct EffectInfo {
    int nEffectID = 0;
    int nUseCnt   = 0;  ///< uses in one match
    int nNumValue = 0;
};

class EffectManager : public OVSingleton<EffectManager> {
public:
    /// None without such a skill.
    std::shared_ptr<EffectInfo> GetInGameSkill(int nPID, eEffectSkillType eType) const {
        return (void)nPID, (void)eType, nullptr;
    }
    /// Uses that are left.
    int GetInGameSkillCount(int nPID, int nEffectID) const { return (void)nPID, (void)nEffectID, 0; }
};

}  // namespace bowling
