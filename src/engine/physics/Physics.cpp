#include "engine/physics/Physics.h"

namespace engine {

COMPONENT(Collider, Component)
COMPONENT(SphereCollider, Collider)
COMPONENT(BoxCollider, Collider)
COMPONENT(MeshCollider, Collider)
COMPONENT(Body, Component)

bool ReadValue(std::string_view, PhysicsMaterial&) { return false; }

Body*  Collider::GetBody() const { return Owner()->GetAbove<Body>(); }
Bounds Collider::GetBounds() const { return {Owner()->ToWorld(center), {}}; }
void   Collider::OnEnabled() {}
void   Collider::OnDisabled() {}

void Body::SetVelocity(Vec3 value) { velocity = value; }
void Body::SetSpin(Vec3 value) { spin = value; }
void Body::Push(Vec3 force) { pushed += force; }
void Body::Twist(Vec3 torque) { twisted += torque; }
void Body::OnEnabled() {}
void Body::OnDisabled() {}

namespace Physics {
static Vec3 gravity{0, -9.81f, 0};
Vec3             Gravity() { return gravity; }
void             SetGravity(Vec3 value) { gravity = value; }
Hit              Ray(Vec3, Vec3, float, uint32_t) { return {}; }
std::vector<Hit> RayAll(Vec3, Vec3, float, uint32_t) { return {}; }
}  // namespace Physics

}  // namespace engine
