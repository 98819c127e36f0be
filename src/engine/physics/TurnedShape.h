// Pins, bottles and the like: round about the y axis.
#pragma once

#include "engine/physics/Shapes.h"

namespace engine {

/// The solver rounds the edges of hulls by so much; they are made smaller first.
constexpr float Skin = 0.01f;

/// The hull of a turned body, truly round and quick: a look along the outline instead of at hundreds of corners.
class TurnedShape final : public btConvexInternalShape {
public:
    TurnedShape(std::span<const Vec2> profile, Vec3 scale, btVector3 shift);

    std::span<const Vec2> Outline() const { return outline; }  ///< without the skin
    float                 Shift() const { return shift.y(); }
    bool                  IsEven() const { return even; }

    btVector3   localGetSupportingVertexWithoutMargin(const btVector3& direction) const override;
    void        batchedUnitVectorGetSupportingVertexWithoutMargin(const btVector3* directions, btVector3* results,
                                                                  int count) const override;
    void        getAabb(const btTransform& place, btVector3& low, btVector3& high) const override;
    void        calculateLocalInertia(btScalar, btVector3& inertia) const override { inertia.setZero(); }
    const char* getName() const override { return "Turned"; }

private:
    float Reach(const btVector3& direction) const;
    void  Shrink(float by);

    std::vector<Vec2> outline;
    btVector3         shift;
    float             wide = 1, deep = 1;  // stretched along x and z
    bool              even = true;         // in no direction more than in the other, and turned about its own middle
};

/// Finds how turned bodies rest on the face of a box: all points at once, where the general way finds one a time.
void                               LetTurnedBodiesRest(btCollisionDispatcher& dispatcher);
btDefaultCollisionConstructionInfo RoomForResting();

}  // namespace engine
