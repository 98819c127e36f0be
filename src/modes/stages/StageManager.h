// The stage of the next or running match, and how often each was played.
#pragma once

#include "core/define/Modes.h"
#include "modes/stages/StageInfoManager.h"

namespace bowling {

class StageManager : public OVSingleton<StageManager> {
public:
    /// Selects a stage and loads its alley. One that nobody knows gets the beginners' alley and rules; without those the
    /// selection stays as it was, and the answer is false.
    bool SetStageIndex(int id, CommonDefine::StageObjectKeys key_type = CommonDefine::StageObjectKeys::My, int laneID = 0);

    /// As it was asked for, even if the row is another one.
    int                               CurrentStageId() const { return m_currentStageId; }
    const std::shared_ptr<StageInfo>& CurrentStageInfo() const { return m_currentStageInfo; }
    int  CurrentStageMaxFrame() const { return m_currentStageInfo ? m_currentStageInfo->maxFrame : 0; }
    bool EqualStageType(CommonDefine::StageType type) const {
        return m_currentStageInfo && m_currentStageInfo->stageType == type;
    }

    void SetStagePlayCnt(int id, int cnt) { m_dictStagePlayCnt[id] = cnt; }
    int  GetStagePlayCnt(int id) const;
    void PlayGame() { ++m_dictStagePlayCnt[m_currentStageId]; }
    void ClearSingleStagePlayCnt();

private:
    int                        m_currentStageId = 0;
    std::shared_ptr<StageInfo> m_currentStageInfo;
    std::map<int, int>         m_dictStagePlayCnt;
};

}  // namespace bowling
