#include "engine/canvas/Canvas.h"

#include "engine/canvas/Atlas.h"
#include "engine/draw/Texture.h"
#include "engine/log/Log.h"

#include <GLES3/gl3.h>

#include <bit>

namespace engine {

Placing Placing::At(Vec2 position, float degrees, Vec2 scale) {
    const float c = std::cos(degrees * DegToRad), s = std::sin(degrees * DegToRad);
    return {{c * scale.x, s * scale.x}, {-s * scale.y, c * scale.y}, position};
}
Placing Placing::Of(const Mat4& pose) {
    return {{pose.m[0], pose.m[1]}, {pose.m[4], pose.m[5]}, {pose.m[12], pose.m[13]}};
}

// ---- what is sent to the card --------------------------------------------------------------------------------------

namespace {

struct Vertex {
    Vec2     at;  // pixels from the upper left corner of the screen
    Vec2     uv;
    uint32_t color;
};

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
constexpr const char* PlainShader = R"(#version 300 es
precision mediump float;
uniform sampler2D picture;
in vec2 place;
in vec4 tint;
out vec4 color;
void main() { color = texture(picture, place) * tint; })";

/// Flat costs half as much as a texture: it fills what is large and has no detail.
constexpr const char* FlatShader = R"(#version 300 es
precision mediump float;
in vec4 tint;
out vec4 color;
void main() { color = tint; })";

/// For pictures that are grey or seen through a mask, which covers all of them.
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

enum class Program { Plain, Flat, Mask };
constexpr const char* FragmentShaders[] = {PlainShader, FlatShader, MaskShader};
constexpr float       LargeArea         = 40000;  // pixels

/// The part of the index list that shares a texture and a program.
struct Batch {
    unsigned texture = 0;  // 0: the one with all that was painted
    Program  program = Program::Plain;
    unsigned mask    = 0;
    Rect     area;         // of the texture that the mask covers
    bool     grey  = false;
    size_t   first = 0;    // quad
};

unsigned Compile(const char* fragment) {
    const unsigned program = glCreateProgram();
    for (auto [kind, source] : {std::pair(GL_VERTEX_SHADER, VertexShader), std::pair(GL_FRAGMENT_SHADER, fragment)}) {
        const unsigned shader = glCreateShader(static_cast<GLenum>(kind));
        glShaderSource(shader, 1, &source, nullptr);
        glCompileShader(shader);
        glAttachShader(program, shader);
        glDeleteShader(shader);
    }
    glLinkProgram(program);
    int linked = 0;
    glGetProgramiv(program, GL_LINK_STATUS, &linked);
    if (!linked) {
        char text[500] = "";
        glGetProgramInfoLog(program, sizeof text, nullptr, text);
        LogError("a shader of the canvas does not link: ", text);
    }
    return program;
}

/// One colour seen through another; both are packed.
uint32_t Times(uint32_t a, uint32_t b) {
    uint32_t product = 0;
    for (int shift = 0; shift < 32; shift += 8) product |= ((a >> shift & 255) * (b >> shift & 255) + 127) / 255 << shift;
    return product;
}

uint64_t Hash(std::initializer_list<uint64_t> parts) {
    uint64_t hash = 0x9E3779B97F4A7C15;
    for (const uint64_t part : parts) {
        hash = (hash ^ part) * 0xBF58476D1CE4E5B9;
        hash ^= hash >> 29;
    }
    return hash;
}

/// Pixels of a painting on the screen: where its origin lies and where a step to the right and one down lead.
struct Frame {
    Vec2  origin, right{1, 0}, down{0, 1};
    float scale = 1;  // of the painting: its pixels for each design pixel

    Vec2 At(float x, float y) const { return origin + right * x + down * y; }
};

}  // namespace

/// The quads of a text at one place between the pixels, from the whole pixel on.
struct TextPrint {
    struct Quad {
        Rect  pixels, uv;
        Color color;
        bool  isColored, isEdge;
    };
    uint64_t          key = 0;
    std::vector<Quad> quads;
};

struct Canvas::Parts {
    Atlas                              atlas;
    std::unordered_map<uint64_t, Cell> cells;
    int                                frame = 0, restarted = -10;

    std::vector<Vertex> vertices;  // four for each quad
    std::vector<Batch>  batches;
    size_t              drawCalls = 0;
    unsigned            vertexArray = 0, vertexBuffer = 0, indexBuffer = 0;
    std::array<unsigned, 3> programs{};
    size_t              indexedQuads = 0;

    Vec2                 size;            // in pixels
    float                pixelScale = 1;  // pixels for each design pixel
    std::vector<Placing> placings;        // into pixels, y down
    std::vector<float>   alphas;
    std::vector<Rect>    clips;           // in pixels, from the upper left
    Cell                 white;

    // ---- painted things

    /// The painting under that key, made if need be.
    template <class Paint>
    const Cell& Painted(uint64_t key, Paint&& paint) {
        if (const auto found = cells.find(key); found != cells.end()) return found->second;
        const Painting painting = paint();
        auto           cell     = atlas.Add(painting);
        if (!cell) {
            Flush();
            Restart(frame - restarted < 3);
            cell = atlas.Add(painting);
            if (!cell) cell = Cell{};  // larger than the largest texture
        }
        return cells[key] = *cell;
    }

    void Restart(bool grow) {
        restarted = frame;
        cells.clear();
        atlas.Restart(grow);
        Painting dot;
        dot.width = dot.height = 4;
        dot.pixels.assign(16, 0xFFFFFFFF);
        white = *atlas.Add(dot);
    }

    // ---- places

    /// Paintings stand on whole pixels unless they are turned or scaled, which passes.
    Frame FrameAt(Vec2 topLeft, bool snap = true) const {
        const Placing& to = placings.back();
        Frame          frame{to * topLeft};
        if (to.x == Vec2{pixelScale, 0} && to.y == Vec2{0, -pixelScale}) {
            frame.scale = pixelScale;
            if (snap) frame.origin = {std::round(frame.origin.x), std::round(frame.origin.y)};
            return frame;
        }
        // A few sizes serve all: a thing that grows is not painted anew in each frame.
        const float grown = std::max(to.x.Length(), to.y.Length()) / pixelScale;
        const float step  = grown > 0.84f && grown < 1.19f ? 1 : std::exp2(std::round(std::log2(std::clamp(grown, 0.05f, 8.f)) * 2) / 2);
        frame.scale       = pixelScale * step;
        frame.right       = to.x / frame.scale;
        frame.down        = to.y * (-1 / frame.scale);
        return frame;
    }

    uint32_t Tint(Color color) const {
        color.a *= alphas.back();
        return PackColor(color);
    }

    // ---- quads

    void Use(unsigned texture, Program program = Program::Plain) {
        if (batches.empty() || batches.back().texture != texture || batches.back().program != program || program == Program::Mask)
            batches.push_back({.texture = texture, .program = program, .first = vertices.size() / 4});
    }

    /// Corners in the order upper left, upper right, lower right, lower left.
    void Add(const std::array<Vertex, 4>& quad) {
        if (clips.empty()) {
            vertices.insert(vertices.end(), quad.begin(), quad.end());
            return;
        }
        const Rect& clip  = clips.back();
        const auto  left  = std::min({quad[0].at.x, quad[1].at.x, quad[2].at.x, quad[3].at.x});
        const auto  right = std::max({quad[0].at.x, quad[1].at.x, quad[2].at.x, quad[3].at.x});
        const auto  top   = std::min({quad[0].at.y, quad[1].at.y, quad[2].at.y, quad[3].at.y});
        const auto  below = std::max({quad[0].at.y, quad[1].at.y, quad[2].at.y, quad[3].at.y});
        const float endX = clip.x + clip.width, endY = clip.y + clip.height;
        if (right <= clip.x || left >= endX || below <= clip.y || top >= endY) return;
        if (left >= clip.x && right <= endX && top >= clip.y && below <= endY) {
            vertices.insert(vertices.end(), quad.begin(), quad.end());
            return;
        }
        // Cut off at each side in turn; what is left has at most eight corners.
        std::array<Vertex, 12> corners, kept;
        size_t                 count = 4;
        std::copy(quad.begin(), quad.end(), corners.begin());
        const auto cut = [&](auto&& inside) {
            size_t to = 0;
            for (size_t i = 0; i < count; ++i) {
                const Vertex &a = corners[i], &b = corners[(i + 1) % count];
                const float   da = inside(a.at), db = inside(b.at);
                if (da >= 0) kept[to++] = a;
                if ((da >= 0) != (db >= 0)) {
                    const float t = da / (da - db);
                    kept[to++]    = {a.at + (b.at - a.at) * t, a.uv + (b.uv - a.uv) * t, a.color};
                }
            }
            corners = kept;
            count   = to;
        };
        cut([&](Vec2 p) { return p.x - clip.x; });
        cut([&](Vec2 p) { return endX - p.x; });
        cut([&](Vec2 p) { return p.y - clip.y; });
        cut([&](Vec2 p) { return endY - p.y; });
        for (size_t i = 1; i + 1 < count; i += 2) {
            const Vertex fan[] = {corners[0], corners[i], corners[i + 1], corners[std::min(i + 2, count - 1)]};
            vertices.insert(vertices.end(), std::begin(fan), std::end(fan));
        }
    }

    void Add(const Frame& frame, Rect pixels, Rect uv, uint32_t color) { Add(frame, pixels, uv, color, color); }
    void Add(const Frame& frame, Rect pixels, Rect uv, uint32_t color, uint32_t lower) {
        const float right = pixels.x + pixels.width, below = pixels.y + pixels.height, u = uv.x + uv.width, v = uv.y + uv.height;
        Add({Vertex{frame.At(pixels.x, pixels.y), {uv.x, uv.y}, color}, Vertex{frame.At(right, pixels.y), {u, uv.y}, color},
             Vertex{frame.At(right, below), {u, v}, lower}, Vertex{frame.At(pixels.x, below), {uv.x, v}, lower}});
    }

    /// A painting that covers `width` x `height` pixels around its origin.
    void Add(const Frame& frame, const Cell& cell, int width, int height, uint32_t color) {
        struct Span {
            float from, to, uvFrom, uvTo;
        };
        const auto across = [](int start, int all, int painted, int cut, bool mirrored, std::array<Span, 3>& spans) {
            const auto from = static_cast<float>(-start), to = static_cast<float>(all - start);
            if (cut == 0) return spans[0] = {from, to, 0, static_cast<float>(painted)}, 1;
            const float half = static_cast<float>(cut) - 0.5f, rest = mirrored ? half : static_cast<float>(painted - cut) - 0.5f;
            const float next = mirrored ? half : half + 1;
            spans[0]         = {from, from + half, 0, half};
            spans[1]         = {from + half, to - rest, half, next};
            spans[2]         = {to - rest, to, next, mirrored ? 0 : static_cast<float>(painted)};
            return 3;
        };
        std::array<Span, 3> columns, rows;
        const int columnCount = across(cell.left, width, cell.width, cell.middle, true, columns);
        const int rowCount    = across(cell.top, height, cell.height, cell.upper, false, rows);
        const float unit = 1 / atlas.Size(), x = static_cast<float>(cell.x), y = static_cast<float>(cell.y);
        for (int r = 0; r < rowCount; ++r)
            for (int c = 0; c < columnCount; ++c) {
                const Span &column = columns[static_cast<size_t>(c)], &row = rows[static_cast<size_t>(r)];
                const Rect  area{column.from, row.from, column.to - column.from, row.to - row.from};
                if (r == 1 && c == 1 && area.width * area.height > LargeArea) {
                    Use(0, Program::Flat);
                    Add(frame, area, {}, Times(color, cell.innerTop), Times(color, cell.innerBottom));
                    Use(0);
                    continue;
                }
                Add(frame, area,
                    {(x + column.uvFrom) * unit, (y + row.uvFrom) * unit, (column.uvTo - column.uvFrom) * unit, (row.uvTo - row.uvFrom) * unit}, color);
            }
    }

    /// Finds or paints the letters of a text.
    void Print(const TextLayout& text, float scale, Vec2 between, const TextLook& look, TextPrint& print) {
        LetterLook  letter{.size = text.FontSize() * scale};
        const float outline = look.outline * scale, unit = 1 / atlas.Size();
        const int   drop    = static_cast<int>(std::lround(std::max(look.drop - look.outline / 2, 0.f) * scale));  // what the outline leaves of it
        const bool  isSmall = letter.size < 48;  // larger ones may stand on whole pixels
        print.quads.clear();
        for (const bool isEdge : {true, false}) {
            if (isEdge && outline <= 0 && drop == 0) continue;
            letter.outline = isEdge ? outline : 0;
            letter.drop    = letter.outline > 0 ? drop : 0;
            for (const TextLayout::Glyph& glyph : text.Glyphs()) {
                const float x = between.x + glyph.position.x * scale, place = isSmall ? std::floor(x * 4 + 0.5f) / 4 : std::round(x);
                const float left = std::floor(place), top = std::ceil(between.y - glyph.position.y * scale - 0.5f);
                letter.phase      = place - left;
                const Cell& cell  = Painted(Hash({3, reinterpret_cast<uintptr_t>(glyph.file), glyph.index, std::bit_cast<uint32_t>(letter.size),
                                                  std::bit_cast<uint32_t>(letter.phase), std::bit_cast<uint32_t>(letter.outline), static_cast<uint64_t>(letter.drop)}),
                                            [&] { return PaintLetter(*glyph.file, glyph.index, letter); });
                if (cell.width == 0) continue;
                const float sunk = isEdge && outline <= 0 ? static_cast<float>(drop) : 0;
                print.quads.push_back({{left - static_cast<float>(cell.left), top - static_cast<float>(cell.top) + sunk, static_cast<float>(cell.width), static_cast<float>(cell.height)},
                                       {static_cast<float>(cell.x) * unit, static_cast<float>(cell.y) * unit, static_cast<float>(cell.width) * unit, static_cast<float>(cell.height) * unit},
                                       glyph.color, glyph.isColored, isEdge});
            }
        }
    }

    void Activate(const Batch& batch);
    void Flush();
};

Canvas::Canvas() : parts(std::make_unique<Parts>()) {}
Canvas::~Canvas() = default;

void Canvas::Begin(int pixelWidth, int pixelHeight, float designHeight) {
    Parts& p     = *parts;
    p.size       = {static_cast<float>(pixelWidth), static_cast<float>(pixelHeight)};
    p.pixelScale = p.size.y / designHeight;
    p.placings.assign(1, Placing{{p.pixelScale, 0}, {0, -p.pixelScale}, p.size / 2});
    p.alphas.assign(1, 1.f);
    p.clips.clear();
    p.vertices.clear();
    p.batches.clear();
    p.drawCalls = 0;
    ++p.frame;
    if (p.atlas.Size() == 0) p.Restart(false);
}

void Canvas::End() { parts->Flush(); }
int  Canvas::DrawCalls() const { return static_cast<int>(parts->drawCalls); }

void Canvas::Parts::Activate(const Batch& batch) {
    unsigned& program = programs[static_cast<size_t>(batch.program)];
    if (program == 0) program = Compile(FragmentShaders[static_cast<size_t>(batch.program)]);
    glUseProgram(program);
    glUniform2f(glGetUniformLocation(program, "size"), 2 / size.x, -2 / size.y);
    if (batch.program != Program::Mask) return;
    glUniform1i(glGetUniformLocation(program, "mask"), 1);
    glUniform1f(glGetUniformLocation(program, "grey"), batch.grey);
    glUniform1f(glGetUniformLocation(program, "masked"), batch.mask != 0);
    glUniform4f(glGetUniformLocation(program, "area"), batch.area.x, batch.area.y, batch.area.width, batch.area.height);
    glActiveTexture(GL_TEXTURE1);
    glBindTexture(GL_TEXTURE_2D, batch.mask);
    glActiveTexture(GL_TEXTURE0);
}

void Canvas::Parts::Flush() {
    if (vertices.empty()) return;
    if (vertexArray == 0) {
        glGenVertexArrays(1, &vertexArray);
        glGenBuffers(1, &vertexBuffer);
        glGenBuffers(1, &indexBuffer);
        glBindVertexArray(vertexArray);
        glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer);
        glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer);
        for (unsigned i = 0; i < 3; ++i) glEnableVertexAttribArray(i);
        glVertexAttribPointer(0, 2, GL_FLOAT, GL_FALSE, sizeof(Vertex), reinterpret_cast<void*>(offsetof(Vertex, at)));
        glVertexAttribPointer(1, 2, GL_FLOAT, GL_FALSE, sizeof(Vertex), reinterpret_cast<void*>(offsetof(Vertex, uv)));
        glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(Vertex), reinterpret_cast<void*>(offsetof(Vertex, color)));
    }
    atlas.Upload();
    glBindVertexArray(vertexArray);
    glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer);
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(vertices.size() * sizeof(Vertex)), vertices.data(), GL_STREAM_DRAW);
    const size_t quads = vertices.size() / 4;
    if (quads > indexedQuads) {
        indexedQuads = std::max<size_t>(quads * 2, 2048);
        std::vector<uint32_t> indexes;
        for (uint32_t i = 0; i < indexedQuads * 4; i += 4)
            for (const uint32_t corner : {0u, 1u, 2u, 0u, 2u, 3u}) indexes.push_back(i + corner);
        glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(indexes.size() * 4), indexes.data(), GL_STATIC_DRAW);
    }
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glActiveTexture(GL_TEXTURE0);
    for (size_t i = 0; i < batches.size(); ++i) {
        const size_t first = batches[i].first, end = i + 1 < batches.size() ? batches[i + 1].first : quads;
        if (end == first) continue;
        if (i == 0 || batches[i].program != batches[i - 1].program || batches[i].program == Program::Mask) Activate(batches[i]);
        glBindTexture(GL_TEXTURE_2D, batches[i].texture ? batches[i].texture : atlas.Texture());
        glDrawElements(GL_TRIANGLES, static_cast<GLsizei>((end - first) * 6), GL_UNSIGNED_INT, reinterpret_cast<void*>(first * 24));
        ++drawCalls;
    }
    glBindVertexArray(0);
    vertices.clear();
    batches.clear();
}

// ---- what is drawn -------------------------------------------------------------------------------------------------

void Canvas::Draw(const Shape& shape, Rect box, Color tint, float pressed) {
    Parts&      p     = *parts;
    const Frame frame = p.FrameAt({box.x, box.y + box.height});
    const int   width = static_cast<int>(std::lround(box.width * frame.scale)), height = static_cast<int>(std::lround(box.height * frame.scale));
    if (width <= 0 || height <= 0) return;
    const int   widthKey = WidthThatMatters(shape, width, height, frame.scale);
    const float step     = std::max(shape.PressDepth() * frame.scale, 1.f), down = std::round(Clamp01(pressed) * step) / step;
    const Cell& cell     = p.Painted(Hash({1, static_cast<uint64_t>(shape.number), static_cast<uint64_t>(widthKey), static_cast<uint64_t>(height),
                                           std::bit_cast<uint32_t>(down), std::bit_cast<uint32_t>(frame.scale)}),
                                     [&] { return PaintShape(shape, width, height, down, frame.scale); });
    p.Use(0);
    p.Add(frame, cell, width + 2 * cell.left, height + cell.top + cell.below, p.Tint(tint));
}

void Canvas::Draw(const SpriteArt& sprite, Rect box, const SpriteLook& look) {
    Parts&      p     = *parts;
    const Frame frame = p.FrameAt({box.x, box.y + box.height});
    const int   width = static_cast<int>(std::lround(box.width * frame.scale)), height = static_cast<int>(std::lround(box.height * frame.scale));
    const float amount = look.amount > 0 ? std::min(look.amount, 1.f) : 0;
    if (width <= 0 || height <= 0 || amount == 0) return;
    const Cell& cell = p.Painted(Hash({2, reinterpret_cast<uintptr_t>(&sprite), static_cast<uint64_t>(width), static_cast<uint64_t>(height), look.grey}),
                                 [&] { return PaintSprite(sprite, width, height, look.grey); });
    p.Use(0);
    const uint32_t color = p.Tint(look.color);
    if (amount == 1) return p.Add(frame, cell, cell.width, cell.height, color);

    const auto  w = static_cast<float>(width), h = static_cast<float>(height);
    const float unit = 1 / p.atlas.Size(), u = static_cast<float>(cell.x + cell.left), v = static_cast<float>(cell.y + cell.top);
    const auto  part = [&](float x, float y, float partWidth, float partHeight) {
        p.Add(frame, {x, y, partWidth, partHeight}, {(u + x) * unit, (v + y) * unit, partWidth * unit, partHeight * unit}, color);
    };
    switch (look.way) {
        case FillWay::Right: return part(0, 0, w * amount, h);
        case FillWay::Left: return part(w * (1 - amount), 0, w * amount, h);
        case FillWay::Down: return part(0, 0, w, h * amount);
        case FillWay::Up: return part(0, h * (1 - amount), w, h * amount);
        case FillWay::Clockwise: break;
    }
    // From twelve o'clock, wedge by wedge: each ends at a corner of the box or where the hand points.
    const auto edge = [&](float turn) -> Vec2 {
        const float angle = turn * 2 * Pi, x = std::sin(angle), y = -std::cos(angle);
        const float reach = 0.5f / std::max(std::fabs(x), std::fabs(y));
        return {(0.5f + x * reach) * w, (0.5f + y * reach) * h};
    };
    const auto corner = [&](Vec2 at) { return Vertex{frame.At(at.x, at.y), {(u + at.x) * unit, (v + at.y) * unit}, color}; };
    const Vertex middle = corner({w / 2, h / 2});
    float        from   = 0;
    for (const float to : {0.125f, 0.375f, 0.625f, 0.875f, 1.f}) {
        if (from >= amount) break;
        const Vertex end = corner(edge(std::min(to, amount)));
        p.Add({middle, corner(edge(from)), end, end});
        from = to;
    }
}

void Canvas::Draw(const std::shared_ptr<Texture>& picture, Rect box, const PictureLook& look) {
    if (!picture || box.width <= 0 || box.height <= 0) return;
    Parts&         p      = *parts;
    const Frame    frame  = p.FrameAt({box.x, box.y + box.height});
    const bool     isMask = look.mask || look.grey;
    const uint32_t color  = p.Tint(look.color);
    p.Use(picture->Handle(), isMask ? Program::Mask : Program::Plain);
    if (isMask) {
        Batch& batch = p.batches.back();
        batch.mask   = look.mask ? look.mask->Handle() : 0;
        batch.area   = look.uv;
        batch.grey   = look.grey;
    }
    const Vec2  size{std::round(box.width * frame.scale), std::round(box.height * frame.scale)};
    const float radius = std::min({look.radius * frame.scale, size.x / 2, size.y / 2});
    if (radius <= 0) return p.Add(frame, {0, 0, size.x, size.y}, look.uv, color);

    // The edge fades over one pixel: a full polygon half a pixel inside, and a seam around it.
    constexpr int Steps = 12;  // for each corner
    const auto    vertex = [&](int i, float out, uint32_t tint) {
        const int   corner = i / (Steps + 1) % 4;
        const float angle  = (static_cast<float>(corner) + static_cast<float>(i % (Steps + 1)) / Steps) * Pi / 2;
        const Vec2  middle{corner == 0 || corner == 3 ? size.x - radius : radius, corner < 2 ? size.y - radius : radius};
        const Vec2  at = middle + Vec2{std::cos(angle), std::sin(angle)} * (radius + out);
        return Vertex{frame.At(at.x, at.y), {look.uv.x + at.x / size.x * look.uv.width, look.uv.y + at.y / size.y * look.uv.height}, tint};
    };
    constexpr int Count  = 4 * (Steps + 1);
    const Vertex  middle{frame.At(size.x / 2, size.y / 2), {look.uv.x + look.uv.width / 2, look.uv.y + look.uv.height / 2}, color};
    for (int i = 0; i < Count; i += 2) p.Add({middle, vertex(i, -0.5f, color), vertex(i + 1, -0.5f, color), vertex(i + 2, -0.5f, color)});
    for (int i = 0; i < Count; ++i) p.Add({vertex(i, -0.5f, color), vertex(i, 0.5f, 0), vertex(i + 1, 0.5f, 0), vertex(i + 1, -0.5f, color)});
}

void Canvas::Draw(const TextLayout& text, Rect box, const TextLook& look) {
    Parts& p = *parts;
    if (text.Glyphs().empty()) return;
    Frame frame = p.FrameAt(text.TopLeftIn(box), false);

    // Letters stand at quarters of a pixel across and on whole pixels down.
    const bool  isStill = frame.right == Vec2{1, 0} && frame.down == Vec2{0, 1};
    const float x = isStill ? std::floor(frame.origin.x * 4 + 0.5f) / 4 : 0, y = isStill ? std::floor(frame.origin.y * 4 + 0.5f) / 4 : 0;
    const Vec2  whole{std::floor(x), std::floor(y)}, between{x - whole.x, y - whole.y};
    if (isStill) frame.origin = whole;

    const uint64_t key = Hash({static_cast<uint64_t>(p.atlas.Generation()), std::bit_cast<uint32_t>(frame.scale), std::bit_cast<uint32_t>(between.x),
                               std::bit_cast<uint32_t>(between.y), std::bit_cast<uint32_t>(look.outline), std::bit_cast<uint32_t>(look.drop)});
    if (!text.print || text.print->key != key) {
        if (!text.print) text.print = std::make_shared<TextPrint>();
        const int generation = p.atlas.Generation();
        p.Print(text, frame.scale, between, look, *text.print);
        if (generation != p.atlas.Generation()) p.Print(text, frame.scale, between, look, *text.print);  // the texture was full
        text.print->key = generation == p.atlas.Generation() ? key : 0;
    }
    p.Use(0);
    const uint32_t edge = p.Tint(look.edge), plain = p.Tint(look.color);
    for (const TextPrint::Quad& quad : text.print->quads) {
        const uint32_t color = quad.isEdge ? edge : !quad.isColored ? plain : p.Tint({quad.color.r, quad.color.g, quad.color.b, quad.color.a * look.color.a});
        p.Add(frame, quad.pixels, quad.uv, color);
    }
}

void Canvas::Fill(Rect box, Color color) {
    Parts&      p     = *parts;
    const Frame frame = p.FrameAt({box.x, box.y + box.height});
    const auto  size  = Vec2{std::round(box.width * frame.scale), std::round(box.height * frame.scale)};
    const float unit  = 1 / p.atlas.Size();
    p.Use(0, size.x * size.y > LargeArea ? Program::Flat : Program::Plain);
    p.Add(frame, {0, 0, size.x, size.y}, {static_cast<float>(p.white.x + 2) * unit, static_cast<float>(p.white.y + 2) * unit, 0, 0}, p.Tint(color));
}

// ---- where it is drawn ---------------------------------------------------------------------------------------------

void Canvas::Push(const Placing& placing) { parts->placings.push_back(parts->placings.back() * placing); }
void Canvas::Pop() { parts->placings.pop_back(); }

void Canvas::PushClip(Rect region) {
    const Placing& to = parts->placings.back();
    const Vec2     a = to * Vec2{region.x, region.y}, b = to * Vec2{region.x + region.width, region.y + region.height};
    Vec2           low{std::round(std::min(a.x, b.x)), std::round(std::min(a.y, b.y))}, high{std::round(std::max(a.x, b.x)), std::round(std::max(a.y, b.y))};
    if (!parts->clips.empty()) {
        const Rect& outer = parts->clips.back();
        low               = {std::max(low.x, outer.x), std::max(low.y, outer.y)};
        high              = {std::min(high.x, outer.x + outer.width), std::min(high.y, outer.y + outer.height)};
    }
    parts->clips.push_back({low.x, low.y, std::max(high.x - low.x, 0.f), std::max(high.y - low.y, 0.f)});
}
void Canvas::PopClip() { parts->clips.pop_back(); }

void Canvas::PushAlpha(float alpha) { parts->alphas.push_back(parts->alphas.back() * alpha); }
void Canvas::PopAlpha() { parts->alphas.pop_back(); }

}  // namespace engine
