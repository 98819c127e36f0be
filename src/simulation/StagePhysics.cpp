/*
 * Replaces the global gravity or physics step while an object lives: each component notes the
 * present value on waking, sets its own, and puts the noted one back when it is destroyed.
 */
#include "simulation/StagePhysics.h"

#include "engine/loop/Time.h"
#include "engine/physics/Physics.h"

namespace bowling {

COMPONENT(AddForceZone, Component)
COMPONENT(GravityChangeObject, Component)
COMPONENT(FixedUpdateDeltaTimeChangeObject, Component)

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
