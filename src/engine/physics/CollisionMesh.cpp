/*
 * Builds the points and triangles that mesh colliders use, either by turning a profile around the
 * y axis or by copying a drawn mesh. The loader registered at the end chooses between the two by
 * the first word of the file. A MeshCollider without a mesh fetches the copy of its model's mesh
 * when it wakes.
 */
#include "engine/draw/Model.h"
#include "engine/physics/Collider.h"
#include "engine/templates/Resources.h"

#include <sstream>

namespace engine {

std::shared_ptr<CollisionMesh> CollisionMesh::Turned(std::span<const Vec2> profile, int sides) {
    auto mesh = std::make_shared<CollisionMesh>();
    mesh->profile.assign(profile.begin(), profile.end());
    // Points 0 and 1 are the middles of the two ends, so the rings start at 2. The remainder
    // closes each ring: with 24 sides, at(1, 24) is 26, the same corner as at(1, 0).
    const auto at = [&](size_t ring, int side) { return 2 + static_cast<int>(ring) * sides + side % sides; };
    if (profile.empty()) return mesh;
    mesh->points = {{0, profile.front().y, 0}, {0, profile.back().y, 0}};
    for (const Vec2 ring : profile)
        for (int side = 0; side < sides; ++side) {
            const float angle = 2 * Pi * static_cast<float>(side) / static_cast<float>(sides);
            mesh->points.push_back({ring.x * std::cos(angle), ring.y, ring.x * std::sin(angle)});
        }
    for (int side = 0; side < sides; ++side) {  // seen from outside, the corners run against the clock
        mesh->triangles.insert(mesh->triangles.end(), {0, at(0, side), at(0, side + 1)});
        for (size_t ring = 0; ring + 1 < profile.size(); ++ring)
            mesh->triangles.insert(mesh->triangles.end(), {at(ring, side), at(ring + 1, side), at(ring, side + 1),
                                                           at(ring, side + 1), at(ring + 1, side), at(ring + 1, side + 1)});
        // The other way round than the fan at the first ring, as this end faces the opposite way.
        mesh->triangles.insert(mesh->triangles.end(), {1, at(profile.size() - 1, side + 1), at(profile.size() - 1, side)});
    }
    return mesh;
}

std::shared_ptr<CollisionMesh> CollisionMesh::Of(const std::shared_ptr<Mesh>& drawn) {
    // Ordered by owner, so a key keeps its place after the drawn mesh has gone, and it does not
    // keep that mesh alive. Colliders with the same drawn mesh share one copy, which is taken
    // once.
    static std::map<std::weak_ptr<Mesh>, std::shared_ptr<CollisionMesh>, std::owner_less<>> known;
    if (!drawn) return nullptr;
    auto& mesh = known[drawn];
    if (mesh) return mesh;
    mesh = std::make_shared<CollisionMesh>();
    for (const Vertex& vertex : drawn->Vertices()) mesh->points.push_back(vertex.position);
    mesh->triangles.assign(drawn->Triangles().begin(), drawn->Triangles().end());
    return mesh;
}

void MeshCollider::Wake() {
    if (const Model* model = mesh ? nullptr : Owner()->Get<Model>()) mesh = CollisionMesh::Of(model->mesh);
}

/// The same paths as for drawn meshes. What is turned about the y axis stays round.
static std::shared_ptr<void> LoadFile(const std::string& path) {
    std::istringstream text(Resources::ReadText(path).value_or(""));
    std::string        word;
    float              steps = 0;
    // Text that cannot be read counts as empty and takes this way too.
    if (!(text >> word >> steps) || word != "turn") return CollisionMesh::Of(Resources::Load<Mesh>(path));
    std::vector<Vec2> profile;
    // A point equal to the one before is dropped, since two equal rings would have only triangles
    // without area between them.
    for (Vec2 point; text >> point.x >> point.y;)
        if (profile.empty() || !(profile.back() == point)) profile.push_back(point);
    return CollisionMesh::Turned(profile);
}
static const bool known = (Resources::SetLoader<CollisionMesh>(LoadFile), true);

}  // namespace engine
