// What the ball takes along on the lane of the bowling rush.
#pragma once

#include "core/SceneComponent.h"

namespace engine {
class Source;
}

namespace bowling {

/// Flies away when the ball rolls through it. Its body lies on its side, so that it tumbles.
class MinigameRolltheBallPin final : public SceneComponent {
    void Wake() override;
    void OnEnabled() override;
    void OnTriggerEnter(Collider& other) override;

    Vec3 vPos;
    Quat qQue;
    bool IsTrigger = true;  // it stands
};

/// Vanishes when the ball touches it. A coin or a diamond counts nothing.
class RushPickup : public SceneComponent {
protected:
    virtual void Count() {}

private:
    void Wake() override { vPos = _localPosition(); }
    void OnEnabled() override;
    void OnTriggerEnter(Collider& other) override;

    Vec3 vPos;
    bool IsTrigger = true;
};

class MinigameRolltheBallChip final : public RushPickup {
    void Count() override;
};
class MinigameBowlingRushCoin    final : public RushPickup {};
class MinigameBowlingRushDiamond final : public RushPickup {};

/// The hum of an obstacle that moves, until it has passed the ball.
class MinigameBowlingRushHurdle3DSound final : public SceneComponent {
    void OnEnabled() override;
    void OnDisabled() override;
    void Step() override;

    Ref<Source> effectAudioSource;
    FIELDS(effectAudioSource)
};

}  // namespace bowling
