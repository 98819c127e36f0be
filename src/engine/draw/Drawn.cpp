/*
 * Gathers what one camera sees and draws it in order. A Sight takes meshes and quads through Add,
 * which leaves out what is out of view and may add a shadow and a mirror image in the floor at
 * height 0; Draw then sorts the items, uploads the quads and sets the card's state for each item.
 * The lists are shared by all Sights and emptied by the constructor, so one Sight must be filled
 * and drawn before the next is made.
 */
#include "engine/draw/Drawn.h"

#include "engine/draw/Camera.h"
#include "engine/draw/Card.h"
#include "engine/draw/Material.h"
#include "engine/draw/Shader.h"
#include "engine/draw/Studio.h"

#include <GLES3/gl3.h>

namespace engine {

static std::vector<Drawn*> shown;

std::span<Drawn* const> Drawn::All() { return shown; }
void                    Drawn::OnEnabled() { shown.push_back(this); }
void                    Drawn::OnDisabled() { std::erase(shown, this); }

/// A mesh, or some of the quads.
struct Sight::Item {
    int             queue    = 0;
    float           distance = 0;
    // Bare pointers: mesh, material and picture must live until Draw is done.
    const Mesh*     mesh     = nullptr;
    const Material* material = nullptr;
    Mat4            pose;
    float           mirrored = 0;      ///< the floor shows it: upside down, and so bright
    bool            isDeep   = false;  ///< near at one end, far at the other
    Texture*        picture  = nullptr;
    // Place among the quads in the shared corners, counted in quads, not in vertices.
    size_t          quad     = 0;
};

/// How pictures are read: with smooth steps between their sizes, with sharp ones where these do not show, the same over and over
/// sideways, or in their full size only.
enum Sampler { Smooth, Quick, Repeating, Full, SamplerCount };

/// Kept from look to look, so that nothing is allocated in a frame.
struct Sight::Lists {
    std::vector<Item>   items;
    std::vector<int>    order;
    std::vector<Vertex> corners;
    unsigned            vertexArray = 0, vertexBuffer = 0, samplers[SamplerCount] = {};

    void Prepare();
};

Sight::Sight(const Camera& camera, bool isUpsideDown)
    : eye(camera.Owner()->Position()),
      forward(camera.Owner()->Forward()),
      right(camera.Owner()->Right()),
      up(camera.Owner()->Up()),
      view(Mat4::View(eye, camera.Owner()->Rotation())),
      toScreen(camera.ViewProjection()),
      isUpsideDown(isUpsideDown),
      lists([]() -> Lists& {
          static Lists kept;
          return kept;
      }()) {
    // Turns the sign of the row that yields the height on screen. This also turns triangles over,
    // which DrawMesh reads from the finished matrix.
    if (isUpsideDown)
        for (int column = 0; column < 4; ++column) toScreen.m[column * 4 + 1] *= -1;
    lists.items.clear();
    lists.corners.clear();
}

// Tests a sphere against the six planes of the view, taken from the matrix as w plus or minus x, y
// and z. The normals are not of length 1, so the radius is scaled by their length instead. A
// sphere that touches a plane counts as seen, and one near a corner may pass though it is just
// outside.
bool Sight::IsInSight(Vec3 center, float radius) const {
    const float* m = toScreen.m;
    for (int axis = 0; axis < 3; ++axis)
        for (const float side : {1.f, -1.f}) {
            const Vec3 normal{m[3] + side * m[axis], m[7] + side * m[4 + axis], m[11] + side * m[8 + axis]};
            if (Dot(normal, center) + m[15] + side * m[12 + axis] < -radius * normal.Length()) return false;
        }
    return true;
}

void Sight::Add(const Mesh& mesh, const Material& material, const Object& object, const Standing& standing) {
    const Bounds& extent = mesh.Extent();
    const Mat4    pose   = object.WorldMatrix();
    const Vec3    center = pose.Point(extent.center);
    // The reach widens only the test for sight; the choice of shape goes by the mesh's own size.
    const float   own = Scale(extent.extents, object.WorldScale()).Length(), radius = std::max(own, standing.reach);
    const float   far    = Dot(center - eye, forward);
    const float*  m      = toScreen.m;
    const float   depth  = m[3] * center.x + m[7] * center.y + m[11] * center.z + m[15];
    const float   size   = own * Vec3(m[1], m[5], m[9]).Length() / depth;  // in halves of the picture's height
    const Mesh&   coarse = mesh.Coarse();
    // With the center level with the eye or behind it, the size means nothing, so the full mesh is
    // taken. Otherwise, in a picture 960 high, an own radius above 96 pixels gets the full mesh,
    // above about 29 the coarse one, and below that the coarsest.
    const Mesh*   shape  = depth <= 0 || size > 0.2f ? &mesh : size > 0.06f ? &coarse : &coarse.Coarse();
    if (IsInSight(center, radius)) lists.items.push_back({material.queue, far, shape, &material, pose, 0, own > far / 3});
    // Behind the crest of a lane that bends away neither may show: the lane leaves no depth.
    const float near = material.bend == Vec3() ? 1 : Clamp01(2 - far / 10);
    // Shadow and image are tested for sight by themselves, as they may show while the thing does
    // not.
    if (standing.shadow * near > 0) AddShadow(extent, pose, standing.shadow * near, material.bend);
    // The lowest point, from the share each half extent has in the height. This is exact for an
    // upright box; the corners of a tilted one can reach lower.
    const float low      = center.y - Scale(extent.extents, {pose.m[1], pose.m[5], pose.m[9]}).Length();
    // Whole down to 0.03 below the floor, half at 0.08 and gone at 0.13.
    const float mirrored = standing.mirrored * near * Clamp01(1.3f + low / 0.1f);  // a gutter is deeper than its mirror would be
    if (mirrored <= 0 || !IsInSight({center.x, -center.y, center.z}, radius)) return;
    lists.items.push_back({MirrorQueue, far, &coarse.Coarse(), &material, pose, mirrored});
}

/// A soft disc, drawn out as far as the thing lies down.
void Sight::AddShadow(const Bounds& extent, const Mat4& pose, float strength, Vec3 bend) {
    const Vec3  center = pose.Point(extent.center), axis = pose.Direction({0, extent.extents.y, 0});
    const float radius = pose.Direction({extent.extents.x, 0, 0}).Length(), low = center.y - std::max(std::fabs(axis.y), radius);
    // Strongest when the thing touches the floor; at 0.3 above it half is left, at 0.6 nothing.
    const float dark = strength * Clamp01(1 - low / 0.6f) * Clamp01(1 + low / 0.3f);  // none of what has sunk below the floor
    if (dark <= 0 || !IsInSight({center.x, 0, center.z}, radius + axis.Length())) return;
    const float lying = std::hypot(axis.x, axis.z);
    // An upright thing has no direction on the floor, and dividing by its length would fail, so
    // any fixed one serves.
    const Vec3  along = lying > 0.001f ? Vec3(axis.x / lying, 0, axis.z / lying) : Vec3(1, 0, 0), across{-along.z, 0, along.x};
    // A thing of radius 0.1 whose axis lies 0.2 long on the floor gets half sides of 0.32 and
    // 0.16; upright, both are 0.16.
    const Vec3  a = along * (std::max(lying, radius) * 1.6f), b = across * (radius * 1.6f), floor{center.x, 0, center.z};
    const auto  tint   = static_cast<uint32_t>(dark * 255) << 24;
    const auto  corner = [&](Vec3 at, Vec2 uv) {
        // Quads are drawn with a bend of 0, so the bend goes into the corners here. It grows with
        // the square of the distance: 0.01 of it at 10 units, 0.04 at 20.
        const float far = Dot(at - eye, forward) * 0.01f;
        return Vertex{at + (right * bend.x + up * bend.y) * (far * far), {}, uv, tint};
    };
    // One queue after the mirror images, so that the shadow darkens them too.
    Add({corner(floor - a - b, {0, 0}), corner(floor + a - b, {1, 0}), corner(floor + a + b, {1, 1}),
         corner(floor - a + b, {0, 1})},
        Studio::SoftDisc(), MirrorQueue + 1);
}

void Sight::Add(const std::array<Vertex, 4>& corners, Texture& picture, int queue) {
    // The first corner alone stands for the distance of the whole quad.
    Item item{queue, Dot(corners[0].position - eye, forward)};
    item.picture = &picture;
    // Must be read before the corners are appended, while their count still points at this quad.
    item.quad    = lists.corners.size() / 4;
    lists.items.push_back(item);
    lists.corners.insert(lists.corners.end(), corners.begin(), corners.end());
}

void Sight::Lists::Prepare() {
    // Made at the first Draw and kept from then on.
    if (!vertexArray) {
        glGenVertexArrays(1, &vertexArray);
        glGenBuffers(1, &vertexBuffer);
        glBindVertexArray(vertexArray);
        glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer);
        DescribeVertex();
        glGenSamplers(SamplerCount, samplers);
        for (int i = 0; i < SamplerCount; ++i) {
            glSamplerParameteri(samplers[i], GL_TEXTURE_MIN_FILTER,
                                i == Smooth ? GL_LINEAR_MIPMAP_LINEAR
                                : i == Full ? GL_LINEAR
                                            : GL_LINEAR_MIPMAP_NEAREST);
            glSamplerParameteri(samplers[i], GL_TEXTURE_MAG_FILTER, GL_LINEAR);
            glSamplerParameteri(samplers[i], GL_TEXTURE_WRAP_S, i == Repeating ? GL_REPEAT : GL_CLAMP_TO_EDGE);
            glSamplerParameteri(samplers[i], GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
        }
    }
    if (corners.empty()) return;
    glBindVertexArray(vertexArray);
    glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer);
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(corners.size() * sizeof(Vertex)), corners.data(), GL_STREAM_DRAW);
    // The vertex array has to be bound by now, for it takes up the index buffer.
    BindQuadIndexes(corners.size() / 4);
}

float Sight::PixelAt(Vec3 place) const {
    const float* m = toScreen.m;
    // How much of the world one pixel covers at that place, in a picture 960 high: w divided by
    // the 480 pixels of half the height and by what one unit of height adds on screen.
    return (m[3] * place.x + m[7] * place.y + m[11] * place.z + m[15]) / (480 * Vec3(m[1], m[5], m[9]).Length());
}

bool Sight::IsEmpty() const { return lists.items.empty(); }

void Sight::Draw() {
    const auto& items = lists.items;
    auto&       order = lists.order;
    // Only numbers are sorted, as the items carry whole matrices.
    order.resize(items.size());
    for (size_t i = 0; i < order.size(); ++i) order[i] = static_cast<int>(i);
    const auto at = [&](int i) -> const Item& { return items[static_cast<size_t>(i)]; };
    std::sort(order.begin(), order.end(), [&](int a, int b) {
        const Item &one = at(a), &other = at(b);
        if (one.queue != other.queue) return one.queue < other.queue;
        // Solid things go from near to far, so that the depth test spares hidden pixels; the
        // others from far to near, so that they blend over what lies behind.
        if (one.distance != other.distance)
            return one.queue == SolidQueue ? one.distance < other.distance : one.distance > other.distance;
        // Equals keep the order in which they were added, which std::sort alone does not promise
        // and which lets neighbouring quads be drawn together.
        return a < b;
    });

    lists.Prepare();
    glEnable(GL_CULL_FACE);
    // Colors come already multiplied by their alpha, hence a factor of one.
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glBindSampler(1, lists.samplers[Quick]);
    for (size_t i = 0; i < order.size();) {
        const Item& item = at(order[i]);
        // The lane leaves no depth: what mirrors in it lies below, and is covered by all that stands beside it.
        const bool isClear  = !item.mesh || !item.material->UsedShader().isSolid;
        // Lit meshes blend even when solid, but still write depth.
        const bool isSmooth = isClear || item.material->UsedShader().program == Program::Lit;
        isSmooth ? glEnable(GL_BLEND) : glDisable(GL_BLEND);
        item.queue < MirrorQueue ? glDisable(GL_DEPTH_TEST) : glEnable(GL_DEPTH_TEST);
        glDepthMask(!isClear && item.mirrored == 0);  // an image must not hide what has sunk into the floor
        if (item.mesh) {
            // A solid material with an alpha of 0 writes depth only: it is not seen, yet hides
            // what is drawn behind it later.
            const bool isShown = isClear || item.material->color.a > 0;
            if (!isShown) glColorMask(GL_FALSE, GL_FALSE, GL_FALSE, GL_FALSE);
            DrawMesh(item);
            if (!isShown) glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
            ++i;
            continue;
        }
        size_t end = i + 1;  // quads that follow each other in the buffer too are drawn at once
        // Quads 5, 6 and 7 of one picture become one call with 18 indexes. Meshes have no picture
        // and so end the run.
        while (end < order.size() && at(order[end]).picture == item.picture && at(order[end]).quad == item.quad + (end - i))
            ++end;
        const ProgramPlaces& places = Use(Program::Unlit);
        glUniformMatrix4fv(places.toScreen, 1, GL_FALSE, toScreen.m);
        glUniform4f(places.color, 1, 1, 1, 1);
        glUniform2f(places.offset, 0, 0);
        glUniform2f(places.bend, 0, 0);
        glActiveTexture(GL_TEXTURE0);
        glBindSampler(0, lists.samplers[Smooth]);
        glBindTexture(GL_TEXTURE_2D, item.picture->Handle(true));
        glDisable(GL_CULL_FACE);
        glBindVertexArray(lists.vertexArray);
        // The offset is in bytes, six indexes of four bytes for each quad: quad 10 starts at 240.
        glDrawElements(GL_TRIANGLES, static_cast<GLsizei>((end - i) * 6), GL_UNSIGNED_INT,
                       reinterpret_cast<const void*>(item.quad * 24));
        glEnable(GL_CULL_FACE);
        i = end;
    }
    // A bound sampler overrides the settings of textures, so none may stay for those who draw
    // next.
    glBindSampler(0, 0);
    glBindSampler(1, 0);
    glBindVertexArray(0);
    // Clearing the depth obeys this mask too, so it must be open again for the next picture.
    // Blending and depth test stay as the last item left them.
    glDepthMask(GL_TRUE);
}

void Sight::DrawMesh(const Item& item) const {
    const Material& material = *item.material;
    const Shader&   shader   = material.UsedShader();
    const Program   program  = material.alphaTexture && shader.program == Program::Unlit ? Program::Masked : shader.program;
    Mat4            pose     = item.pose;
    // Mirrors the placed mesh at height 0 by turning the sign of its height.
    if (item.mirrored > 0)
        for (int column = 0; column < 4; ++column) pose.m[column * 4 + 1] *= -1;

    const ProgramPlaces& places = Use(program);
    const Mat4           whole  = toScreen * pose;
    const Color&         color  = material.color;
    glUniformMatrix4fv(places.toScreen, 1, GL_FALSE, whole.m);
    // Solidity scales the alpha alone: the lower it is, the more of what lies behind stays under
    // the same added color.
    glUniform4f(places.color, color.r * color.a, color.g * color.a, color.b * color.a, color.a * shader.solidity);

    // The eye is brought into the mesh's own space, mirror included. A place below 0 means the
    // program does not use it, which saves the inverse.
    if (places.eye >= 0) {
        const Vec3 from = pose.Inverse().Point(eye);
        glUniform3f(places.eye, from.x, from.y, from.z);
    }
    Texture* second = material.subTexture.get();
    if (program == Program::Lit) {
        // Normals are turned as the thing itself stands: its mirror image is lit from the same side.
        const Mat4  turned = view * item.pose;
        // Normalizing takes the object's scale out of the turn.
        const auto  column = [&](int i) { return Vec3(turned.m[i * 4], turned.m[i * 4 + 1], turned.m[i * 4 + 2]).Normalized(); };
        const Vec3  x = column(0), y = column(1), z = column(2);
        const float toEye[] = {x.x, x.y, x.z, y.x, y.y, y.z, z.x, z.y, z.z};
        glUniformMatrix3fv(places.toEye, 1, GL_FALSE, toEye);
        const float* m     = item.pose.m;
        const float  loses = item.mirrored * -0.8f;  // with each unit of height
        // Factors that turn a point of the mesh into a brightness by its height above the floor:
        // an image of 0.5 has 0.5 at the floor, 0.3 at height 0.5 and nothing at 1.25.
        item.mirrored > 0 ? glUniform4f(places.fade, loses * m[1], loses * m[5], loses * m[9], item.mirrored + loses * m[13])
                           : glUniform4f(places.fade, 0, 0, 0, 1);
        // Takes the second unit in place of the material's own subTexture.
        second = &Studio::Light();
    } else if (program == Program::Lane) {
        glUniform3f(places.mirror, material.mirror.x, material.mirror.y, material.mirror.z);
    } else {
        glUniform2f(places.offset, material.offset.x, material.offset.y);
        if (program == Program::Masked) second = material.alphaTexture.get();
    }
    if (places.bend >= 0) {
        const float* m = toScreen.m;
        // The row lengths turn units of the world into units of the screen matrix. A length has no
        // sign, so the upside down view must be put in by hand.
        glUniform2f(places.bend, material.bend.x * Vec3(m[0], m[4], m[8]).Length(),
                    material.bend.y * Vec3(m[1], m[5], m[9]).Length() * (isUpsideDown ? -1.f : 1.f));
    }
    if (second) {
        glActiveTexture(GL_TEXTURE1);
        glBindTexture(GL_TEXTURE_2D, second->Handle(true));
    }
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_2D, (material.mainTexture ? *material.mainTexture : Studio::White()).Handle(!material.isBackdrop));
    // The first case that fits wins: a backdrop keeps its full size even with an offset, and a
    // sideways offset needs repeating, as it reads past the edge.
    glBindSampler(0, lists.samplers[material.isBackdrop                        ? Full
                                    : material.offset.x != 0                   ? Repeating
                                    : program == Program::Unlit && item.isDeep ? Smooth
                                                                               : Quick]);
    // The view mirrors x, which turns triangles over; so does each further mirror.
    const auto axis = [&](int i) { return Vec3(whole.m[i * 4], whole.m[i * 4 + 1], whole.m[i * 4 + 2]); };
    // The sign of this product tells whether the matrix mirrors. Mirror image, upside down view
    // and a negative scale on one axis each turn it, and two of them cancel out.
    glFrontFace(Dot(Cross(axis(0), axis(1)), axis(2)) > 0 ? GL_CW : GL_CCW);
    item.mesh->Draw();
}

}  // namespace engine
