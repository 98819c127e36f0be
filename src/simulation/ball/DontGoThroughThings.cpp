/*
 * Sweeps a ray from a remembered position to the body's present one in each physics step, so that
 * colliders crossed between two steps are still reported by message. SetData has to arm it first,
 * and Clear disarms it, even from within a message handler.
 */
#include "simulation/ball/DontGoThroughThings.h"

#include "core/define/Lane.h"
#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"

namespace bowling {

COMPONENT(DontGoThroughThings, Component)

Collider* DontGoThroughThings::HitCollider() const { return hitCollider; }
Body*     DontGoThroughThings::MyRigidBody() const { return myRigidbody; }

void DontGoThroughThings::SetData(Body* rigid, float minimum_extent, bool activate) {
    if (!rigid) rigid = _rigidbody();
    myRigidbody = rigid;
    // Without a body the guard stays off, and the extent and the start keep their old values.
    m_activated = rigid && activate;
    if (!rigid) return;
    sqrMinimumExtent = minimum_extent * minimum_extent;
    previousPosition = rigid->Owner()->Position();
}

void DontGoThroughThings::Clear() {
    m_activated = false;
    myRigidbody = nullptr;
    hitCollider = nullptr;
}

void DontGoThroughThings::PhysicsStep() {
    if (!m_activated || !myRigidbody) return;
    const Vec3 position = myRigidbody->Owner()->Position(), way = position - previousPosition;
    m_hitPos = m_moveDir = {};
    // Both sides are squared: an extent of 0.5 gives 0.25, so a move of 0.4 (0.16) casts no ray.
    auto hits            = way.LengthSquared() > sqrMinimumExtent ? Physics::RayAll(previousPosition, way, way.Length())
                                                                  : std::vector<Physics::Hit>();
    if (hits.empty()) {
        previousPosition = position;
        return;
    }
    // The messages have to go out in the order in which the body met things.
    std::sort(hits.begin(), hits.end(), [](const auto& a, const auto& b) { return a.distance < b.distance; });
    for (const Physics::Hit& hit : hits) {
        Object* struck = hit.collider->Owner();
        if (hit.collider->Tag() == CommonDefine::tag_hurdle) {
            m_hitPos    = hit.point;
            m_moveDir   = way.Normalized();
            hitCollider = hit.collider;
            struck->Send("OnCustomTriggerEnter", Ref<Object>(Owner()));
        } else {
            Owner()->Send("OnCustomCollision", Ref<Object>(struck));
        }
        if (!myRigidbody) break;  // somebody called Clear
    }
    // Sent once after the loop, even if Clear cut it short, but not for a step without hits.
    Owner()->Send("OnCheckStatus");
}

}  // namespace bowling
