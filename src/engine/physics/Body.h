// What gravity pulls and blows throw about.
#pragma once

#include "engine/objects/Object.h"

#include <optional>

namespace engine {

struct PlacedBody;

NAMED_ENUM(Detection, Discrete, Continuous, ContinuousDynamic)

/// What the solver may not change; values add up: Freeze::X | Freeze::Rotation.
NAMED_ENUM(Freeze, None = 0, X = 2, Y = 4, Z = 8, Position = 14, Rotation = 112, All = 126)
constexpr Freeze operator|(Freeze a, Freeze b) { return static_cast<Freeze>(static_cast<int>(a) | static_cast<int>(b)); }
constexpr bool   Has(Freeze all, Freeze one) { return (static_cast<int>(all) & static_cast<int>(one)) != 0; }

inline bool ReadValue(std::string_view text, std::optional<Vec3>& value) {
    value.emplace();
    return ReadValue(text, *value);
}

/// Moves its object by the rules of mechanics; its shape is made of the solid colliders on and below the object. Scripts
/// may move the object or what it stands in at any time, and the body goes along. Its fields may be changed at any time.
class Body final : public Component {
public:
    bool      gravity   = true;
    bool      sleeps    = true;  ///< may rest unseen by the solver when it lies still
    float     mass      = 1;
    float     weight    = 1;  ///< how strongly gravity pulls, as a share of the world's
    float     drag      = 0;  ///< share of the velocity lost in a second
    float     spinDrag  = 0.05f;
    float     maxSpin   = 20;  ///< radians a second
    Freeze    freeze    = Freeze::None;
    Detection detection = Detection::Discrete;
    /// In the object's own space; found from the colliders unless set.
    std::optional<Vec3> centerOfMass;
    /// For a mass of 1, about the object's own axes through the centre of mass; found from the colliders unless set.
    std::optional<Vec3> inertia;

    /// Moved by scripts alone. Its velocity is zero, also when it is let go.
    bool IsKinematic() const { return kinematic; }
    void SetKinematic(bool on);

    Vec3 Velocity() const { return velocity; }
    void SetVelocity(Vec3 value);
    /// Radians a second about each world axis.
    Vec3 Spin() const { return spin; }
    void SetSpin(Vec3 value);

    /// In the next step the velocity changes by force x 0.02 / mass, once. Several add up; nothing while kinematic.
    void Push(Vec3 force);
    /// The same for the spin, about the object's own axes.
    void Twist(Vec3 torque);

private:
    friend class PhysicsWorld;
    void OnEnabled() override;
    void OnDisabled() override;

    bool        kinematic = false, driven = false;  // driven: scripts changed the velocity since the last step
    Vec3        velocity, spin, pushed, twisted;
    PlacedBody* placed = nullptr;  // its part in the solver's world

    FIELDS(kinematic, gravity, sleeps, mass, weight, drag, spinDrag, maxSpin, freeze, detection, centerOfMass, inertia)
};

}  // namespace engine
