// Shapes made of triangles.
#pragma once

#include "engine/math/Maths.h"

#include <cstdint>
#include <memory>
#include <span>
#include <string_view>
#include <vector>

namespace engine {

struct Vertex {
    Vec3     position, normal;
    Vec2     uv;           ///< of the picture, y down
    uint32_t color = ~0u;  ///< red in the lowest byte, premultiplied
};

/// Fields of type std::shared_ptr<Mesh> take `box`, `sphere`, `cylinder` and `plane`, each one unit large, with pictures that
/// read right on the screen, where +x is left; or the path of an outline, which is turned about the y axis or drawn out along z:
///
///     turn 24             around, in so many steps         sweep 6 -44 10       from z to z, in so many steps
///     0.10 0                                               1.13 0  0
///     0.13 0.02           radius and height                1.36 -0.22  0.5      x, y, and how far across the picture
///
/// An empty line leaves a sharp edge. `block 0.7 0.6 0.2 0.04` is a box of that width, height and depth with edges rounded by
/// the last number; its foot is at 0, and each side has the whole picture.
class Mesh {
public:
    Mesh(std::vector<Vertex> vertices, std::vector<uint16_t> triangles);
    ~Mesh();
    Mesh(const Mesh&)            = delete;
    Mesh& operator=(const Mesh&) = delete;

    static std::shared_ptr<Mesh> Box();
    static std::shared_ptr<Mesh> Sphere();
    static std::shared_ptr<Mesh> Cylinder();
    static std::shared_ptr<Mesh> Plane();  ///< faces up
    /// None if the text is no outline.
    static std::shared_ptr<Mesh> FromOutline(std::string_view text);

    const Bounds& Extent() const { return bounds; }
    /// With half of the triangles, for what is farther away; itself if there is none.
    const Mesh&                Coarse() const { return coarse ? *coarse : *this; }
    const std::vector<Vertex>& Vertices() const { return vertices; }
    std::span<const uint16_t>  Triangles() const { return triangles; }

    /// Sends it to the card at first use.
    void Draw() const;

private:
    std::vector<Vertex>   vertices;
    std::vector<uint16_t> triangles;
    Bounds                bounds;
    std::shared_ptr<Mesh> coarse;
    mutable unsigned      handles[3] = {};  // vertex array, vertices, triangles
};

/// Tells the card how vertices are laid out in the buffer that is bound.
void DescribeVertex();

}  // namespace engine
