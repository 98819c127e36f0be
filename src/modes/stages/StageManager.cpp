/*
 * Turns a stage id into its row, hands that row's alley to StageLoader, and keeps play counts in a
 * map by id.
 */
#include "modes/stages/StageManager.h"

#include "core/ShardConfigInfo.h"
#include "modes/stages/StageLoader.h"
#include "ui/PrefabManager.h"

namespace bowling {

bool StageManager::SetStageIndex(int id, CommonDefine::StageObjectKeys, int) {
    const auto& stages = *StageInfoManager::Instance();
    auto        stage  = stages.GetStageInfo(id);
    if (!stage) stage = stages.GetStageInfo(ShardConfigInfo::Instance()->BeginnerStageID());
    if (!stage) return LogError("there is neither stage ", id, " nor one for beginners"), false;
    // PlayGame counts under this id, so a match on the beginners' row still counts for the stage
    // that was asked for.
    m_currentStageId   = id;
    m_currentStageInfo = stage;
    StageLoader::Instance()->SetStageAssetID(stage->assetID, stage->stageType == CommonDefine::StageType::Matching100);
    Prefabs().DestroyRushLanes();
    return true;
}

int StageManager::GetStagePlayCnt(int id) const {
    const auto found = m_dictStagePlayCnt.find(id);
    return found == m_dictStagePlayCnt.end() ? 0 : found->second;
}

void StageManager::ClearSingleStagePlayCnt() {
    // Counts under ids that have no row in the table stay as they are.
    for (const auto& stage : StageInfoManager::Instance()->GetStageInfos()) m_dictStagePlayCnt[stage->id] = 0;
}

}  // namespace bowling
