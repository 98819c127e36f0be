/*
 * Turns a collider's form into a solver shape and works out its mass, centre and inertia.
 * MakeShape picks a sphere, box, triangle mesh, turned shape or convex hull, and keeps the arrays
 * that the shape points into beside it. BulkOf weighs the same form at density 1. BoundsOf
 * measures a mesh for both: the hull is shrunk by it, and what encloses no volume is weighed as
 * that box. Scale is worked into the results of the first two, so transforms need to hold only
 * place and rotation.
 */
#include "engine/physics/Shapes.h"

#include "engine/physics/TurnedShape.h"

namespace engine {

static Vec3  Absolute(Vec3 v) { return {std::fabs(v.x), std::fabs(v.y), std::fabs(v.z)}; }
static float Largest(Vec3 v) { return std::max({std::fabs(v.x), std::fabs(v.y), std::fabs(v.z)}); }

SolverShape MakeShape(const Collider::Form& form, Vec3 scale, bool hull, btVector3 shift) {
    SolverShape made;
    if (!form.mesh) {
        const Vec3 extents = Scale(form.extents, Absolute(scale));
        if (form.isRound)
            made.shape = std::make_unique<btSphereShape>(form.extents.x * Largest(scale));
        else
            made.shape = std::make_unique<btBoxShape>(
                btVector3(std::max(extents.x, 1e-3f), std::max(extents.y, 1e-3f), std::max(extents.z, 1e-3f)));
        // A box keeps its outer size when its margin changes, but the margin has to stay below the
        // half size: 1, 1 and 0.004 give a margin of 0.002 instead of 0.01.
        if (!form.isRound) made.shape->setMargin(std::min(Skin, std::min({extents.x, extents.y, extents.z}) / 2));
        return made;
    }
    const CollisionMesh& mesh = *form.mesh;
    if (mesh.points.size() < 3) {
        made.shape = std::make_unique<btEmptyShape>();
    } else if (!hull && !form.convex && !mesh.triangles.empty()) {
        // The triangle array and the shape point into these vectors. Moving the SolverShape keeps
        // their buffers; adding to them later might not.
        for (const Vec3 point : mesh.points) made.points.push_back(ToBullet(Scale(point, scale)));
        made.corners   = mesh.triangles;
        made.triangles = std::make_unique<btTriangleIndexVertexArray>(
            static_cast<int>(made.corners.size() / 3), made.corners.data(), static_cast<int>(3 * sizeof(int)),
            static_cast<int>(made.points.size()), &made.points[0][0], static_cast<int>(sizeof(btVector3)));
        made.shape = std::make_unique<btBvhTriangleMeshShape>(made.triangles.get(), true);
        made.shape->setMargin(0);
    } else if (mesh.profile.size() > 1) {
        made.shape = std::make_unique<TurnedShape>(mesh.profile, scale, shift);
        made.shift = shift;
    } else {
        const Bounds bounds = BoundsOf(form);
        // Corners come in by Skin and the margin puts it back: at half size 0.5 a corner at 0.5
        // goes to 0.49. Where the half size is 0.02 or less, nothing shrinks.
        const auto   shrunk = [](float extent, float size) { return extent > 2 * Skin ? size * (1 - Skin / extent) : size; };
        auto         shape  = std::make_unique<btConvexHullShape>();
        for (const Vec3 point : mesh.points) {
            const Vec3 extents = Scale(bounds.extents, Absolute(scale)), out = Scale(point - bounds.center, scale);
            const Vec3 smaller{shrunk(extents.x, out.x), shrunk(extents.y, out.y), shrunk(extents.z, out.z)};
            shape->addPoint(ToBullet(Scale(bounds.center, scale) + smaller) + shift, false);
        }
        shape->setMargin(Skin);
        shape->optimizeConvexHull();
        shape->recalcLocalAabb();
        made.shape = std::move(shape);
        made.shift = shift;
    }
    return made;
}

SolverBulk BulkOf(const Collider::Form& form, Vec3 scale) {
    scale                = Absolute(scale);
    const auto boxWeight = [](Vec3 center, Vec3 half) {
        const float mass   = 8 * half.x * half.y * half.z;
        // Half sizes of 1 give mass 8, squares of 8/3 and an inertia of 16/3 about each axis.
        const Vec3  square = Scale(half, half) * (mass / 3);
        return SolverBulk{mass, center, {square.y + square.z, square.x + square.z, square.x + square.y}};
    };
    if (form.isRound) {
        const float radius = form.extents.x * Largest(scale), mass = 4 * Pi / 3 * radius * radius * radius,
                    one = 0.4f * mass * radius * radius;
        return {mass, {}, {one, one, one}};
    }
    if (!form.mesh) return boxWeight({}, Scale(form.extents, scale));
    // The sum of the pyramids between the origin and each triangle.
    SolverBulk           sum;
    Vec3                 squares;
    const CollisionMesh& mesh = *form.mesh;
    for (size_t i = 0; i + 2 < mesh.triangles.size(); i += 3) {
        const auto  corner = [&](size_t k) { return Scale(mesh.points[static_cast<size_t>(mesh.triangles[i + k])], scale); };
        const Vec3  a = corner(0), b = corner(1), c = corner(2), all = a + b + c;
        // The volume has a sign, so in a closed mesh the parts of pyramids that lie outside cancel
        // out and the origin may be anywhere.
        const float volume = Dot(a, Cross(b, c)) / 6;
        sum.mass += volume;
        sum.center += all * (volume / 4);
        squares += (Scale(a, a) + Scale(b, b) + Scale(c, c) + Scale(all, all)) * (volume / 20);
    }
    // Triangles wound the other way give the same sums with a minus.
    if (sum.mass < 0) sum.mass = -sum.mass, sum.center = -sum.center, squares = -squares;
    const Bounds bounds = BoundsOf(form);
    // Flat meshes and those without triangles enclose nothing and are weighed as their box.
    if (sum.mass < 1e-9f) return boxWeight(Scale(bounds.center, scale), Scale(bounds.extents, scale));
    sum.center  = sum.center / sum.mass;
    // Up to here the squares are taken about the origin; this moves them to the centre of mass.
    squares     = squares - Scale(sum.center, sum.center) * sum.mass;
    sum.inertia = {squares.y + squares.z, squares.x + squares.z, squares.x + squares.y};
    return sum;
}

Bounds BoundsOf(const Collider::Form& form) {
    if (!form.mesh) return {{}, form.extents};
    if (form.mesh->points.empty()) return {};
    Vec3 low = form.mesh->points.front(), high = low;
    for (const Vec3 p : form.mesh->points) {
        low  = {std::min(low.x, p.x), std::min(low.y, p.y), std::min(low.z, p.z)};
        high = {std::max(high.x, p.x), std::max(high.y, p.y), std::max(high.z, p.z)};
    }
    return {(low + high) / 2, (high - low) / 2};
}

}  // namespace engine
