// The solver's world and how it follows the scene.
#pragma once

#include "engine/physics/Contacts.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Shapes.h"

#include <btBulletDynamicsCommon.h>

namespace engine {

/// What one of the solver's objects stands for: a collider of its own, or a body with all its solids.
struct SolverThing {
    ColliderKind    kind     = ColliderKind::Solid;
    PlacedBody*     body     = nullptr;
    PlacedCollider* collider = nullptr;
    uint64_t        movedAt  = 0;  // the sub-step
};

struct PlacedCollider : SolverThing {
    PlacedCollider(Collider& owner, uint32_t number) : owner(owner), number(number) { collider = this; }

    Collider&      owner;
    const uint32_t number;  // in order of appearance

    // As last seen; the shape is made of these.
    uint32_t       pose = 0;
    Collider::Form form;
    Vec3           center, scale;

    SolverShape                        shape;
    std::unique_ptr<btCollisionObject> object;                              // none for the solids of a body
    btTransform                        place = btTransform::getIdentity();  // in the world; below a body: from the body's object
    btTransform                        inRigid;                             // solids of a body: as the solver has them
    btTransform                        from;                                // fixed ones: the way of this step
    bool                               glides = false;
};

struct PlacedBody : SolverThing {
    explicit PlacedBody(Body& owner) : owner(owner) { body = this; }

    /// What the solver must be told when it changes.
    struct Traits {
        bool                kinematic, sleeps;
        float               mass, drag, spinDrag;
        Freeze              freeze;
        Detection           detection;
        std::optional<Vec3> centerOfMass, inertia;
        friend bool         operator==(const Traits&, const Traits&) = default;
    };

    Body&                             owner;
    std::optional<Traits>             traits;
    std::vector<PlacedCollider*>      solids;  // in the order of the shape's parts
    std::unique_ptr<btCollisionShape> hull;    // around them all, if there is not just one
    std::unique_ptr<btRigidBody>      rigid;
    bool                              stale = true;  // needs a new shape
    int                               depth = 0;     // bodies above it

    // Where its object was left after the last step.
    uint32_t  pose = 0;
    Vec3      position, localPosition, scale;
    Quat      rotation, localRotation;
    btVector3 balance{0, 0, 0};  // from the object to the centre of mass

    btTransform from, to;          // kinematic: the way of this step
    btVector3   carried{0, 0, 0};  // others: what they are moved by with the object they stand in
    bool        glides = false;
    btVector3   velocityBefore{0, 0, 0};

    btTransform ObjectPose() const { return rigid->getWorldTransform() * btTransform(btQuaternion::getIdentity(), -balance); }
};

class PhysicsWorld {
public:
    static PhysicsWorld& Get();

    void Add(Collider& collider);
    void Remove(Collider& collider);
    void Add(Body& body);
    void Remove(Body& body);

    /// Takes over what scripts changed since the last time.
    void Sync();
    void Step();
    void Ray(Vec3 origin, Vec3 direction, float length, uint32_t layers, bool all, std::vector<Physics::Hit>& hits);

    Vec3 gravity{0, -9.81f, 0};

private:
    struct Solver;

    void Follow(PlacedBody& body);
    void Follow(PlacedCollider& collider);
    void Detach(PlacedCollider& collider);
    void Rebuild(PlacedBody& body);
    void Drive(PlacedBody& body);
    void Withdraw(btCollisionObject& object);
    void WakeAround(btCollisionObject& object);
    void PlaceObject(btCollisionObject& object, const btTransform& place);
    void MoveAlong(int part, int parts);
    void Gather();
    void WriteBack();
    void EndIfEmpty();

    std::unique_ptr<Solver>                      solver;  // while there is something in the world
    std::vector<std::unique_ptr<PlacedBody>>     bodies;  // those above before those below
    std::vector<std::unique_ptr<PlacedCollider>> colliders;
    SolverContacts                               contacts;
    uint64_t                                     subStep    = 0;
    uint32_t                                     lastNumber = 0;
    bool                                         regroup    = false;  // a body came or went: colliders look for theirs
};

}  // namespace engine
