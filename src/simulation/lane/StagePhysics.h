// Settings of the physics that parts of a stage bring along.
#pragma once

#include "core/SceneComponent.h"

namespace bowling {

/// On a trigger tagged "addforcezone": pushes the ball that enters, along its own way or in a fixed direction.
class AddForceZone final : public SceneComponent {
public:
    float addforce   = 1;
    bool  isUseForce = false;  ///< in the fixed direction
    Vec3  forceDirection;

    FIELDS(addforce, isUseForce, forceDirection)
};

/// Sends the ball back across the lane. The solver alone swallows so soft a blow.
class BumperBank final : public SceneComponent {
    void OnCollisionEnter(Collider& other, Vec3 point, Vec3 relativeVelocity) override;

    float bounce = 0.8f;

    FIELDS(bounce)
};

/// Another gravity while it is there.
class GravityChangeObject final : public SceneComponent {
    void Wake() override;
    void OnDestroyed() override;

    Vec3 changeGravity, m_gravity;

    FIELDS(changeGravity)
};

/// Another length of the physics step while it is there.
class FixedUpdateDeltaTimeChangeObject final : public SceneComponent {
    void Wake() override;
    void OnDestroyed() override;

    float changeTime = 0.02f, m_time = 0.02f;

    FIELDS(changeTime)
};

}  // namespace bowling
