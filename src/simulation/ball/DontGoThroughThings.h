// Tells of what a body passed in one step, however fast it was.
#pragma once

#include "core/SceneComponent.h"

namespace bowling {

/// Looks back along the way of each physics step. Obstacles on it get the message "OnCustomTriggerEnter" with the guard's
/// object; for anything else the guard's own object gets "OnCustomCollision" with what was hit, and at the end "OnCheckStatus".
class DontGoThroughThings final : public SceneComponent {
public:
    /// Watches the body, or else the one on the same object. Moves shorter than the extent are not looked at.
    void SetData(Body* rigid, float minimum_extent, bool activate);
    void Clear();

    Vec3      HitPos() const { return m_hitPos; }
    Vec3      MoveDir() const { return m_moveDir; }
    Collider* HitCollider() const;
    Body*     MyRigidBody() const;

private:
    void PhysicsStep() override;

    Ref<Body>     myRigidbody;
    Ref<Collider> hitCollider;
    float         sqrMinimumExtent = 0;
    bool          m_activated      = false;
    Vec3          previousPosition, m_hitPos, m_moveDir;
};

}  // namespace bowling
