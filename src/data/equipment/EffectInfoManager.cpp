/*
 * Loads single effects and the groups that bundle them, and looks them up by id or by group. A
 * group holds only ids, which GetEffectInfos turns into effects at each call; GetFirstEffectInfo
 * and the descriptions of MakeString build on its result and its order.
 */
#include "data/equipment/EffectInfoManager.h"

#include "core/DesignDataLocalization.h"
#include "core/Table.h"

namespace bowling {

void EffectInfoManager::Load() {
    struct Group {
        int id = 0, effect = 0;
    };
    // The loop below appends, so without this a second Load would double each group.
    m_DicEffectGroupInfo.clear();
    for (const auto& row :
         ReadTable<Group>("New_RefEffectGroup.xts", {{"EffectGroupID", &Group::id}, {"EffectID", &Group::effect}}))
        m_DicEffectGroupInfo[row->id].push_back(row->effect);

    using Row        = EffectInfo;
    m_DicEffectInfos = ReadTable("New_RefEffect.xts", &Row::nEffectID,
                                 {{"EffectID", &Row::nEffectID},
                                  {"Name", &Row::strName},
                                  {"UseCnt", &Row::nUseCnt},
                                  {"NumValue", &Row::nNumValue},
                                  {"RateValue", &Row::nRateValue},
                                  {"ExecProbRate", &Row::nExecProbRate},
                                  {"SpriteIconFilename", &Row::strSpriteIconFileName},
                                  {"SpawnObjectID", &Row::nSpawnObjectID},
                                  {"Duration", &Row::nDuration},
                                  {"Description", &Row::strDescription}});
    // The name column holds a text key, which is replaced by the text itself; the rows must
    // therefore be freshly read, as they are here.
    for (const auto& [id, effect] : m_DicEffectInfos) effect->strName = DesignDataLocalization::Instance()->Get(effect->strName);
}

EffectInfoManager::Effect EffectInfoManager::GetEffectInfo(int nID) const { return FindRow(m_DicEffectInfos, nID); }

// Empty for an unknown group. Ids without an effect are left out, which moves later ones up: if 8
// is missing from 7, 8, 9, then 9 has index 1.
std::vector<EffectInfoManager::Effect> EffectInfoManager::GetEffectInfos(int nGroupId) const {
    std::vector<Effect> effects;
    if (const auto group = m_DicEffectGroupInfo.find(nGroupId); group != m_DicEffectGroupInfo.end())
        for (const int id : group->second)
            if (const Effect effect = GetEffectInfo(id)) effects.push_back(effect);
    return effects;
}

EffectInfoManager::Effect EffectInfoManager::GetFirstEffectInfo(int nGroupID) const {
    const auto effects = GetEffectInfos(nGroupID);
    return effects.empty() ? nullptr : effects.front();
}

std::string EffectInfoManager::MakeString(const std::vector<Effect>& listEffect, const std::string& key) {
    std::string text = DesignDataLocalization::Instance()->Get(key);
    // Without effects the placeholders stay in the text.
    if (listEffect.empty()) return text;
    // The search goes on from the same place, which now holds a number without a brace, so the
    // loop always moves forward. Rates 10 and 25 turn "{0}% and {1}%" into "10% and 25%".
    for (size_t open = text.find('{'); open != std::string::npos; open = text.find('{', open)) {
        const size_t close = text.find('}', open);
        if (close == std::string::npos) break;
        size_t     index   = 0;
        // An unreadable index, or one beyond the list, is shown as 0.
        const bool isKnown = ReadCell(text.substr(open + 1, close - open - 1), index) && index < listEffect.size();
        text.replace(open, close - open + 1, std::to_string(isKnown ? listEffect[index]->nRateValue : 0));
    }
    return text;
}

}  // namespace bowling
