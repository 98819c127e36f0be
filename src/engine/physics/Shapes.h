// From colliders to the solver's shapes, and what those weigh.
#pragma once

#include "engine/physics/Collider.h"

#include <btBulletCollisionCommon.h>

namespace engine {

inline btVector3    ToBullet(Vec3 v) { return {v.x, v.y, v.z}; }
inline btQuaternion ToBullet(Quat q) { return {q.x, q.y, q.z, q.w}; }
inline Vec3         FromBullet(const btVector3& v) { return {v.x(), v.y(), v.z()}; }
inline Quat         FromBullet(const btQuaternion& q) { return {q.x(), q.y(), q.z(), q.w()}; }

/// A shape with all that it points to.
struct SolverShape {
    std::unique_ptr<btTriangleIndexVertexArray> triangles;
    std::vector<btVector3>                      points;
    std::vector<int>                            corners;
    std::unique_ptr<btCollisionShape>           shape;
    btVector3                                   shift{0, 0, 0};  // the part of its place that is in the shape itself

    const btConvexShape* Convex() const {
        return shape && shape->isConvex() ? static_cast<btConvexShape*>(shape.get()) : nullptr;
    }
};

/// `hull`: the mesh moves or triggers. `shift` moves the corners of a mesh; other shapes leave it at zero.
SolverShape MakeShape(const Collider::Form& form, Vec3 scale, bool hull, btVector3 shift);

/// Of a body of even weight with density 1.
struct SolverBulk {
    float mass = 0;
    Vec3  center, inertia;
};
SolverBulk BulkOf(const Collider::Form& form, Vec3 scale);

/// The box around it before place and scale, as centre and half size.
Bounds BoundsOf(const Collider::Form& form);

}  // namespace engine
