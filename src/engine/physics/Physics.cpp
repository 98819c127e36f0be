/*
 * Connects the collider and body components, and the free functions for gravity and rays, with the
 * one PhysicsWorld. Components join it when enabled and leave it when disabled. The setters of
 * Body do not call the solver: they store values in the body and mark it as driven. GetBounds
 * works from the collider's form and its object's pose alone.
 */
#include "engine/physics/Physics.h"

#include "engine/physics/World.h"

namespace engine {

COMPONENT(Collider, Component)
COMPONENT(SphereCollider, Collider)
COMPONENT(BoxCollider, Collider)
COMPONENT(MeshCollider, Collider)
COMPONENT(Body, Component)

void Collider::OnEnabled() { PhysicsWorld::Get().Add(*this); }
void Collider::OnDisabled() { PhysicsWorld::Get().Remove(*this); }

Body* Collider::GetBody() const { return Owner()->GetAbove<Body>(); }

Bounds Collider::GetBounds() const {
    const Form   form  = GetForm();
    const Bounds own   = BoundsOf(form);
    const Vec3   scale = Owner()->WorldScale(), middle = Owner()->ToWorld(center + own.center);
    const auto   size = [](Vec3 v) { return Vec3(std::fabs(v.x), std::fabs(v.y), std::fabs(v.z)); };
    if (form.isRound) {
        const Vec3  s      = size(scale);
        // A radius of 0.5 under a scale of (1, -3, 2) becomes 1.5.
        const float radius = form.extents.x * std::max({s.x, s.y, s.z});
        return {middle, {radius, radius, radius}};
    }
    const Quat turn = Owner()->Rotation();
    const Vec3 half = size(Scale(own.extents, scale));
    // Each turned half edge adds its absolute reach along the world axes. Half sizes (2, 1, 1)
    // turned 45 degrees about y reach about 2.12 along x and z, and 1 along y.
    return {middle, size(turn * Vec3(half.x, 0, 0)) + size(turn * Vec3(0, half.y, 0)) + size(turn * Vec3(0, 0, half.z))};
}

void Body::OnEnabled() { PhysicsWorld::Get().Add(*this); }
void Body::OnDisabled() { PhysicsWorld::Get().Remove(*this); }

void Body::SetKinematic(bool on) {
    // Setting the same state again must not wipe the velocity of a moving body.
    if (kinematic == on) return;
    kinematic = on;
    driven    = true;
    // Waiting pushes go as well, or they would act once the body is let go.
    velocity = spin = pushed = twisted = {};
}
void Body::SetVelocity(Vec3 value) {
    if (kinematic) return;
    velocity = value;
    driven   = true;
}
void Body::SetSpin(Vec3 value) {
    if (kinematic) return;
    spin   = value;
    driven = true;
}
void Body::Push(Vec3 force) {
    if (kinematic) return;
    // Adds up, where SetVelocity replaces: two pushes of (1, 0, 0) leave (2, 0, 0).
    pushed += force;
    driven = true;
}
void Body::Twist(Vec3 torque) {
    if (kinematic) return;
    twisted += torque;
    driven = true;
}

namespace Physics {
Vec3 Gravity() { return PhysicsWorld::Get().gravity; }
void SetGravity(Vec3 gravity) { PhysicsWorld::Get().gravity = gravity; }

Hit Ray(Vec3 origin, Vec3 direction, float length, uint32_t layers) {
    std::vector<Hit> hits;
    PhysicsWorld::Get().Ray(origin, direction, length, layers, false, hits);
    // When nothing is hit, the caller gets a default Hit.
    return hits.empty() ? Hit{} : hits.front();
}
std::vector<Hit> RayAll(Vec3 origin, Vec3 direction, float length, uint32_t layers) {
    std::vector<Hit> hits;
    PhysicsWorld::Get().Ray(origin, direction, length, layers, true, hits);
    return hits;
}
}  // namespace Physics

}  // namespace engine
