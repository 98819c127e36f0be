// The selected stage.
#pragma once

#include "core/CommonDefine.h"
#include "core/SceneComponent.h"

namespace bowling {

class StageManager : public OVSingleton<StageManager> {
public:
    /// Is the selected stage of that kind?
    bool EqualStageType(CommonDefine::StageType type) const { return type == CommonDefine::StageType::Matching; }
    int  CurrentStageMaxFrame() const { return 5; }
    int  CurrentStageId() const { return CommonDefine::cstDefaultStage; }
};

}  // namespace bowling
