/*
 * Swaps global physics settings while an object lives, and lets a bank throw bodies back sideways.
 * Wake saves the old setting and OnDestroyed restores it, so objects that overlap have to go in
 * the reverse order of their coming.
 */
#include "simulation/lane/StagePhysics.h"

#include "engine/loop/Time.h"
#include "engine/physics/Physics.h"

namespace bowling {

COMPONENT(AddForceZone, Component)
COMPONENT(BumperBank, Component)
COMPONENT(GravityChangeObject, Component)
COMPONENT(FixedUpdateDeltaTimeChangeObject, Component)

void BumperBank::OnCollisionEnter(Collider& other, Vec3, Vec3 relativeVelocity) {
    Body* body = other.GetBody();
    if (!body || body->IsKinematic()) return;
    Vec3        velocity = body->Velocity();
    // The least speed away from the bank: with bounce 0.8 and an impact of 2 along x it is 1.6. A
    // ball leaving at 0.3 is raised to that, one leaving at 2 keeps its speed.
    const float back     = bounce * std::fabs(relativeVelocity.x);
    velocity.x           = body->Owner()->Position().x > _position().x ? std::max(velocity.x, back) : std::min(velocity.x, -back);
    body->SetVelocity(velocity);
}

void GravityChangeObject::Wake() {
    m_gravity = Physics::Gravity();
    Physics::SetGravity(changeGravity);
}
void GravityChangeObject::OnDestroyed() { Physics::SetGravity(m_gravity); }

void FixedUpdateDeltaTimeChangeObject::Wake() {
    m_time = Time::PhysicsStep();
    Time::SetPhysicsStep(changeTime);
}
void FixedUpdateDeltaTimeChangeObject::OnDestroyed() { Time::SetPhysicsStep(m_time); }

}  // namespace bowling
