// The alley of one side.
#pragma once

#include "core/SceneComponent.h"

namespace bowling {

class BowlingStageObject final : public SceneComponent {
public:
    void SetLaneId(int) {}
    /// In quick fire, where two lanes lie side by side.
    void SetFireModeLaneId(int, bool isMine) { (void)isMine; }
};

}  // namespace bowling
