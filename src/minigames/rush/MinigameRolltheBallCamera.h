// The camera of the bowling rush.
#pragma once

#include "core/SceneComponent.h"

namespace bowling {

class MinigameRolltheBallCamera final : public SceneComponent {
public:
    enum class State { None, Ready, Throw, RePlayReady, AddSpeed, EndSpeed, NormalShake, EndShake, End };
    void SetCameraState(State state, bool atOnce) { (void)state, (void)atOnce; }
};

}  // namespace bowling
