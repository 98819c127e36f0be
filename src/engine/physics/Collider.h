// Shapes that touch, block or notice one another. All their fields may be changed at any time: the next step sees it.
#pragma once

#include "engine/objects/Object.h"
#include "engine/physics/PhysicsMaterial.h"

namespace engine {

class Body;
class Mesh;
struct PlacedCollider;

/// A trigger notices solids and ghosts that enter and leave it. A ghost blocks nothing and is noticed by triggers alone.
NAMED_ENUM(ColliderKind, Solid, Trigger, Ghost)

/// Corners and, in threes, the triangles between them. Fields of this type take the same paths as drawn meshes.
struct CollisionMesh {
    std::vector<Vec3> points;
    std::vector<int>  triangles;
    std::vector<Vec2> profile;  // of a turned body, which is then truly round

    /// A turned body, such as a pin: (radius, height) from the bottom up, around the y axis.
    static std::shared_ptr<CollisionMesh> Turned(std::span<const Vec2> profile, int sides = 24);
    static std::shared_ptr<CollisionMesh> Of(const std::shared_ptr<Mesh>& drawn);
};

/// Belongs to the nearest Body upwards; without one it is fixed, though scripts may move it. Follows the world scale.
class Collider : public Component {
public:
    ColliderKind    kind = ColliderKind::Solid;
    PhysicsMaterial material;
    Vec3            center;

    const std::string& Tag() const { return Owner()->Tag(); }
    Body*              GetBody() const;
    /// The box around it in the world.
    Bounds GetBounds() const;

    /// What it is made of, without place and scale.
    struct Form {
        Vec3                                 extents;  // half its size
        bool                                 isRound = false;
        std::shared_ptr<const CollisionMesh> mesh;
        bool                                 convex                               = true;
        friend bool                          operator==(const Form&, const Form&) = default;
    };
    virtual Form GetForm() const = 0;

private:
    friend class PhysicsWorld;
    void OnEnabled() override;
    void OnDisabled() override;

    PlacedCollider* placed = nullptr;  // its part in the solver's world

    FIELDS(kind, material, center)
};

/// Takes the largest axis of an uneven scale.
class SphereCollider final : public Collider {
public:
    float radius = 0.5f;
    Form  GetForm() const override { return {{radius, radius, radius}, true, nullptr, true}; }

    FIELDS(radius)
};

class BoxCollider final : public Collider {
public:
    Vec3 size{1, 1, 1};
    Form GetForm() const override { return {size / 2, false, nullptr, true}; }

    FIELDS(size)
};

/// The hull around the mesh when it moves, triggers or is to be convex; its very triangles when it is fixed and solid.
/// Without a mesh of its own it takes that of the model on the same object.
class MeshCollider final : public Collider {
public:
    std::shared_ptr<CollisionMesh> mesh;
    bool                           convex = false;
    Form                           GetForm() const override { return {{}, false, mesh, convex}; }

private:
    void Wake() override;

    FIELDS(mesh, convex)
};

}  // namespace engine
