// The world in which bodies and colliders meet. It takes its turn in every physics step; Time::SetPhysicsStep sets its
// length.
#pragma once

#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"

namespace engine::Physics {

/// (0, -9.81, 0) unless set.
Vec3 Gravity();
void SetGravity(Vec3 gravity);

struct Hit {
    Collider* collider = nullptr;
    Vec3      point;
    float     distance = 0;

    explicit operator bool() const { return collider != nullptr; }
};
constexpr float    Unlimited = std::numeric_limits<float>::infinity();
constexpr uint32_t AllLayers = ~0u;  // else one bit a layer: 1u << LayerNumber("GUI")

/// Rays meet solids and triggers, and pass out of what they begin in.
Hit              Ray(Vec3 origin, Vec3 direction, float length = Unlimited, uint32_t layers = AllLayers);
std::vector<Hit> RayAll(Vec3 origin, Vec3 direction, float length = Unlimited, uint32_t layers = AllLayers);

}  // namespace engine::Physics
