/*
 * Builds meshes from outlines or fixed shapes, and sends them to the card when they are first
 * drawn. An outline becomes a list of points, FindNormals gives them normals, Turn or Sweep
 * repeats them as ribs, and Weave joins neighbouring ribs with triangles. Block and Box lay out
 * their sides directly. Turned outlines and spheres carry a chain of two coarser meshes. Resources
 * reaches all of this through the loader at the end.
 */
#include "engine/draw/Mesh.h"

#include "engine/log/Log.h"
#include "engine/templates/Resources.h"

#include <GLES3/gl3.h>

namespace engine {

// The parameters hide the members of the same name and are empty once moved from, hence `this->`
// in the body.
Mesh::Mesh(std::vector<Vertex> vertices, std::vector<uint16_t> triangles)
    : vertices(std::move(vertices)),
      triangles(std::move(triangles)) {
    if (this->vertices.empty()) return;
    Vec3 low = this->vertices[0].position, high = low;
    for (const Vertex& vertex : this->vertices) {
        const Vec3 p = vertex.position;
        low          = {std::min(low.x, p.x), std::min(low.y, p.y), std::min(low.z, p.z)};
        high         = {std::max(high.x, p.x), std::max(high.y, p.y), std::max(high.z, p.z)};
    }
    // Centre and half of the size: from 0 to 4 gives 2 and 2. A mesh without vertices keeps the
    // default bounds.
    bounds = {(low + high) / 2, (high - low) / 2};
}

Mesh::~Mesh() {
    // A mesh that was never drawn has nothing on the card and needs no GL context here; one that
    // was drawn does.
    if (!handles[0]) return;
    glDeleteVertexArrays(1, &handles[0]);
    glDeleteBuffers(2, &handles[1]);
}

void Mesh::Draw() const {
    // The buffers are filled once, so later changes to the vertices would not show.
    if (!handles[0]) {
        glGenVertexArrays(1, &handles[0]);
        glGenBuffers(2, &handles[1]);
        // Bound before the rest, because the vertex array is what remembers the index buffer and
        // the layout of the vertices.
        glBindVertexArray(handles[0]);
        glBindBuffer(GL_ARRAY_BUFFER, handles[1]);
        glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(vertices.size() * sizeof(Vertex)), vertices.data(), GL_STATIC_DRAW);
        glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, handles[2]);
        glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(triangles.size() * 2), triangles.data(), GL_STATIC_DRAW);
        DescribeVertex();
    }
    glBindVertexArray(handles[0]);
    glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(triangles.size()), GL_UNSIGNED_SHORT, nullptr);
}

void DescribeVertex() {
    // With a buffer bound, GL takes this pointer as an offset into the buffer.
    const auto at = [](size_t offset) { return reinterpret_cast<const void*>(offset); };
    for (unsigned i = 0; i < 4; ++i) glEnableVertexAttribArray(i);
    glVertexAttribPointer(0, 3, GL_FLOAT, GL_FALSE, sizeof(Vertex), at(offsetof(Vertex, position)));
    glVertexAttribPointer(1, 3, GL_FLOAT, GL_FALSE, sizeof(Vertex), at(offsetof(Vertex, normal)));
    glVertexAttribPointer(2, 2, GL_FLOAT, GL_FALSE, sizeof(Vertex), at(offsetof(Vertex, uv)));
    // GL_TRUE turns the bytes 0 to 255 into 0 to 1.
    glVertexAttribPointer(3, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(Vertex), at(offsetof(Vertex, color)));
}

// ---- outlines ------------------------------------------------------------------------------------------------------

namespace {

struct Point {
    // The normal stays zero until FindNormals fills it in.
    Vec2  at, normal;
    float across = 0;      // the picture, 0 to 1
    bool  isLast = false;  // of a smooth stretch
};

/// Normals to the left of the way for what is swept, to the right for what is turned.
void FindNormals(std::vector<Point>& points, float side) {
    // The way runs from the point before to the point after, which smooths the normals along a
    // stretch; at its ends only the inner neighbour counts, which keeps the edge sharp. The very
    // last point must be marked isLast, or the loop reads beyond the list. From (0, 0) to (1, 0)
    // with side 1 the normal is (0, 1).
    for (size_t i = 0; i < points.size(); ++i) {
        const bool  isFirst = i == 0 || points[i - 1].isLast;
        const Vec2  way     = points[points[i].isLast ? i : i + 1].at - points[isFirst ? i : i - 1].at;
        // A point alone in its stretch has no way at all; this avoids dividing by zero and leaves
        // its normal zero.
        const float length  = std::max(way.Length(), 1e-6f);
        points[i].normal    = Vec2{-way.y, way.x} * (side / length);
    }
}

/// Rings or ribs of vertices, joined by triangles that face the way the normals do.
class Weave {
public:
    void Add(const Vertex& vertex) { vertices.push_back(vertex); }
    /// `along` points in each of `count` lines; the stretch behind a point that ends one stays open.
    std::shared_ptr<Mesh> Join(size_t count, size_t along, const std::vector<Point>& points) {
        // Indices have 16 bits, so more vertices than this give no mesh.
        if (vertices.size() > 65535) return nullptr;
        for (size_t line = 0; line + 1 < count; ++line)
            for (size_t i = 0; i + 1 < along; ++i) {
                if (points[i].isLast) continue;
                // Four corners between two neighbouring lines: with along = 3, line = 1 and i = 0
                // they are 3, 4, 6 and 7.
                const size_t a = line * along + i, b = a + 1, c = a + along, d = c + 1;
                Triangle(a, b, d);
                Triangle(a, d, c);
            }
        // The lists are moved out, so a Weave can be joined once.
        return std::make_shared<Mesh>(std::move(vertices), std::move(triangles));
    }

private:
    void Triangle(size_t a, size_t b, size_t c) {
        const Vec3 &p = vertices[a].position, face = Cross(vertices[b].position - p, vertices[c].position - p);
        // Where an outline touches the axis, a whole ring falls into one point; triangles without
        // area are left out there.
        if (face.LengthSquared() < 1e-14f) return;
        // The normals decide the winding, so the callers need not care in which direction they add
        // their lines.
        if (Dot(face, vertices[a].normal + vertices[b].normal + vertices[c].normal) < 0) std::swap(b, c);
        for (const size_t i : {a, b, c}) triangles.push_back(static_cast<uint16_t>(i));
    }
    std::vector<Vertex>   vertices;
    std::vector<uint16_t> triangles;
};

std::shared_ptr<Mesh> Turn(std::vector<Point> points, int steps) {
    // With -1 an outline that runs upwards gets normals pointing away from the axis: the way (0,
    // 1) gives (1, 0).
    FindNormals(points, -1);
    const float low = points.front().at.y, high = points.back().at.y;
    Weave       weave;
    // One rib more than steps: the first and the last share a place but have the opposite edges of
    // the picture, which therefore need not run backwards in the last step.
    for (int i = 0; i <= steps; ++i) {
        const float part  = static_cast<float>(i) / static_cast<float>(steps),
                    angle = (part * 2 - 1) * Pi;  // the middle of the picture looks along +z
        const float x = std::sin(angle), z = std::cos(angle);
        // The picture follows the height between the first and the last point, not the length of
        // the outline. A quarter turn from +z to +x has part 0.75 and so 0.25 across the picture.
        for (const Point& p : points)
            weave.Add({{p.at.x * x, p.at.y, p.at.x * z},
                       {p.normal.x * x, p.normal.y, p.normal.x * z},
                       {1 - part, 1 - InverseLerp(low, high, p.at.y)}});
    }
    return weave.Join(static_cast<size_t>(steps) + 1, points.size(), points);
}

std::shared_ptr<Mesh> Sweep(std::vector<Point> points, float from, float to, int steps) {
    FindNormals(points, 1);
    Weave weave;
    for (int i = 0; i <= steps; ++i) {
        const float part = static_cast<float>(i) / static_cast<float>(steps);
        // The normals have no z, as the outline stays the same all the way. The bottom of the
        // picture lies at `from`, the top at `to`.
        for (const Point& p : points)
            weave.Add({{p.at.x, p.at.y, from + (to - from) * part}, Vec3(p.normal), {p.across, 1 - part}});
    }
    return weave.Join(static_cast<size_t>(steps) + 1, points.size(), points);
}

/// Each side goes on over half of the rounded edges around it.
std::shared_ptr<Mesh> Block(Vec3 size, float edge) {
    std::vector<Vertex>   vertices;
    std::vector<uint16_t> triangles;
    // The box that remains when the rounding is taken off: for 0.7 0.6 0.2 with edge 0.04 its half
    // size is 0.31, 0.26 and 0.06.
    const Vec3            core = size / 2 - Vec3(edge, edge, edge);
    for (const Quat& turn : {Quat(), Quat::AngleAxis(90, {0, 1, 0}), Quat::AngleAxis(180, {0, 1, 0}),
                             Quat::AngleAxis(270, {0, 1, 0}), Quat::AngleAxis(90, {1, 0, 0}), Quat::AngleAxis(270, {1, 0, 0})}) {
        const auto first = static_cast<uint16_t>(vertices.size());
        // The size in the axes of this side, to scale its picture. Turning may make parts
        // negative, hence fabs below.
        const Vec3 seen  = turn.Inverse() * size;
        // Four by four vertices: the inner ones bound the flat part, the outer ones lie half way
        // round the edges, where the neighbouring side has vertices with the same place and
        // normal. So no gap or crease shows.
        for (int i = 0; i < 16; ++i) {
            const int   column = i % 4, row = i / 4;
            const float x = column < 2 ? -1.f : 1.f, y = row < 2 ? -1.f : 1.f;
            const bool  isSide = column % 3 == 0, isEnd = row % 3 == 0;  // half way round an edge
            const Vec3  out   = (turn * Vec3(isSide ? x : 0, isEnd ? y : 0, 1)).Normalized();
            // A corner of the core, moved out by the edge along the normal. Half of the height is
            // added last to put the foot at 0.
            const Vec3  place = Scale(core, turn * Vec3(x, y, 1)) + out * edge + Vec3(0, size.y / 2, 0);
            // The flat part starts as far into the picture as the edge is wide: 0.04 / 0.7 =
            // 0.057, or 0.943 from the other end.
            const float u = isSide ? 0 : edge / std::fabs(seen.x), v = isEnd ? 0 : edge / std::fabs(seen.y);
            vertices.push_back({place, out, {x < 0 ? 1 - u : u, y < 0 ? 1 - v : v}});
        }
        // The lower left corners of nine cells; 3 and 7 are missing because they end a row. Adding
        // 4 goes up one row.
        for (const int corner : {0, 1, 2, 4, 5, 6, 8, 9, 10})
            for (const int i : {0, 1, 5, 0, 5, 4}) triangles.push_back(static_cast<uint16_t>(first + corner + i));
    }
    return std::make_shared<Mesh>(std::move(vertices), std::move(triangles));
}

}  // namespace

std::shared_ptr<Mesh> Mesh::FromOutline(std::string_view text) {
    std::istringstream lines{std::string(text)};
    std::string        line, kind;
    float              from = 0, to = 0;
    int                steps = 1;
    std::vector<Point> points;
    if (!std::getline(lines, line)) return nullptr;
    std::istringstream first(line);
    first >> kind;
    if (kind == "block") {
        Vec3  size;
        float edge = 0;
        return first >> size.x >> size.y >> size.z >> edge ? Block(size, edge) : nullptr;
    }
    if (kind == "sweep") first >> from >> to;
    first >> steps;
    // A stream that failed once stays failed, so this one check covers every number read from the
    // first line.
    if ((kind != "turn" && kind != "sweep") || !first || steps < 1 || steps > 256) return nullptr;
    while (std::getline(lines, line)) {
        std::istringstream words(line);
        Point              point;
        // A line that does not start with two numbers ends the stretch, whether it is empty or
        // not. Before the first point it does nothing. The third number may be missing and is then
        // 0.
        if (words >> point.at.x >> point.at.y) {
            words >> point.across;
            points.push_back(point);
        } else if (!points.empty()) {
            points.back().isLast = true;
        }
    }
    if (points.size() < 2) return nullptr;
    // FindNormals and Join look one point ahead unless the point is marked, so the end of the
    // outline must be too.
    points.back().isLast = true;
    if (kind == "sweep") return Sweep(std::move(points), from, to, steps);
    std::vector<Point> fewer;
    // Every second point goes, but both ends of each stretch stay, so sharp edges keep their
    // place: of five points in one stretch 0, 2 and 4 remain. This has to happen before the points
    // are moved into Turn.
    for (size_t i = 0; i < points.size(); ++i)
        if (i % 2 == 0 || points[i].isLast || points[i - 1].isLast) fewer.push_back(points[i]);
    auto mesh            = Turn(std::move(points), steps);
    mesh->coarse         = Turn(fewer, steps);  // as round as before: its outline stays smooth
    // Fewer steps as well, but not for what has 8 or less: 24 become 12, while 8 stay 8.
    mesh->coarse->coarse = Turn(std::move(fewer), steps > 8 ? steps / 2 : steps);
    return mesh;
}

std::shared_ptr<Mesh> Mesh::Plane() { return FromOutline("sweep 0.5 -0.5 1\n-0.5 0 1\n0.5 0 0"); }

// The points on the rims are given twice with a break between them, so that the caps and the wall
// have normals of their own.
std::shared_ptr<Mesh> Mesh::Cylinder() { return FromOutline("turn 24\n0 -0.5\n0.5 -0.5\n\n0.5 -0.5\n0.5 0.5\n\n0.5 0.5\n0 0.5"); }

std::shared_ptr<Mesh> Mesh::Sphere() {
    const auto make = [](int steps) {
        std::vector<Point> points;
        for (int i = 0; i <= steps; ++i) {
            // From the lower pole to the upper one. With twice the steps around, both directions
            // advance by the same angle, 10 degrees for 18 steps.
            const float angle = static_cast<float>(i) / static_cast<float>(steps) * Pi;
            points.push_back({Vec2{std::sin(angle), -std::cos(angle)} * 0.5f, {}, 0, i == steps});
        }
        auto mesh = Turn(std::move(points), steps * 2);
        // Replaces what Turn estimated with exact values: at radius 0.5 twice the place is the
        // unit normal, and the picture follows the latitude instead of the height. At 45 degrees
        // up v is 0.25. The clamp keeps rounding errors out of asin.
        for (Vertex& vertex : mesh->vertices) {
            vertex.normal = vertex.position * 2;
            vertex.uv.y   = 0.5f - std::asin(std::clamp(vertex.normal.y, -1.f, 1.f)) / Pi;
        }
        return mesh;
    };
    // After the empty triangles at the poles are left out, the three meshes have 1224, 728 and 288
    // triangles.
    auto sphere            = make(18);
    sphere->coarse         = make(14);
    sphere->coarse->coarse = make(9);
    return sphere;
}

std::shared_ptr<Mesh> Mesh::Box() {
    std::vector<Vertex>   vertices;
    std::vector<uint16_t> triangles;
    for (const Quat& turn : {Quat(), Quat::AngleAxis(90, {0, 1, 0}), Quat::AngleAxis(180, {0, 1, 0}),
                             Quat::AngleAxis(270, {0, 1, 0}), Quat::AngleAxis(90, {1, 0, 0}), Quat::AngleAxis(270, {1, 0, 0})}) {
        const auto first = static_cast<uint16_t>(vertices.size());
        // Each side has four vertices of its own, 24 in all, since sides that meet at a corner
        // need different normals.
        for (const Vec2 corner : {Vec2{0, 0}, Vec2{1, 0}, Vec2{1, 1}, Vec2{0, 1}})
            vertices.push_back(
                {turn * Vec3(corner.x - 0.5f, corner.y - 0.5f, 0.5f), turn * Vec3(0, 0, 1), {1 - corner.x, 1 - corner.y}});
        for (const int i : {0, 1, 2, 0, 2, 3}) triangles.push_back(static_cast<uint16_t>(first + i));
    }
    return std::make_shared<Mesh>(std::move(vertices), std::move(triangles));
}

[[maybe_unused]] static const bool registered = [] {
    Resources::SetLoader<Mesh>([](const std::string& path) -> std::shared_ptr<void> {
        // The four built-in names come first, so a file with such a path is never looked for.
        if (path == "box") return Mesh::Box();
        if (path == "sphere") return Mesh::Sphere();
        if (path == "cylinder") return Mesh::Cylinder();
        if (path == "plane") return Mesh::Plane();
        const auto text = Resources::ReadText(path);
        auto       mesh = text ? Mesh::FromOutline(*text) : nullptr;
        if (text && !mesh) LogError(path, " is no outline of a mesh");
        return mesh;
    });
    return true;
}();

}  // namespace engine
