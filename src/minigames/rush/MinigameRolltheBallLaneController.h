// The endless lanes of the bowling rush.
#pragma once

#include "core/SceneComponent.h"

namespace bowling {

class MinigameRolltheBallLaneController final : public SceneComponent {
public:
    void  BallStart() {}
    void  SpeedUp() {}
    void  StopUI() {}
    void  OnEnd() {}
    void  Stop() {}
    float GetBallSoundRatio() const { return 0; }  ///< 0 to 0.8, by the speed

    Ref<Object> CollisionEffect, CollisionEndEffect;
};

}  // namespace bowling
