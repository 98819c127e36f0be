// What the players' equipment can still do in the present match.
#pragma once

#include "data/equipment/EffectInfoManager.h"

namespace bowling {

/// Players are named by their PID.
class EffectManager : public OVSingleton<EffectManager> {
public:
    using Effect = EffectInfoManager::Effect;

    /// Before each match.
    void Init() { m_DicEffectInfo.clear(); }
    /// The player gets effects of his own, which can be used up.
    void                       SetInGameSkill(int nPID, int nEffectGroupID);
    const std::vector<Effect>* GetInGameSkillGroup(int nPID) const;
    Effect                     GetInGameSkill(int nPID, eEffectSkillType eType) const;  ///< none without such a skill
    void                       SetInGameSkillCount(int nPID, int nEffectID, int nCount);
    int                        GetInGameSkillCount(int nPID, int nEffectID) const;  ///< uses that are left

    static eEffectActionType GetActionType(int i32EffectID) { return CEffectType{i32EffectID}.GetActionType(); }
    static eEffectUseType    GetUseType(int i32EffectID) { return CEffectType{i32EffectID}.GetUseType(); }
    static eEffectSkillType  GetSkillType(int i32EffectID) { return CEffectType{i32EffectID}.GetSkillType(); }

private:
    std::map<int, std::vector<Effect>> m_DicEffectInfo;
};

}  // namespace bowling
