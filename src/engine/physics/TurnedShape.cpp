/*
 * Gives the solver a convex shape made from an outline turned about the y axis, and a quicker way
 * to rest it on a box. The constructor scales the outline, drops its dents and shrinks it by Skin,
 * which returns as the margin. The solver then asks for the farthest point in a direction,
 * answered by a walk along the outline. For pairs with a box, Resting first tries to set all
 * contact points on one face at once, and hands over to the general convex algorithm where that
 * does not fit. LetTurnedBodiesRest registers it, and the dispatcher needs the pool sizes from
 * RoomForResting.
 */
#include "engine/physics/TurnedShape.h"

#include <BulletCollision/CollisionDispatch/btConvexConvexAlgorithm.h>
#include <BulletCollision/NarrowPhaseCollision/btGjkEpaPenetrationDepthSolver.h>

namespace engine {

static float Turn(Vec2 a, Vec2 b, Vec2 c) { return (b.x - a.x) * (c.y - b.y) - (b.y - a.y) * (c.x - b.x); }

TurnedShape::TurnedShape(std::span<const Vec2> profile, Vec3 scale, btVector3 shift) : shift(shift) {
    const float x = std::fabs(scale.x), z = std::fabs(scale.z), radius = std::max(x, z);
    m_shapeType = CUSTOM_CONVEX_SHAPE_TYPE;
    // The profile has to run from bottom to top. Of (1, 0), (0.5, 1), (1, 2) the middle point is a
    // dent: Turn gives -1 and it is dropped.
    for (const Vec2 unscaled : profile) {  // only corners of the hull count
        const Vec2 point{unscaled.x * radius, unscaled.y * std::fabs(scale.y)};
        while (outline.size() > 1 && Turn(outline[outline.size() - 2], outline.back(), point) <= 0) outline.pop_back();
        outline.push_back(point);
    }
    // The longer of the two becomes 1, as the outline already holds the greater radius.
    if (radius > 0) wide = x / radius, deep = z / radius;
    even = wide == deep && shift.x() * shift.x() + shift.z() * shift.z() < 1e-8f;
    Shrink(Skin);
    setMargin(Skin);
}

/// Moves every edge of the outline inwards.
void TurnedShape::Shrink(float by) {
    // Neighbours are read from the copy, since the outline changes during the loop.
    const std::vector<Vec2> old = outline;
    const auto              out = [](Vec2 a, Vec2 b) {
        const Vec2 edge = b - a;
        return Vec2{edge.y, -edge.x} / std::max(edge.Length(), 1e-9f);
    };
    for (size_t i = 0; i < old.size(); ++i) {
        // The two ends count as flat lids that face straight down and straight up.
        const Vec2  below = i == 0 ? Vec2{0, -1} : out(old[i - 1], old[i]);
        const Vec2  above = i + 1 == old.size() ? Vec2{0, 1} : out(old[i], old[i + 1]);
        // Where two edges meet at a right angle, share is 1 and the corner moves by the full
        // amount along both. The floor of 0.3 keeps a sharp tip from running far inwards.
        const float share = 1 + below.x * above.x + below.y * above.y;
        const Vec2  moved = old[i] - (below + above) * (by / std::max(share, 0.3f));
        outline[i]        = {std::max(moved.x, 0.f), moved.y};
    }
}

btVector3 TurnedShape::localGetSupportingVertexWithoutMargin(const btVector3& direction) const {
    // With the stretch moved onto the direction the body is round, so the farthest ring can be
    // sought on the outline alone. The point found is stretched at the end.
    const float x = direction.x() * wide, y = direction.y(), z = direction.z() * deep;
    const float across = std::sqrt(x * x + z * z);
    const Vec2* best   = outline.data();
    float       most   = -std::numeric_limits<float>::max();
    for (const Vec2& point : outline)
        if (const float reach = point.x * across + point.y * y; reach > most) most = reach, best = &point;
    // Straight up or down no side lies farther than another, so the point on the axis will do.
    const float out = across > 1e-9f ? best->x / across : 0;
    return shift + btVector3(x * out * wide, best->y, z * out * deep);
}
void TurnedShape::batchedUnitVectorGetSupportingVertexWithoutMargin(const btVector3* directions, btVector3* results,
                                                                    int count) const {
    for (int i = 0; i < count; ++i) results[i] = localGetSupportingVertexWithoutMargin(directions[i]);
}

float TurnedShape::Reach(const btVector3& direction) const {
    const float x = direction.x() * wide, z = direction.z() * deep, across = std::sqrt(x * x + z * z);
    float       most = -std::numeric_limits<float>::max();
    for (const Vec2& point : outline) most = std::max(most, point.x * across + point.y * direction.y());
    return most + shift.dot(direction);
}
void TurnedShape::getAabb(const btTransform& place, btVector3& low, btVector3& high) const {
    for (int axis = 0; axis < 3; ++axis) {
        // A row of the basis is a world axis seen in the body's own space.
        const btVector3 along = place.getBasis()[axis];
        high[axis]            = place.getOrigin()[axis] + Reach(along) + getMargin();
        low[axis]             = place.getOrigin()[axis] - Reach(-along) - getMargin();
    }
}

namespace {

// Owns one manifold and lends it to the general algorithm, so contacts stay in the same place
// whichever of the two finds them.
class Resting final : public btActivatingCollisionAlgorithm {
public:
    Resting(const btCollisionAlgorithmConstructionInfo& info, const btCollisionObjectWrapper* a,
            const btCollisionObjectWrapper* b, btConvexPenetrationDepthSolver* depths, bool swapped)
        : btActivatingCollisionAlgorithm(info, a, b),
          manifold(info.m_dispatcher1->getNewManifold(a->getCollisionObject(), b->getCollisionObject())),
          general(manifold, info, a, b, depths, 0, 0),
          swapped(swapped) {}
    ~Resting() override { m_dispatcher->releaseManifold(manifold); }

    void processCollision(const btCollisionObjectWrapper* a, const btCollisionObjectWrapper* b, const btDispatcherInfo& info,
                          btManifoldResult* result) override {
        result->setPersistentManifold(manifold);
        if (!RestsOnFace(swapped ? *b : *a, swapped ? *a : *b, *result)) general.processCollision(a, b, info, result);
        // The general algorithm refreshes only a manifold of its own making, so it is done here
        // for both ways.
        result->refreshContactPoints();
    }
    btScalar calculateTimeOfImpact(btCollisionObject*, btCollisionObject*, const btDispatcherInfo&, btManifoldResult*) override {
        return 1;
    }
    void getAllContactManifolds(btManifoldArray& all) override { all.push_back(manifold); }

private:
    // False leaves the pair to the general way. Nothing is written to the result before all points
    // have passed; true with no points means that the body is clear of the face.
    bool RestsOnFace(const btCollisionObjectWrapper& turnedObject, const btCollisionObjectWrapper& boxObject,
                     btManifoldResult& result) const {
        const auto&        turned = *static_cast<const TurnedShape*>(turnedObject.getCollisionShape());
        const btVector3    half   = static_cast<const btBoxShape*>(boxObject.getCollisionShape())->getHalfExtentsWithMargin();
        const btTransform& box    = boxObject.getWorldTransform();
        const btTransform  place  = box.inverseTimes(turnedObject.getWorldTransform());  // in the box's space
        if (!turned.IsEven()) return false;

        // The face is the one the body's origin stands farthest outside of. With the origin inside
        // the box no face can be chosen.
        const btVector3 outside = place.getOrigin().absolute() - half;
        const int       axis    = outside.maxAxis();
        if (outside[axis] <= 0) return false;
        btVector3 normal(0, 0, 0);
        normal[axis]           = place.getOrigin()[axis] > 0 ? 1.f : -1.f;
        const btVector3 up     = normal * place.getBasis();  // in the body's own space
        const float     across = std::sqrt(up.x() * up.x() + up.z() * up.z());
        // The direction across the body's axis that points most towards the face. An upright body
        // has none, so x serves.
        const btVector3 lowest = across > 1e-4f ? btVector3(-up.x() / across, 0, -up.z() / across) : btVector3(1, 0, 0);
        const btVector3 beside(-lowest.z(), 0, lowest.x());
        // The outline lacks its skin, so the height is less by that much.
        const float     near = manifold->getContactBreakingThreshold(), level = place.getOrigin().dot(normal) - half[axis] - Skin;

        btVector3  points[16];
        float      heights[16];
        int        count = 0;
        const auto add   = [&](const btVector3& point) {
            const float height = level + point.dot(up);
            if (height >= near || count == 16) return true;
            points[count]    = place * point - normal * Skin;
            heights[count++] = height;
            // A point beyond the face's rim may touch an edge, which this method cannot judge.
            for (int other = 0; other < 3; ++other)
                if (other != axis && std::fabs(points[count - 1][other]) > half[other]) return false;  // over the edge
            return true;
        };
        for (const Vec2 ring : turned.Outline()) {
            const btVector3 middle(0, ring.y + turned.Shift(), 0);
            if (!add(middle + lowest * ring.x)) return false;
            // Below 0.3, a tilt of about 17 degrees, a ring may stand on the face and gets four
            // points; when tilted more it touches with its lowest one.
            if (across < 0.3f && ring.x > 0 &&
                (!add(middle + beside * ring.x) || !add(middle - beside * ring.x) || !add(middle - lowest * ring.x)))
                return false;
        }
        for (int i = 0; i < count; ++i) {
            const btVector3 out = box.getBasis() * normal, point = box * points[i];
            // The solver wants the point on the second object and a normal from the second to the
            // first. If swapped, the turned body is second: its own point is given and the normal
            // turns round.
            if (swapped)
                result.addContactPoint(-out, point, heights[i]);
            else
                result.addContactPoint(out, point - out * heights[i], heights[i]);
        }
        return true;
    }

    // Has to stand before the general algorithm, which is built with it.
    btPersistentManifold*   manifold;
    btConvexConvexAlgorithm general;
    bool                    swapped;
};

struct MakeResting final : btCollisionAlgorithmCreateFunc {
    explicit MakeResting(bool swapped) { m_swapped = swapped; }
    btCollisionAlgorithm* CreateCollisionAlgorithm(btCollisionAlgorithmConstructionInfo& info, const btCollisionObjectWrapper* a,
                                                   const btCollisionObjectWrapper* b) override {
        static btGjkEpaPenetrationDepthSolver depths;
        return new (info.m_dispatcher1->allocateCollisionAlgorithm(sizeof(Resting))) Resting(info, a, b, &depths, m_swapped);
    }
};

}  // namespace

void LetTurnedBodiesRest(btCollisionDispatcher& dispatcher) {
    // The dispatcher keeps these pointers, so both are static. There is one for each order of the
    // pair.
    static MakeResting onBox(false), underTurned(true);
    dispatcher.registerCollisionCreateFunc(CUSTOM_CONVEX_SHAPE_TYPE, BOX_SHAPE_PROXYTYPE, &onBox);
    dispatcher.registerCollisionCreateFunc(BOX_SHAPE_PROXYTYPE, CUSTOM_CONVEX_SHAPE_TYPE, &underTurned);
}

btDefaultCollisionConstructionInfo RoomForResting() {
    btDefaultCollisionConstructionInfo info;
    info.m_defaultMaxPersistentManifoldPoolSize   = 512;  // more come from the heap
    info.m_defaultMaxCollisionAlgorithmPoolSize   = 1024;
    // Resting holds a whole btConvexConvexAlgorithm and more, so the pool's elements have to be
    // made large enough for it.
    info.m_customCollisionAlgorithmMaxElementSize = sizeof(Resting);
    return info;
}

}  // namespace engine
