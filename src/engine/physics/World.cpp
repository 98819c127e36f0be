/*
 * Runs the physics world: it follows the scene's bodies and colliders, steps the solver and writes
 * the outcome back. In Step, Sync brings scene changes in, Drive hands over what scripts want,
 * then in each sub step MoveAlong moves what the scene moves, the solver runs and Gather collects
 * contacts. WriteBack and the delivery of contacts end the step. A collider on its own, or one
 * that is no solid, has its own solver object, while the solids of a body are joined in its rigid
 * body. Pose counts tell what the scene has moved, and movedAt compared with subStep tells what
 * has moved in the solver.
 */
#include "engine/physics/World.h"

#include "engine/loop/Loop.h"
#include "engine/loop/Time.h"
#include "engine/physics/TurnedShape.h"

#include <BulletCollision/CollisionShapes/btTriangleShape.h>
#include <BulletCollision/NarrowPhaseCollision/btGjkEpa2.h>
#include <BulletCollision/NarrowPhaseCollision/btRaycastCallback.h>

namespace engine {

static constexpr float RollingResistance = 0.001f;  // else what lies on its side rolls to and fro for ever
static constexpr float Jump              = 5;       // what moves farther in one step is put there at once

// The user pointer has to be set through a cast to SolverThing*, as in Rebuild and Follow; the
// address of the derived object might differ.
static const SolverThing& ThingOf(const btCollisionObject& object) {
    return *static_cast<const SolverThing*>(object.getUserPointer());
}
static const SolverThing& ThingOf(const btBroadphaseProxy& proxy) {
    return ThingOf(*static_cast<btCollisionObject*>(proxy.m_clientObject));
}

// For a body the index is that of the child in its compound shape, which has the order of solids.
// A lone shape reports other numbers, so what is out of range gives the first solid. Null only if
// the body has no solids.
static const PlacedCollider* PartOf(const SolverThing& thing, int index) {
    if (thing.collider) return thing.collider;
    const auto& solids = thing.body->solids;
    return solids.empty() ? nullptr
                          : solids[index > 0 && index < static_cast<int>(solids.size()) ? static_cast<size_t>(index) : 0];
}

// ---- who may meet whom ---------------------------------------------------------------------------------------------

struct MayMeet final : btOverlapFilterCallback {
    // Decides which pairs reach the near phase at all, in place of the solver's groups and masks.
    bool needBroadphaseCollision(btBroadphaseProxy* first, btBroadphaseProxy* second) const override {
        const SolverThing &a = ThingOf(*first), &b = ThingOf(*second);
        if (a.body == b.body) return false;  // parts of one body, or both without one
        // A body without solids still has a solver object, but nothing to touch with.
        if ((!a.collider && a.body->solids.empty()) || (!b.collider && b.body->solids.empty())) return false;
        // Two solids need at least one body that the solver may move.
        if (a.kind == ColliderKind::Solid && b.kind == ColliderKind::Solid)
            return (a.body && !a.body->owner.IsKinematic()) || (b.body && !b.body->owner.IsKinematic());
        // Exactly one of the two has to be a trigger: triggers do not meet each other, and a ghost
        // meets triggers but no solids.
        return (a.kind == ColliderKind::Trigger) != (b.kind == ColliderKind::Trigger);
    }
};

// The search works on the shapes without their margins, so these are added to the distance. It
// fails when the cores themselves overlap, which counts as touching. A sphere is a mere point with
// its radius as margin.
static bool Overlap(const btConvexShape& a, const btTransform& placeA, const btConvexShape& b, const btTransform& placeB) {
    btGjkEpaSolver2::sResults result;
    // The search cannot start from a zero direction, so things with the same origin start along x.
    const btVector3           guess = placeB.getOrigin() - placeA.getOrigin();
    if (!btGjkEpaSolver2::Distance(&a, placeA, &b, placeB, guess.fuzzyZero() ? btVector3(1, 0, 0) : guess, result)) return true;
    return result.distance <= a.getMargin() + b.getMargin();
}

static bool Overlap(const PlacedCollider& a, const btTransform& placeA, const PlacedCollider& b, const btTransform& placeB) {
    // Puts the convex one second. If neither is convex, the answer is no overlap.
    if (!b.shape.Convex()) return a.shape.Convex() && Overlap(b, placeB, a, placeA);
    if (a.shape.Convex()) return Overlap(*a.shape.Convex(), placeA, *b.shape.Convex(), placeB);
    if (!a.shape.shape->isConcave()) return false;
    struct Search final : btTriangleCallback {
        const btConvexShape* other;
        btTransform          place;
        bool                 found = false;
        void                 processTriangle(btVector3* corners, int, int) override {
            // The walk over the triangles cannot be stopped, so the rest are passed over once one
            // is hit.
            if (found) return;
            btTriangleShape triangle(corners[0], corners[1], corners[2]);
            triangle.setMargin(0);
            found = Overlap(triangle, btTransform::getIdentity(), *other, place);
        }
    } search;
    search.other = b.shape.Convex();
    // The other shape is brought into the mesh's space, so the triangles can be used as they are
    // and its box picks out the few near it.
    search.place = placeA.inverseTimes(placeB);
    btVector3 low, high;
    search.other->getAabb(search.place, low, high);
    static_cast<btConcaveShape*>(a.shape.shape.get())->processAllTriangles(&search, low, high);
    return search.found;
}

// The order of members matters: the world is built from the four before it and is destroyed ahead
// of them.
struct PhysicsWorld::Solver {
    btDefaultCollisionConfiguration     configuration{RoomForResting()};
    btCollisionDispatcher               dispatcher{&configuration};
    btDbvtBroadphase                    broadphase;
    btSequentialImpulseConstraintSolver impulses;
    btDiscreteDynamicsWorld             world{&dispatcher, &broadphase, &impulses, &configuration};
    MayMeet                             mayMeet;
    btEmptyShape                        nothing;

    Solver() {
        // The solver then refreshes the boxes of active objects alone. What is moved by hand while
        // asleep needs PlaceObject, which refreshes its box.
        world.setForceUpdateAllAabbs(false);
        world.getSolverInfo().m_splitImpulsePenetrationThreshold = 0;  // what overlaps is parted without giving it speed
        broadphase.getOverlappingPairCache()->setOverlapFilterCallback(&mayMeet);
        dispatcher.setNearCallback(Near);
        LetTurnedBodiesRest(dispatcher);
        // This and the next are globals of the library, not settings of this world. The callback
        // runs for objects that carry the custom material flag.
        gContactAddedCallback = Touched;
        gDeactivationTime     = 0.5f;
    }

    /// Triggers only need to know whether there is an overlap. What rests keeps its last answer.
    static void Near(btBroadphasePair& pair, btCollisionDispatcher& dispatcher, const btDispatcherInfo& info) {
        const SolverThing &a = ThingOf(*pair.m_pProxy0), &b = ThingOf(*pair.m_pProxy1);
        if (a.kind == ColliderKind::Solid && b.kind == ColliderKind::Solid)
            return btCollisionDispatcher::defaultNearCallback(pair, dispatcher, info);
        PhysicsWorld& world = Get();
        enum { Unknown, Apart, Together };
        // Resting pairs still come through here in each sub step, but are measured again only if
        // one of the two has moved in it.
        const bool moved = a.movedAt == world.subStep || b.movedAt == world.subStep;
        // One side is a trigger and so a single part. PartOf gives it again for each index, while
        // the other side runs through its solids.
        for (int i = 0, parts = std::max(PartCount(a), PartCount(b)); i < parts; ++i) {
            const PlacedCollider &one = *PartOf(a, i), &other = *PartOf(b, i);
            // A new pair starts with 0, which is Unknown. The pair has room for one answer, so
            // with several parts none can be kept and each is measured anew.
            if (moved || parts > 1 || pair.m_internalTmpValue == Unknown)
                pair.m_internalTmpValue = Overlap(one, PlaceOf(a, one), other, PlaceOf(b, other)) ? Together : Apart;
            if (pair.m_internalTmpValue == Together) world.contacts.Add(TouchOf(one, other, false));
        }
    }
    static int PartCount(const SolverThing& thing) { return thing.collider ? 1 : static_cast<int>(thing.body->solids.size()); }
    // The rigid body sits at the centre of mass, so a solid's place goes through inRigid.
    static btTransform PlaceOf(const SolverThing& thing, const PlacedCollider& part) {
        return thing.collider ? part.object->getWorldTransform() : thing.body->rigid->getWorldTransform() * part.inRigid;
    }

    static ContactPair TouchOf(const PlacedCollider& one, const PlacedCollider& other, bool solid) {
        // The lower number comes first, so a pair has the same key whichever way the solver
        // reports it: 7 with 3 gives 3 in the upper half and 7 in the lower.
        const bool            swap = one.number > other.number;
        const PlacedCollider &a = swap ? other : one, &b = swap ? one : other;
        ContactPair           touch;
        touch.a        = &a.owner;
        touch.b        = &b.owner;
        touch.key      = static_cast<uint64_t>(a.number) << 32 | b.number;
        touch.solid    = solid;
        // A collider on a body speaks for the body's object, a lone one for its own.
        touch.sides[0] = a.body ? a.body->owner.Owner() : a.owner.Owner();
        touch.sides[1] = b.body ? b.body->owner.Owner() : b.owner.Owner();
        return touch;
    }

    /// Each pair of colliders rubs and bounces by its own materials.
    static bool Touched(btManifoldPoint& point, const btCollisionObjectWrapper* first, int, int partOfFirst,
                        const btCollisionObjectWrapper* second, int, int partOfSecond) {
        const PlacedCollider* a = PartOf(ThingOf(*first->getCollisionObject()), partOfFirst);
        const PlacedCollider* b = PartOf(ThingOf(*second->getCollisionObject()), partOfSecond);
        // Without a part there are no materials, and the solver's own values stay.
        if (!a || !b) return true;
        const PhysicsMaterial &x = a->owner.material, &y = b->owner.material;
        point.m_combinedFriction        = Combine(x.dynamicFriction, x.frictionCombine, y.dynamicFriction, y.frictionCombine);
        point.m_combinedRollingFriction = RollingResistance;
        point.m_combinedRestitution     = Combine(x.bounciness, x.bounceCombine, y.bounciness, y.bounceCombine);
        return true;
    }
};

// ---- coming and going ----------------------------------------------------------------------------------------------

PhysicsWorld& PhysicsWorld::Get() {
    // Built at the first call and never deleted, so it can still be used while other statics are
    // destroyed. The stage's call to Get has to come after this is done, or it would enter its own
    // initialisation.
    static auto* world = [] {
        AtStage(Stage::Physics, [] { Get().Step(); });
        return new PhysicsWorld;
    }();
    return *world;
}

void PhysicsWorld::Add(Collider& collider) {
    if (!solver) solver = std::make_unique<Solver>();
    // Numbers rise from 1 in the order of adding. They order the two sides of a contact and make
    // its key.
    colliders.push_back(std::make_unique<PlacedCollider>(collider, ++lastNumber));
    collider.placed = colliders.back().get();
}

void PhysicsWorld::Remove(Collider& collider) {
    // Emptied first, so removing twice does nothing.
    PlacedCollider* placed = std::exchange(collider.placed, nullptr);
    if (!placed) return;
    // Has to come before the erase: the body's list and the solver still point to the collider.
    Detach(*placed);
    std::erase_if(colliders, [&](const auto& one) { return one.get() == placed; });
    EndIfEmpty();
}

void PhysicsWorld::Detach(PlacedCollider& collider) {
    // Also used when a collider changes its body or kind; Follow then takes it up again like a new
    // one.
    contacts.Forget(collider.owner);
    if (collider.object) {
        Withdraw(*collider.object);
        collider.object.reset();
    }
    if (collider.body && std::erase(collider.body->solids, &collider) > 0) {
        PlacedBody& body = *collider.body;
        body.stale       = true;
        // The rigid body's shape is, or contains, the shape of this collider, which may be gone
        // soon. So it leaves the world at once and holds the empty shape until Rebuild.
        if (body.rigid && body.rigid->getBroadphaseHandle()) {  // back with a new shape when the next step begins
            Withdraw(*body.rigid);
            body.rigid->setCollisionShape(&solver->nothing);
        }
    }
    collider.body = nullptr;
    // Pose 0 marks the collider as new for Follow.
    collider.pose = 0;
}

void PhysicsWorld::Add(Body& body) {
    if (!solver) solver = std::make_unique<Solver>();
    bodies.push_back(std::make_unique<PlacedBody>(body));
    body.placed = bodies.back().get();
    // Colliders that are already there may belong to this body now, so Sync looks for the body of
    // each one again.
    regroup     = true;
}

void PhysicsWorld::Remove(Body& body) {
    PlacedBody* placed = std::exchange(body.placed, nullptr);
    if (!placed) return;
    // The colliders stay in the world. At the next Sync they join a body farther up or stand
    // alone.
    for (const auto& collider : colliders)
        if (collider->body == placed) Detach(*collider);
    if (placed->rigid && placed->rigid->getBroadphaseHandle()) Withdraw(*placed->rigid);
    std::erase_if(bodies, [&](const auto& one) { return one.get() == placed; });
    regroup = true;
    EndIfEmpty();
}

/// A new world for a new scene: the same throws then give the same falls.
void PhysicsWorld::EndIfEmpty() {
    if (!colliders.empty() || !bodies.empty()) return;
    solver.reset();
    lastNumber = 0;
}

void PhysicsWorld::Withdraw(btCollisionObject& object) {
    // Waking needs the object's box in the broadphase, which removal takes away.
    WakeAround(object);
    solver->world.removeCollisionObject(&object);
}

void PhysicsWorld::WakeAround(btCollisionObject& object) {
    // Nothing rests on triggers or ghosts, and an object outside the world has no box to search
    // around.
    if (ThingOf(object).kind != ColliderKind::Solid || !object.getBroadphaseHandle()) return;
    struct Wake final : btBroadphaseAabbCallback {
        bool process(const btBroadphaseProxy* proxy) override {
            // Without being forced this leaves static and kinematic objects as they are.
            static_cast<btCollisionObject*>(proxy->m_clientObject)->activate();
            return true;
        }
    } wake;
    // What rests on the object may lie a little off its box, so the search reaches 0.05 farther on
    // all sides.
    const btVector3 reach(0.05f, 0.05f, 0.05f);
    solver->broadphase.aabbTest(object.getBroadphaseHandle()->m_aabbMin - reach, object.getBroadphaseHandle()->m_aabbMax + reach,
                                wake);
}

// ---- following the scene -------------------------------------------------------------------------------------------

void PhysicsWorld::Sync() {
    if (!solver) return;
    // Bodies go first, as colliders take their place relative to the body's fresh position.
    // Rebuild goes last, because colliders too can make a body stale.
    for (const auto& body : bodies) Follow(*body);
    // Bodies above others come first, which WriteBack relies on. The stable sort keeps the order
    // of adding among equals, so runs stay alike.
    if (regroup) std::stable_sort(bodies.begin(), bodies.end(), [](const auto& a, const auto& b) { return a->depth < b->depth; });
    for (const auto& collider : colliders) Follow(*collider);
    for (const auto& body : bodies)
        if (body->stale) Rebuild(*body);
    regroup = false;
}

void PhysicsWorld::Follow(PlacedBody& body) {
    const Body& owner  = body.owner;
    Object&     object = *owner.Owner();
    // A change in one of these settings has the rigid body built anew. The first visit counts as a
    // change, as there are no traits yet.
    if (const PlacedBody::Traits traits{owner.kinematic, owner.sleeps, owner.mass, owner.drag, owner.spinDrag, owner.freeze,
                                        owner.detection, owner.centerOfMass, owner.inertia};
        !body.traits || *body.traits != traits) {
        body.traits = traits;
        body.stale  = true;
    }
    if (regroup) {
        body.depth = 0;
        // The depth is the number of placed bodies among the parents; a body that is not in the
        // world does not count.
        for (const Object* above = object.Parent(); above; above = above->Parent())
            if (const Body* other = above->Get<Body>(); other && other->placed) ++body.depth;
    }
    // The same count means that nothing has moved the object since it was last read or written
    // here.
    if (object.PoseCount() == body.pose) return;

    const Vec3 position = object.Position(), scale = object.WorldScale();
    const Quat rotation = object.Rotation();
    const Vec3 way      = position - body.position;
    const bool turned = !(rotation == body.rotation), moved = turned || !(way == Vec3());
    // Tells a move of the object itself from one that came through its parent.
    const bool ofItself = !(object.LocalPosition() == body.localPosition) || !(object.LocalRotation() == body.localRotation);
    // Scale is built into the shapes, so no transform can bring it in.
    if (!(scale == body.scale)) body.stale = true;
    body.pose          = object.PoseCount();
    body.position      = position;
    body.rotation      = rotation;
    body.scale         = scale;
    body.localPosition = object.LocalPosition();
    body.localRotation = object.LocalRotation();
    if (!moved || !body.rigid || body.stale) return;  // a new shape is put in its place anyway

    // The solver's place is the centre of mass: the object's place moved by balance, with the same
    // rotation.
    const btTransform target =
        btTransform(ToBullet(rotation), ToBullet(position)) * btTransform(btQuaternion::getIdentity(), body.balance);
    const bool near = way.LengthSquared() < Jump * Jump;
    // A kinematic body does not jump to its new place but covers the way over the sub steps, so
    // that it pushes what it meets.
    if (owner.kinematic && near) {
        body.from   = body.rigid->getWorldTransform();
        body.to     = target;
        body.glides = true;
        body.rigid->activate(true);
    } else if (!ofItself && near && !turned) {
        // Its parent carried it along without turning it: the way is added to its own movement bit
        // by bit, and its velocity stays.
        body.carried = ToBullet(way);
        body.glides  = true;
        body.rigid->activate(true);
    } else {
        // Put there at once. Neighbours are woken at the old place, where they may lose their
        // hold, and again at the new one.
        WakeAround(*body.rigid);
        body.glides = false;
        PlaceObject(*body.rigid, target);
        WakeAround(*body.rigid);
        // The inertia in world space depends on the rotation.
        body.rigid->updateInertiaTensor();
    }
}

// Begins at the object itself and goes up. A body that is not placed is passed over, so the search
// may end at one farther up.
static PlacedBody* BodyAbove(const Object& object, PlacedBody* (*placed)(const Body&)) {
    for (const Object* above = &object; above; above = above->Parent())
        for (const Component* component : above->Components())
            if (const Body* body = dynamic_cast<const Body*>(component))
                if (PlacedBody* found = placed(*body)) return found;
    return nullptr;
}

void PhysicsWorld::Follow(PlacedCollider& collider) {
    const Collider& owner    = collider.owner;
    const Object&   object   = *owner.Owner();
    Collider::Form  form     = owner.GetForm();
    const bool      sameForm = collider.kind == owner.kind && collider.center == owner.center && collider.form == form;
    // With regroup set even an unmoved collider goes on, since the body above it may be another
    // now.
    if (object.PoseCount() == collider.pose && sameForm && !regroup) return;

    const bool  fresh = collider.pose == 0;
    PlacedBody* body  = BodyAbove(object, [](const Body& one) { return one.placed; });
    // Detach sets pose to 0, so isNew below is true for this case as well as for a fresh collider.
    if (!fresh && (body != collider.body || collider.kind != owner.kind)) Detach(collider);
    const bool  isNew = collider.pose == 0;
    const Vec3  scale = object.WorldScale();
    btTransform place(ToBullet(object.Rotation()), ToBullet(object.ToWorld(owner.center)));
    // From here on, place is relative to the body's object if there is a body, else to the world.
    if (body) place = btTransform(ToBullet(body->rotation), ToBullet(body->position)).inverseTimes(place);
    const bool newShape = isNew || !sameForm || !(scale == collider.scale);
    collider.pose       = object.PoseCount();
    collider.body       = body;
    collider.kind       = owner.kind;
    collider.center     = owner.center;
    collider.scale      = scale;
    collider.form       = std::move(form);

    if (body && collider.kind == ColliderKind::Solid) {
        // Rolling models turn their round collider all the time, and far from the origin places tremble.
        const bool shifted = place.getOrigin().distance2(collider.place.getOrigin()) > 1e-8f;
        // The limits are a distance of 0.0001 and a turn of 0.001 radians. A round form looks the
        // same however it is turned.
        const bool turned = !collider.form.isRound && place.getRotation().angleShortestPath(collider.place.getRotation()) > 1e-3f;
        // Place changes only in here, so a slow drift adds up against the last place taken and is
        // noticed once it passes the limit.
        if (newShape || shifted || turned) {
            collider.place = place;
            body->stale    = true;
        }
        // The collider is in the list once at most: Detach took it out before it could be new
        // again.
        if (isNew) body->solids.push_back(&collider);
        return;
    }

    const btTransform before = collider.place;
    collider.place           = place;
    if (newShape) {
        // Out of the world first, because the assignment to shape below frees the one that the
        // object still uses.
        if (collider.object)
            Withdraw(*collider.object);
        else
            collider.object = std::make_unique<btCollisionObject>();
        // As a hull if it moves with a body or is no solid; a lone solid keeps its triangles.
        collider.shape          = MakeShape(collider.form, scale, body || collider.kind != ColliderKind::Solid, {0, 0, 0});
        btCollisionObject& made = *collider.object;
        made.setCollisionShape(collider.shape.shape.get());
        made.setUserPointer(static_cast<SolverThing*>(&collider));
        // Triggers and ghosts are found by the solver but push nothing back.
        made.setCollisionFlags(btCollisionObject::CF_STATIC_OBJECT | btCollisionObject::CF_CUSTOM_MATERIAL_CALLBACK |
                               (collider.kind == ColliderKind::Solid ? 0 : btCollisionObject::CF_NO_CONTACT_RESPONSE));
        // The solver skips a pair when both sides are inactive. An active static object would keep
        // pairs with resting bodies busy.
        made.forceActivationState(ISLAND_SLEEPING);
        // An object that was there before keeps its old place, from which it glides to the new
        // one.
        if (isNew) made.setWorldTransform(body ? btTransform(ToBullet(body->rotation), ToBullet(body->position)) * place : place);
        // All groups and masks are open here; MayMeet does the sorting out.
        solver->world.addCollisionObject(&made, -1, -1);
        if (isNew) WakeAround(made);
    }
    // MoveAlong places what belongs to a body, and a new object is in its place already.
    if (body || isNew) return;  // the body takes it along
    collider.from   = collider.object->getWorldTransform();
    // Short ways are covered over the sub steps, as with bodies; from 5 on the object is put there
    // at once.
    collider.glides = (before.getOrigin() - place.getOrigin()).length2() < Jump * Jump;
    if (!collider.glides) PlaceObject(*collider.object, place);
}

// Makes the rigid body anew from the settings and solids: first the weight, then the shapes around
// the centre of mass, then the solver's settings. It needs the place and scale read by Follow, and
// leaves the body in the world with the velocity its owner has.
void PhysicsWorld::Rebuild(PlacedBody& body) {
    const Body& owner = body.owner;
    body.stale        = false;
    body.glides       = false;

    SolverBulk              all;
    std::vector<SolverBulk> parts;
    for (const PlacedCollider* solid : body.solids) {
        SolverBulk part        = BulkOf(solid->form, solid->scale);
        part.center            = FromBullet(solid->place * ToBullet(part.center));
        const btMatrix3x3 turn = solid->place.getBasis();
        const btVector3   own  = ToBullet(part.inertia);
        for (int axis = 0; axis < 3; ++axis)  // the body's own axes are taken for its main ones
            (&part.inertia.x)[axis] = (turn[axis] * turn[axis]).dot(own);
        all.mass += part.mass;
        all.center += part.center * part.mass;
        parts.push_back(part);
    }
    // A centre given by the owner wins. Else it is the mean of the parts by mass, or the object's
    // origin if nothing has weight.
    all.center = owner.centerOfMass ? Scale(*owner.centerOfMass, body.scale) : all.mass > 0 ? all.center / all.mass : Vec3();
    // A part away from the common centre adds its mass times the squared distance from each axis.
    for (const SolverBulk& part : parts) {
        const Vec3 off = part.center - all.center, square = Scale(off, off);
        all.inertia += part.inertia + Vec3(square.y + square.z, square.x + square.z, square.x + square.y) * part.mass;
    }
    // For a mass of 1; the owner's mass comes in below. A cube of half size 0.5 has 1/6 about each
    // axis, so with mass 2 it gets 1/3. An inertia given by the owner is taken for mass 1 as well.
    const Vec3 inertia = owner.inertia ? *owner.inertia : all.mass > 0 ? all.inertia / all.mass : Vec3(0.1f, 0.1f, 0.1f);
    body.balance       = ToBullet(all.center);

    // The loop below frees the old shapes, which the solver must not hold by then.
    if (body.rigid && body.rigid->getBroadphaseHandle()) Withdraw(*body.rigid);
    for (PlacedCollider* solid : body.solids) {
        solid->inRigid = btTransform(btQuaternion::getIdentity(), -body.balance) * solid->place;
        // A lone solid that is not turned can have its offset worked into the corners, which saves
        // a compound shape around it.
        const bool upright =
            body.solids.size() == 1 && solid->place.getRotation().angleShortestPath(btQuaternion::getIdentity()) < 1e-3f;
        solid->shape = MakeShape(solid->form, solid->scale, true, upright ? solid->inRigid.getOrigin() : btVector3(0, 0, 0));
        // What the shape took into itself is removed from its place. Boxes and spheres take
        // nothing, so their offset stays.
        solid->inRigid.setOrigin(solid->inRigid.getOrigin() - solid->shape.shift);
    }
    btCollisionShape* shape = &solver->nothing;
    body.hull.reset();
    // A lone solid at the centre of mass serves as the body's shape directly. A round one may be
    // turned in any way.
    if (body.solids.size() == 1 && body.solids[0]->inRigid.getOrigin().length2() < 1e-8f &&
        (body.solids[0]->form.isRound ||
         body.solids[0]->inRigid.getRotation().angleShortestPath(btQuaternion::getIdentity()) < 1e-3f)) {
        // Sets the tiny remainder to zero, and for a round form the rotation too.
        body.solids[0]->inRigid.setIdentity();
        shape = body.solids[0]->shape.shape.get();
    } else if (!body.solids.empty()) {
        auto compound = std::make_unique<btCompoundShape>(true, static_cast<int>(body.solids.size()));
        // Children have to go in by the order of solids, because PartOf finds the collider by the
        // child's index.
        for (const PlacedCollider* solid : body.solids) compound->addChildShape(solid->inRigid, solid->shape.shape.get());
        body.hull = std::move(compound);
        shape     = body.hull.get();
    }

    // The solver cannot push what has mass 0, which is what a kinematic body needs. Others get at
    // least 0.0001.
    const float mass = owner.kinematic ? 0 : std::max(owner.mass, 1e-4f);
    if (!body.rigid) {
        body.rigid = std::make_unique<btRigidBody>(mass, nullptr, shape);
        body.rigid->setUserPointer(static_cast<SolverThing*>(&body));
        body.rigid->setSleepingThresholds(0.05f, 0.1f);
        body.rigid->setContactProcessingThreshold(0);  // who is slowed down before the contact bounces less
    }
    btRigidBody& rigid = *body.rigid;
    rigid.setCollisionShape(shape);
    rigid.setMassProps(mass, ToBullet(inertia * mass));
    // Has to follow setMassProps, which marks a body of mass 0 as static. This overwrites the
    // mark, so that the solver works out a velocity for kinematic bodies.
    rigid.setCollisionFlags(btCollisionObject::CF_CUSTOM_MATERIAL_CALLBACK |
                            (owner.kinematic ? btCollisionObject::CF_KINEMATIC_OBJECT : 0));
    // Drive sets gravity for each body, and the world's own would replace it whenever the body is
    // added.
    rigid.setFlags(BT_DISABLE_WORLD_GRAVITY | BT_ENABLE_GYROSCOPIC_FORCE_IMPLICIT_BODY);
    rigid.setDamping(owner.drag, owner.spinDrag);
    rigid.setLinearFactor({Has(owner.freeze, Freeze::X) ? 0.f : 1.f, Has(owner.freeze, Freeze::Y) ? 0.f : 1.f,
                           Has(owner.freeze, Freeze::Z) ? 0.f : 1.f});
    const int turns = static_cast<int>(owner.freeze);
    // The bits 16, 32 and 64 of freeze stop the turning about x, y and z.
    rigid.setAngularFactor({turns & 16 ? 0.f : 1.f, turns & 32 ? 0.f : 1.f, turns & 64 ? 0.f : 1.f});
    // Kinematic bodies and those that may not sleep stay active for good.
    rigid.forceActivationState(owner.sleeps && !owner.kinematic ? ACTIVE_TAG : DISABLE_DEACTIVATION);
    rigid.setDeactivationTime(0);
    // The owner's values go in again, so a moving body that is rebuilt keeps its speed.
    rigid.setLinearVelocity(ToBullet(owner.velocity));
    rigid.setAngularVelocity(ToBullet(owner.spin));
    const btTransform place =
        btTransform(ToBullet(body.rotation), ToBullet(body.position)) * btTransform(btQuaternion::getIdentity(), body.balance);
    rigid.setWorldTransform(place);
    // Both transforms have to agree, or a kinematic body would get a velocity from the gap between
    // them.
    rigid.setInterpolationWorldTransform(place);
    rigid.updateInertiaTensor();
    if (owner.detection != Detection::Discrete && !body.solids.empty()) {
        btVector3 low, high;
        shape->getAabb(btTransform::getIdentity(), low, high);
        const btVector3 size     = (high - low) / 2;
        const float     smallest = std::min({size.x(), size.y(), size.z()});
        // A sub step that moves the body farther than its smallest half size is swept with a
        // sphere, so it does not pass through thin things. A ball of radius 0.1 is swept from 0.1
        // on, with a sphere of 0.05.
        rigid.setCcdMotionThreshold(smallest);
        rigid.setCcdSweptSphereRadius(smallest / 2);
    } else {
        // A threshold of 0 switches the sweep off.
        rigid.setCcdMotionThreshold(0);
    }
    solver->world.addRigidBody(&rigid, -1, -1);
    // Step raises subStep before it simulates, so this counts as moved in the next sub step.
    body.movedAt = subStep + 1;
    WakeAround(rigid);
}

// Puts an object somewhere without giving it a velocity. Use it outside of the simulation: it
// marks the object for the coming sub step, and callers within one set movedAt again.
void PhysicsWorld::PlaceObject(btCollisionObject& object, const btTransform& place) {
    object.setWorldTransform(place);
    object.setInterpolationWorldTransform(place);
    solver->world.updateSingleAabb(&object);
    const_cast<SolverThing&>(ThingOf(object)).movedAt = subStep + 1;
}

// ---- a step --------------------------------------------------------------------------------------------------------

void PhysicsWorld::Step() {
    if (!solver) return;
    // With longer parts it depends on how the ball's way meets them whether the pins take on its blow. A crowd hides that,
    // and would cost too much.
    constexpr float  LongestPart = 0.0025f, LongestInCrowd = 0.005f;
    constexpr size_t Crowd = 50;
    Sync();
    const float step  = Time::PhysicsStep();
    // A step of 0.02 makes 8 parts, or 4 from 50 bodies on. The 0.01 keeps a rounding error from
    // turning 8 into 9.
    const int   parts = static_cast<int>(std::ceil(step / (bodies.size() < Crowd ? LongestPart : LongestInCrowd) - 0.01f));
    // Comes after Sync, which makes sure that each body has its rigid body.
    for (const auto& body : bodies) Drive(*body);
    for (int part = 1; part <= parts; ++part) {
        ++subStep;
        MoveAlong(part, parts);
        // With 0 as the second value the solver takes one step of just this length and does not
        // split it by its own clock.
        solver->world.stepSimulation(step / static_cast<float>(parts), 0);
        Gather();
    }
    WriteBack();
    // Last, so that objects already stand in their new places when the contacts are told.
    contacts.Deliver();
}

/// What scripts want of its velocity.
void PhysicsWorld::Drive(PlacedBody& body) {
    constexpr float PushTime = 0.02f;
    Body&           owner    = body.owner;
    btRigidBody&    rigid    = *body.rigid;
    if (owner.kinematic) return;
    // Set anew in each step, since gravity and weight can change without a rebuild.
    rigid.setGravity(owner.gravity ? ToBullet(gravity * owner.weight) : btVector3(0, 0, 0));
    // Unless a script has touched the body, the solver's own velocities stay as they are.
    if (!std::exchange(owner.driven, false)) return;
    // The twist is given about the body's own axes. Divided by the inertia there, it is then
    // turned into world space.
    const btVector3 twist =
        rigid.getWorldTransform().getBasis() * (ToBullet(std::exchange(owner.twisted, {})) * rigid.getInvInertiaDiagLocal());
    // A push acts for 0.02 seconds however long the step is: 10 on a mass of 2 adds a speed of
    // 0.1. Pushes and twists are emptied as they are read, so they count once. The factors leave
    // out frozen axes.
    rigid.setLinearVelocity(
        (ToBullet(owner.velocity) + ToBullet(std::exchange(owner.pushed, {})) * (PushTime / std::max(owner.mass, 1e-4f))) *
        rigid.getLinearFactor());
    rigid.setAngularVelocity((ToBullet(owner.spin) + twist * PushTime) * rigid.getAngularFactor());
    rigid.activate(true);
}

static btTransform Between(const btTransform& from, const btTransform& to, float share) {
    return btTransform(from.getRotation().slerp(to.getRotation(), share), from.getOrigin().lerp(to.getOrigin(), share));
}

void PhysicsWorld::MoveAlong(int part, int parts) {
    const float share = static_cast<float>(part) / static_cast<float>(parts);
    for (const auto& each : bodies) {
        PlacedBody&  body   = *each;
        btRigidBody& rigid  = *body.rigid;
        // Taken before the solver runs, as a blow changes the velocity and contacts report the one
        // from before it.
        body.velocityBefore = rigid.getLinearVelocity();
        if (body.glides && body.traits->kinematic) {
            // The whole way over the whole step. The solver's own value would still be that of the
            // sub step before.
            body.velocityBefore = (body.to.getOrigin() - body.from.getOrigin()) / Time::PhysicsStep();
            // The interpolation transform is left behind on purpose: the solver works out the
            // velocity from the gap. The last part takes the target itself, so no rounding is
            // left.
            rigid.setWorldTransform(part == parts ? body.to : Between(body.from, body.to, share));  // gives it a velocity
        } else if (body.glides) {
            btTransform place = rigid.getWorldTransform();
            place.setOrigin(place.getOrigin() + body.carried / static_cast<float>(parts));
            rigid.setWorldTransform(place);
            // Here both are set, since being carried along must not add to its speed.
            rigid.setInterpolationWorldTransform(place);
        }
        // Near reads this to decide which triggers to measure again.
        if (rigid.isActive() && (body.glides || !body.traits->kinematic)) body.movedAt = subStep;
        if (part == parts) body.glides = false;
    }
    for (const auto& each : colliders) {
        PlacedCollider& collider = *each;
        if (!collider.object) continue;
        if (collider.body) {
            // Colliders of a resting body stay where they are, except one that has not been placed
            // yet.
            if (collider.body->movedAt != subStep && collider.movedAt != 0) continue;
            PlaceObject(*collider.object, collider.body->ObjectPose() * collider.place);
            // PlaceObject has marked the sub step to come; this one is meant, because the solver
            // has yet to run in it.
            collider.movedAt = subStep;
        } else if (collider.glides) {
            // What rests on the collider has to wake before it moves away.
            WakeAround(*collider.object);
            PlaceObject(*collider.object, part == parts ? collider.place : Between(collider.from, collider.place, share));
            collider.movedAt = subStep;
            if (part == parts) collider.glides = false;
        }
    }
}

void PhysicsWorld::Gather() {
    // Reads the contact points that the solver left behind in this sub step. Triggers do not
    // appear here, as Near has added theirs already.
    const int count = solver->dispatcher.getNumManifolds();
    for (int i = 0; i < count; ++i) {
        const btPersistentManifold& manifold = *solver->dispatcher.getManifoldByIndexInternal(i);
        const SolverThing &         a = ThingOf(*manifold.getBody0()), &b = ThingOf(*manifold.getBody1());
        for (int k = 0; k < manifold.getNumContacts(); ++k) {
            const btManifoldPoint& point = manifold.getContactPoint(k);
            const PlacedCollider * one = PartOf(a, point.m_index0), *other = PartOf(b, point.m_index1);
            if (!one || !other) continue;
            ContactPair touch = Solver::TouchOf(*one, *other, true);
            // The solver also keeps points that are close but still apart. A touch is firm if
            // there is no gap or if the point passed on a push.
            touch.firm        = point.getDistance() <= 0 || point.getAppliedImpulse() > 0;
            touch.point       = FromBullet(point.getPositionWorldOnB());
            touch.velocity    = FromBullet((a.body ? a.body->velocityBefore : btVector3(0, 0, 0)) -
                                           (b.body ? b.body->velocityBefore : btVector3(0, 0, 0)));
            // TouchOf may have swapped the two; the velocity has to be that of its a relative to
            // its b.
            if (touch.a != &one->owner) touch.velocity = -touch.velocity;
            contacts.Add(touch);
        }
    }
    for (const auto& body : bodies) {
        // The limit holds after each sub step, not just at the end. The axis stays and the speed
        // is cut.
        const float fastest = body->owner.maxSpin, spin = body->rigid->getAngularVelocity().length();
        if (!body->traits->kinematic && spin > fastest)
            body->rigid->setAngularVelocity(body->rigid->getAngularVelocity() * (fastest / spin));
    }
    contacts.EndSubStep();
}

void PhysicsWorld::WriteBack() {
    for (const auto& each : bodies) {
        PlacedBody& body   = *each;
        Body&       owner  = body.owner;
        Object&     object = *owner.Owner();
        // Here the scene leads, and the solver has nothing to tell it.
        if (body.traits->kinematic) continue;
        owner.velocity = FromBullet(body.rigid->getLinearVelocity());
        owner.spin     = FromBullet(body.rigid->getAngularVelocity());
        // A resting body is left alone unless its object has moved meanwhile, for instance because
        // a body above it was written earlier in this loop. Then it is put back to where the
        // solver has it.
        if (!body.rigid->isActive() && object.PoseCount() == body.pose) continue;
        const btTransform place = body.ObjectPose();
        object.SetPosition(FromBullet(place.getOrigin()));
        object.SetRotation(FromBullet(place.getRotation()));
        // Read back rather than copied from the solver, so that the next Follow compares equal
        // values and does not take this move for one made by the scene.
        body.position      = object.Position();
        body.rotation      = object.Rotation();
        body.localPosition = object.LocalPosition();
        body.localRotation = object.LocalRotation();
        body.pose          = object.PoseCount();
        // Lets the loop below find the colliders of the bodies just written.
        body.movedAt       = subStep;
    }
    for (const auto& collider : colliders) {
        if (!collider->body || collider->body->movedAt != subStep) continue;
        (void)collider->owner.Owner()->Position();  // counts go on only from places that were read
        // The collider moved with its body, so its new count is taken over. Otherwise Follow would
        // work it out again in the next step.
        collider->pose = collider->owner.Owner()->PoseCount();
    }
}

// ---- rays ----------------------------------------------------------------------------------------------------------

void PhysicsWorld::Ray(Vec3 origin, Vec3 direction, float length, uint32_t layers, bool all, std::vector<Physics::Hit>& hits) {
    constexpr float Farthest = 1000;
    direction                = direction.Normalized();
    // Without a solver there is nothing to hit, and a zero direction leads nowhere.
    if (!solver || direction == Vec3()) return;
    // Rays also see what the scene has changed since the last step.
    Sync();
    struct Collect final : btCollisionWorld::RayResultCallback {
        std::vector<Physics::Hit>* hits;
        uint32_t                   layers;
        bool                       all;
        Vec3                       origin, way;

        bool     needsCollision(btBroadphaseProxy* proxy) const override { return ThingOf(*proxy).kind != ColliderKind::Ghost; }
        btScalar addSingleResult(btCollisionWorld::LocalRayResult& result, bool) override {
            // For a compound shape this number is the child's index. For a mesh it is a triangle,
            // but a mesh of triangles stands alone and PartOf ignores the index.
            const PlacedCollider* part = PartOf(ThingOf(*result.m_collisionObject),
                                                result.m_localShapeInfo ? result.m_localShapeInfo->m_triangleIndex : 0);
            // Returning the fraction unchanged lets the ray go on as if nothing had been hit.
            // Layer 5 is seen if the bit 32 is set.
            if (!part || !(layers >> part->owner.Owner()->Layer() & 1)) return m_closestHitFraction;
            const Vec3 on    = way * result.m_hitFraction;
            auto       known = hits->begin();
            // With all, a collider has one entry, even if the ray meets several of its triangles.
            // Without it the first entry is used again and again.
            if (all)
                known = std::find_if(hits->begin(), hits->end(),
                                     [&](const Physics::Hit& hit) { return hit.collider == &part->owner; });
            // Infinitely far, so that the next line fills it in.
            if (known == hits->end())
                known = hits->insert(known, Physics::Hit{&part->owner, {}, std::numeric_limits<float>::infinity()});
            if (on.Length() < known->distance) *known = {&part->owner, origin + on, on.Length()};
            // Cuts the ray off at this hit, so that only nearer ones follow. With all it keeps its
            // full length.
            if (!all) m_closestHitFraction = result.m_hitFraction;
            return m_closestHitFraction;
        }
    } collect;
    collect.hits   = &hits;
    collect.layers = layers;
    collect.all    = all;
    collect.origin = origin;
    // An unlimited ray has to be cut before multiplying: infinity times a direction's 0 is not a
    // number.
    collect.way    = direction * std::min(length, Farthest);
    // The usual way is out by centimetres on something as long as a lane, at each place by others: what follows the ground hops.
    collect.m_flags |= btTriangleRaycastCallback::kF_UseGjkConvexCastRaytest;
    solver->world.rayTest(ToBullet(origin), ToBullet(origin + collect.way), collect);
}

}  // namespace engine
