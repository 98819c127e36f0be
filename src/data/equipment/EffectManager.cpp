/*
 * Keeps each player's effects for one match, by PID. Init empties the store, SetInGameSkill fills
 * it, and the other methods then look up effects or change the uses left.
 */
#include "data/equipment/EffectManager.h"

namespace bowling {

void EffectManager::SetInGameSkill(int nPID, int nEffectGroupID) {
    // Copies, so that uses spent by one player do not change the table or another player's
    // effects. A second group is added to the first.
    for (const Effect& effect : EffectInfoManager::Instance()->GetEffectInfos(nEffectGroupID))
        m_DicEffectInfo[nPID].push_back(std::make_shared<EffectInfo>(*effect));
}

const std::vector<EffectManager::Effect>* EffectManager::GetInGameSkillGroup(int nPID) const {
    const auto found = m_DicEffectInfo.find(nPID);
    return found == m_DicEffectInfo.end() ? nullptr : &found->second;
}

EffectManager::Effect EffectManager::GetInGameSkill(int nPID, eEffectSkillType eType) const {
    // The first effect of that type wins.
    if (const auto* effects = GetInGameSkillGroup(nPID))
        for (const Effect& effect : *effects)
            if (GetSkillType(effect->nEffectID) == eType) return effect;
    return nullptr;
}

void EffectManager::SetInGameSkillCount(int nPID, int nEffectID, int nCount) {
    // Sets the number left; it does not subtract.
    if (const auto* effects = GetInGameSkillGroup(nPID))
        for (const Effect& effect : *effects)
            if (effect->nEffectID == nEffectID) effect->nUseCnt = nCount;
}

int EffectManager::GetInGameSkillCount(int nPID, int nEffectID) const {
    if (const auto* effects = GetInGameSkillGroup(nPID))
        for (const Effect& effect : *effects)
            if (effect->nEffectID == nEffectID) return effect->nUseCnt;
    // Unknown players and effects count as used up.
    return 0;
}

}  // namespace bowling
