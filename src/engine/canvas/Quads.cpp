/*
 * Collects four-cornered pieces on the processor and draws them in as few calls as their paints
 * allow. Use sets the paint for the quads that Add appends, and Add cuts them to the clip region,
 * so clipping needs no change of state on the card. Send uploads the corners, draws one batch
 * after the other in the order they came, and empties the lists for the next round. Use must come
 * before the first Add, because Send relies on a batch that covers quad 0.
 */
#include "engine/canvas/Quads.h"

#include "engine/draw/Card.h"
#include "engine/loop/Time.h"

#include <GLES3/gl3.h>

namespace engine {

namespace {

// Corners come in pixels from the upper left, y down. Activate sets size to 2 / width and -2 /
// height, so on 640 by 960 the corner (320, 480) lands at (0, 0), the middle.
constexpr const char* VertexShader = R"(#version 300 es
uniform vec2 size;
layout(location = 0) in vec2 at;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 color;
out vec2 place;
out vec4 tint;
void main() {
    place = uv;
    tint = color;
    gl_Position = vec4(at * size + vec2(-1.0, 1.0), 0.0, 1.0);
})";
constexpr const char* PlainShader  = R"(#version 300 es
precision mediump float;
uniform sampler2D picture;
in vec2 place;
in vec4 tint;
out vec4 color;
void main() { color = texture(picture, place) * tint; })";

constexpr const char* FlatShader = R"(#version 300 es
precision mediump float;
in vec4 tint;
out vec4 color;
void main() { color = tint; })";

// Greys the picture with weights that add up to 1 and multiplies by the mask's alpha, looked up
// relative to `area`. With `masked` at 0 the mask counts as 1, whatever is bound.
constexpr const char* MaskShader = R"(#version 300 es
precision mediump float;
uniform sampler2D picture, mask;
uniform vec4 area;
uniform float grey, masked;
in vec2 place;
in vec4 tint;
out vec4 color;
void main() {
    vec4 seen = texture(picture, place);
    seen.rgb = mix(seen.rgb, vec3(dot(seen.rgb, vec3(0.3, 0.59, 0.11))), grey);
    color = seen * mix(1.0, texture(mask, (place - area.xy) / area.zw).a, masked) * tint;
})";

// Indexed by the value of Program, so the order must follow that enumeration.
constexpr const char* FragmentShaders[] = {PlainShader, FlatShader, MaskShader};

/// A packed colour between two others.
uint32_t Between(uint32_t a, uint32_t b, float t) {
    // Spares the work for quads of a single colour, and t must lie within 0 and 1 or a byte would
    // spill into the next.
    if (a == b) return a;
    uint32_t mixed = 0;
    for (int shift = 0; shift < 32; shift += 8) {
        const auto from = static_cast<float>(a >> shift & 255), to = static_cast<float>(b >> shift & 255);
        mixed |= static_cast<uint32_t>(from + (to - from) * t + 0.5f) << shift;
    }
    return mixed;
}

}  // namespace

void Quads::Clear() {
    vertices.clear();
    batches.clear();
}

void Quads::Use(const Paint& paint) {
    const size_t next = vertices.size() / 4;
    // A paint that got no quads is dropped, and the one before it can go on. Use(A), Add, Use(B),
    // Use(A) leaves a single batch.
    if (!batches.empty() && batches.back().first == next) batches.pop_back();
    if (batches.empty() || batches.back().paint != paint) batches.push_back({paint, next});
}

void Quads::Add(const Quad& quad) {
    if (clip) {
        // Compares the bounds first: quads fully outside vanish, those fully inside go in
        // unchanged, and only the rest pay for cutting. A turned quad whose bounds alone touch the
        // region ends in AddCut with no corners left.
        const auto [left, right] = std::minmax({quad[0].at.x, quad[1].at.x, quad[2].at.x, quad[3].at.x});
        const auto [top, below]  = std::minmax({quad[0].at.y, quad[1].at.y, quad[2].at.y, quad[3].at.y});
        const float endX = clip->x + clip->width, endY = clip->y + clip->height;
        if (right <= clip->x || left >= endX || below <= clip->y || top >= endY) return;
        if (left < clip->x || right > endX || top < clip->y || below > endY) return AddCut(quad);
    }
    vertices.insert(vertices.end(), quad.begin(), quad.end());
}

/// Cuts it off at each side of the region in turn; what is left has at most eight corners.
void Quads::AddCut(const Quad& quad) {
    std::array<Corner, 12> corners, kept;
    size_t                 count = quad.size();
    std::copy(quad.begin(), quad.end(), corners.begin());
    // `inside` is the distance to one side, negative beyond it. Corners within are kept, and where
    // an edge crosses the side a new corner is put in between: distances of 3 and -1 give t =
    // 0.75, for place, uv and colour alike.
    const auto cut = [&](auto&& inside) {
        size_t to = 0;
        for (size_t i = 0; i < count; ++i) {
            const Corner &a = corners[i], &b = corners[(i + 1) % count];
            const float   da = inside(a.at), db = inside(b.at);
            if (da >= 0) kept[to++] = a;
            if ((da >= 0) != (db >= 0)) {
                const float t = da / (da - db);
                kept[to++]    = {a.at + (b.at - a.at) * t, a.uv + (b.uv - a.uv) * t, Between(a.color, b.color, t)};
            }
        }
        corners = kept;
        count   = to;
    };
    cut([&](Vec2 p) { return p.x - clip->x; });
    cut([&](Vec2 p) { return clip->x + clip->width - p.x; });
    cut([&](Vec2 p) { return p.y - clip->y; });
    cut([&](Vec2 p) { return clip->y + clip->height - p.y; });
    // Splits the rest into quads around corner 0. With five corners these are 0 1 2 3 and 0 3 4 4,
    // where the repeated corner gives a triangle without area. Fewer than three corners add
    // nothing.
    for (size_t i = 1; i + 1 < count; i += 2) {
        const Corner fan[] = {corners[0], corners[i], corners[i + 1], corners[std::min(i + 2, count - 1)]};
        vertices.insert(vertices.end(), std::begin(fan), std::end(fan));
    }
}

void Quads::Activate(const Paint& paint, Vec2 size) {
    Places& places = programs[static_cast<size_t>(paint.program)];
    // Linked on first use. The program is stored before `at` looks up the names in it.
    if (places.program == 0) {
        places.program = LinkProgram("canvas", {VertexShader}, {FragmentShaders[static_cast<size_t>(paint.program)]});
        const auto at  = [&](const char* name) { return glGetUniformLocation(places.program, name); };
        places         = {places.program, at("size"), at("mask"), at("grey"), at("masked"), at("area")};
    }
    glUseProgram(places.program);
    glUniform2f(places.size, 2 / size.x, -2 / size.y);
    if (paint.program != Program::Mask) return;
    // The picture's sampler keeps its initial unit 0, the mask takes unit 1. Unit 0 is made active
    // again at the end because Send binds the picture there.
    glUniform1i(places.mask, 1);
    glUniform1f(places.grey, paint.grey);
    glUniform1f(places.masked, paint.mask != 0);
    glUniform4f(places.area, paint.masked.x, paint.masked.y, paint.masked.width, paint.masked.height);
    glActiveTexture(GL_TEXTURE1);
    glBindTexture(GL_TEXTURE_2D, paint.mask);
    glActiveTexture(GL_TEXTURE0);
}

/// Each picture of a frame has its buffer, which most frames leave as it is: what stands still is not sent again.
void Quads::Upload() {
    constexpr size_t Most = 16;
    // A new frame starts again at the first buffer, so the same picture in each frame meets its
    // own old corners. A seventeenth in one frame starts over too.
    if (std::exchange(frame, Time::Frame()) != Time::Frame() || nextBuffer == Most) nextBuffer = 0;
    if (nextBuffer == buffers.size()) buffers.emplace_back();
    Buffer& buffer = buffers[nextBuffer++];
    if (buffer.vertexArray == 0) {
        glGenVertexArrays(1, &buffer.vertexArray);
        glGenBuffers(1, &buffer.corners);
        glBindVertexArray(buffer.vertexArray);
        // The attribute pointers remember the buffer bound at this moment, so it has to be bound
        // before them.
        glBindBuffer(GL_ARRAY_BUFFER, buffer.corners);
        for (unsigned i = 0; i < 3; ++i) glEnableVertexAttribArray(i);
        glVertexAttribPointer(0, 2, GL_FLOAT, GL_FALSE, sizeof(Corner), reinterpret_cast<void*>(offsetof(Corner, at)));
        glVertexAttribPointer(1, 2, GL_FLOAT, GL_FALSE, sizeof(Corner), reinterpret_cast<void*>(offsetof(Corner, uv)));
        glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(Corner), reinterpret_cast<void*>(offsetof(Corner, color)));
    }
    // Drawing needs the vertex array and the indexes even if the corners are unchanged, so both
    // come before the early return.
    glBindVertexArray(buffer.vertexArray);
    BindQuadIndexes(vertices.size() / 4);
    const size_t bytes = vertices.size() * sizeof(Corner);
    if (buffer.sent.size() == vertices.size() && std::memcmp(buffer.sent.data(), vertices.data(), bytes) == 0) return;
    glBindBuffer(GL_ARRAY_BUFFER, buffer.corners);
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(bytes), vertices.data(), GL_DYNAMIC_DRAW);
    buffer.sent.assign(vertices.begin(), vertices.end());
}

void Quads::Send(Vec2 size, unsigned texture) {
    if (vertices.empty()) return;
    if (batches.back().first == vertices.size() / 4) batches.pop_back();
    Upload();
    // Without a depth test, what is sent later lies on top. The blending expects premultiplied
    // colours.
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glActiveTexture(GL_TEXTURE0);
    for (size_t i = 0; i < batches.size(); ++i) {
        const Paint& paint = batches[i].paint;
        const size_t first = batches[i].first, end = i + 1 < batches.size() ? batches[i + 1].first : vertices.size() / 4;
        // Grey, mask and area belong to each paint, so the mask program is set up for each batch,
        // the others only when the program changes.
        if (i == 0 || paint.program != batches[i - 1].paint.program || paint.program == Program::Mask) Activate(paint, size);
        // A paint without a texture of its own takes the one handed to Send.
        glBindTexture(GL_TEXTURE_2D, paint.texture ? paint.texture : texture);
        // A quad has six indexes of four bytes, so quad 10 starts at byte 240.
        glDrawElements(GL_TRIANGLES, static_cast<GLsizei>((end - first) * 6), GL_UNSIGNED_INT,
                       reinterpret_cast<void*>(first * 24));
    }
    glBindVertexArray(0);
    Clear();
}

}  // namespace engine
