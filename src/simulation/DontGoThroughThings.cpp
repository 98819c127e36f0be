/*
 * Finds what a fast body passed between physics steps, by casting a ray from a remembered position
 * to the present one. SetData must name the body before a step does anything, and Clear ends the
 * watch. A struck hurdle is sent the message itself; for other things the owner is told.
 */
#include "simulation/DontGoThroughThings.h"

#include "core/CommonDefine.h"
#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"

namespace bowling {

COMPONENT(DontGoThroughThings, Component)

Collider* DontGoThroughThings::HitCollider() const { return static_cast<Collider*>(hitCollider.Get()); }
Body*     DontGoThroughThings::MyRigidBody() const { return static_cast<Body*>(myRigidbody.Get()); }

void DontGoThroughThings::SetData(Body* rigid, float minimum_extent, bool activate) {
    if (!rigid) rigid = _rigidbody();
    myRigidbody = rigid;
    m_activated = rigid && activate;
    if (!rigid) return;
    // Squared once, to be compared with a squared length: with an extent of 0.1, a way of 0.05
    // gives 0.0025 against 0.01 and casts no ray.
    sqrMinimumExtent = minimum_extent * minimum_extent;
    previousPosition = rigid->Owner()->Position();
}

void DontGoThroughThings::Clear() {
    m_activated = false;
    myRigidbody = hitCollider = nullptr;
}

void DontGoThroughThings::PhysicsStep() {
    if (!m_activated || !MyRigidBody()) return;
    const Vec3 position = MyRigidBody()->Owner()->Position(), way = position - previousPosition;
    m_hitPos = m_moveDir = {};
    auto hits            = way.LengthSquared() > sqrMinimumExtent ? Physics::RayAll(previousPosition, way, way.Length())
                                                                  : std::vector<Physics::Hit>();
    if (hits.empty()) {
        previousPosition = position;
        return;
    }
    // Nearest first, so that the messages go out in the order in which the body met the things.
    std::sort(hits.begin(), hits.end(), [](const auto& a, const auto& b) { return a.distance < b.distance; });
    for (const Physics::Hit& hit : hits) {
        Object* struck = hit.collider->Owner();
        if (hit.collider->Tag() == CommonDefine::tag_hurdle) {
            // The hit is stored before the message goes out, so a receiver that looks here finds
            // this one.
            m_hitPos    = hit.point;
            m_moveDir   = way.Normalized();
            hitCollider = hit.collider;
            struck->Send("OnCustomTriggerEnter", Ref<Object>(Owner()));
        } else {
            Owner()->Send("OnCustomCollision", Ref<Object>(struck));
        }
        if (!MyRigidBody()) break;  // somebody called Clear
    }
    Owner()->Send("OnCheckStatus");
}

}  // namespace bowling
