/*
 * Turns shapes, sprites, pictures, texts and plain boxes into textured quads for one frame. Begin
 * resets the stacks of placings, alphas and clips, the Draw calls and Fill queue quads under
 * whatever is on top of those stacks, and End sends them. Most things are painted once, kept in
 * the atlas under a hash of all that shapes their look, and found again in later frames. When the
 * atlas is full in the middle of a frame, the queued quads are sent first and then it starts anew,
 * so cells and the atlas size must be read after the last call that may paint.
 */
#include "engine/canvas/Canvas.h"

#include "engine/canvas/Atlas.h"
#include "engine/canvas/Quads.h"
#include "engine/draw/Texture.h"

#include <bit>

namespace engine {

// The columns are the images of the two axes, scaled before they are turned: 90 degrees and scale
// (2, 1) send x to (0, 2) and y to (-1, 0).
Placing Placing::At(Vec2 position, float degrees, Vec2 scale) {
    const float c = std::cos(degrees * DegToRad), s = std::sin(degrees * DegToRad);
    return {{c * scale.x, s * scale.x}, {-s * scale.y, c * scale.y}, position};
}
// Takes x and y of the matrix's first two columns and of its translation; depth is dropped.
Placing Placing::Of(const Mat4& pose) { return {{pose.m[0], pose.m[1]}, {pose.m[4], pose.m[5]}, {pose.m[12], pose.m[13]}}; }

// ---- its parts -----------------------------------------------------------------------------------------------------

namespace {

// A square of 200 x 200 is the limit; what is larger goes through the flat program.
constexpr float LargeArea = 40000;  // pixels that are worth a draw call of their own

/// One colour seen through another; both are packed.
uint32_t Times(uint32_t a, uint32_t b) {
    // Each of the four bytes is multiplied as a fraction of 255 and rounded: 128 by 128 gives
    // (16384 + 127) / 255 = 64, and 255 leaves the other value as it is.
    uint32_t product = 0;
    for (int shift = 0; shift < 32; shift += 8) product |= ((a >> shift & 255) * (b >> shift & 255) + 127) / 255 << shift;
    return product;
}

// The exact bits go into keys, so values that should share a painting have to be rounded to steps
// beforehand.
uint64_t Bits(float value) { return std::bit_cast<uint32_t>(value); }
// The order of the parts counts. Cells are found by this number alone, without comparing what it
// was made from, so everything that changes a painting must be among the parts. The first part, 1,
// 2 or 3, keeps shapes, sprites and letters apart.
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
    // One step is one pixel of the painting, which is one pixel of the screen unless the thing is
    // turned or scaled.
    Vec2  origin, right{1, 0}, down{0, 1};
    float scale = 1;  // of the painting: its pixels for each design pixel

    Vec2 At(float x, float y) const { return origin + right * x + down * y; }
};

}  // namespace

/// The quads of a text at one place between the pixels, from the whole pixel on.
struct TextPrint {
    // Positions count from the whole pixel where the text begins, so a text that moves by whole
    // pixels keeps its quads. The colour is the glyph's own; the look's colours are applied when
    // drawing.
    struct Quad {
        Rect  pixels, uv;
        Color color;
        bool  isColored, isEdge;
    };
    uint64_t          key = 0;
    std::vector<Quad> quads;
};

struct Canvas::Parts {
    // Both belong together: the cells are places in this atlas and are dropped whenever it
    // restarts.
    Atlas                              atlas;
    std::unordered_map<uint64_t, Cell> cells;
    int                                frame = 0, restarted = -10;

    Quads quads;

    Vec2                 size;            // in pixels
    float                pixelScale = 1;  // pixels for each design pixel
    // The last entry of each stack is in force and already includes those below it. Begin lays the
    // first placing and the first alpha, which must stay, while clips may be empty.
    std::vector<Placing> placings;        // into pixels, y down
    std::vector<float>   alphas;
    std::vector<Rect>    clips;  // in pixels, from the upper left
    Cell                 white;

    // ---- painted things

    /// The painting under that key, made if need be.
    template <class Paint>
    const Cell& Painted(uint64_t key, Paint&& paint) {
        // The reference stays good while other cells are added, but not beyond a restart, which a
        // later call may cause.
        if (const auto found = cells.find(key); found != cells.end()) return found->second;
        const Painting painting = paint();
        auto           cell     = atlas.Add(painting);
        if (!cell) {
            // Quads in the queue still point at the old cells, so they have to be sent before the
            // atlas forgets them.
            Flush();
            // Full again within three frames means that one screen needs more room: after a
            // restart in frame 100, the next one in frame 102 doubles the size, while one in frame
            // 160 just clears out what has gathered.
            Restart(frame - restarted < 3);
            cell = atlas.Add(painting);
            // An empty cell is kept, too, so that the painting is not tried again for each draw.
            if (!cell) cell = Cell{};  // larger than the largest texture
        }
        return cells[key] = *cell;
    }

    void Restart(bool grow) {
        restarted = frame;
        cells.clear();
        atlas.Restart(grow);
        // Fill takes its colour from this dot, so it is put back first after each restart, when
        // there is sure to be room. At 4 x 4 its middle has white on all sides, and smoothing
        // brings in nothing else.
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
        // Design y goes up and pixel y down, hence the minus. Here the frame keeps its steps of
        // exactly one pixel, and with snap the painting's pixels meet those of the screen.
        if (to.x == Vec2{pixelScale, 0} && to.y == Vec2{0, -pixelScale}) {
            frame.scale = pixelScale;
            if (snap) frame.origin = {std::round(frame.origin.x), std::round(frame.origin.y)};
            return frame;
        }
        // A few sizes serve all: a thing that grows is not painted anew in each frame.
        const float grown = std::max(to.x.Length(), to.y.Length()) / pixelScale;
        // Beyond a quarter more or less, the size goes to the nearest half power of two: grown 2.2
        // gives log2 1.14, rounded to 1, so it is painted at 2 and the frame stretches it by the
        // remaining 1.1.
        const float step =
            grown > 0.75f && grown < 1.25f ? 1 : std::exp2(std::round(std::log2(std::clamp(grown, 0.05f, 8.f)) * 2) / 2);
        frame.scale = pixelScale * step;
        // What the painted size does not cover is left to these steps, so the thing has its true
        // size on the screen whatever step was chosen.
        frame.right = to.x / frame.scale;
        frame.down  = to.y * (-1 / frame.scale);
        return frame;
    }

    uint32_t Tint(Color color) const {
        color.a *= alphas.back();
        return PackColor(color);
    }

    // ---- quads

    void Add(const Frame& frame, Rect pixels, Rect uv, uint32_t color) { Add(frame, pixels, uv, color, color); }
    void Add(const Frame& frame, Rect pixels, Rect uv, uint32_t color, uint32_t lower) {
        const float right = pixels.x + pixels.width, below = pixels.y + pixels.height, u = uv.x + uv.width, v = uv.y + uv.height;
        // Clockwise from the upper left; the first two corners take the upper colour and the last
        // two the lower one, which makes a gradient.
        quads.Add({Corner{frame.At(pixels.x, pixels.y), {uv.x, uv.y}, color}, Corner{frame.At(right, pixels.y), {u, uv.y}, color},
                   Corner{frame.At(right, below), {u, v}, lower}, Corner{frame.At(pixels.x, below), {uv.x, v}, lower}});
    }

    /// A painting that covers `width` x `height` pixels around its origin.
    void Add(const Frame& frame, const Cell& cell, int width, int height, uint32_t color) {
        struct Span {
            float from, to, uvFrom, uvTo;
        };
        // Splits one direction into spans so that a painting can be longer than it was painted:
        // the ends keep their size and the part at `cut` is stretched. Without a cut there is one
        // span for the whole. Mirrored, the far end is the near one read backwards: with start 2,
        // all 100 and cut 10 the spans are -2 to 7.5, 7.5 to 88.5 and 88.5 to 98, reading 0 to
        // 9.5, 9.5 throughout, and 9.5 back to 0.
        const auto across = [](int start, int all, int painted, int cut, bool mirrored, std::array<Span, 3>& spans) {
            const auto from = static_cast<float>(-start), to = static_cast<float>(all - start);
            if (cut == 0) return spans[0] = {from, to, 0, static_cast<float>(painted)}, 1;
            // The half puts the seams on the centres of pixels, where smoothing does not mix in a
            // neighbour.
            const float half = static_cast<float>(cut) - 0.5f, rest = mirrored ? half : static_cast<float>(painted - cut) - 0.5f;
            const float next = mirrored ? half : half + 1;
            spans[0]         = {from, from + half, 0, half};
            spans[1]         = {from + half, to - rest, half, next};
            spans[2]         = {to - rest, to, next, mirrored ? 0 : static_cast<float>(painted)};
            return 3;
        };
        std::array<Span, 3> columns, rows;
        // Columns are mirrored and rows are not, so the left side of a painting serves for both,
        // while top and bottom may differ.
        const int           columnCount = across(cell.left, width, cell.width, cell.middle, true, columns);
        const int           rowCount    = across(cell.top, height, cell.height, cell.upper, false, rows);
        const float         unit = 1 / atlas.Size(), x = static_cast<float>(cell.x), y = static_cast<float>(cell.y);
        for (int r = 0; r < rowCount; ++r)
            for (int c = 0; c < columnCount; ++c) {
                const Span &column = columns[static_cast<size_t>(c)], &row = rows[static_cast<size_t>(r)];
                const Rect  area{column.from, row.from, column.to - column.from, row.to - row.from};
                // A large middle needs no picture: it is a gradient between the painting's two
                // inner colours, each tinted. The default paint is set again at once for the spans
                // that follow.
                if (r == 1 && c == 1 && area.width * area.height > LargeArea) {
                    quads.Use({.program = Quads::Program::Flat});
                    Add(frame, area, {}, Times(color, cell.innerTop), Times(color, cell.innerBottom));
                    quads.Use({});
                    continue;
                }
                const Rect uv{x + column.uvFrom, y + row.uvFrom, column.uvTo - column.uvFrom, row.uvTo - row.uvFrom};
                Add(frame, area, {uv.x * unit, uv.y * unit, uv.width * unit, uv.height * unit}, color);
            }
    }

    /// Finds or paints the letters of a text.
    void Print(const TextLayout& text, float scale, Vec2 between, const TextLook& look, TextPrint& print) {
        LetterLook  letter{.size = text.FontSize() * scale};
        const float outline = look.outline * scale, unit = 1 / atlas.Size();
        const bool  isSmall = letter.size < 48;  // larger ones may stand on whole pixels
        // what the outline leaves of it
        const int drop = static_cast<int>(std::lround(std::max(look.drop - look.outline / 2, 0.f) * scale));
        print.quads.clear();
        // Edges of the whole text come first, so that no letter's edge covers the face of its
        // neighbour.
        for (const bool isEdge : {true, false}) {
            if (isEdge && outline <= 0 && drop == 0) continue;
            letter.outline = isEdge ? outline : 0;
            // With an outline the drop is painted into the letter. Without one, the edge is the
            // plain letter again, moved down by `sunk` below, and needs no cell of its own.
            letter.drop    = letter.outline > 0 ? drop : 0;
            for (const TextLayout::Glyph& glyph : text.Glyphs()) {
                // Small letters go to the nearest quarter: 10.4 becomes 10.5, which is pixel 10
                // and phase 0.5. So a letter has at most four paintings of a size, and quarters
                // are exact in binary, which keeps their keys equal.
                const float x     = between.x + glyph.position.x * scale,
                            place = isSmall ? std::floor(x * 4 + 0.5f) / 4 : std::round(x);
                // Rounds to the nearest row, halves towards the top of the screen: 7.5 gives 7.
                const float left = std::floor(place), top = std::ceil(between.y - glyph.position.y * scale - 0.5f);
                letter.phase        = place - left;
                const uint64_t key  = Hash({3, reinterpret_cast<uintptr_t>(glyph.file), glyph.index, Bits(letter.size),
                                            Bits(letter.phase), Bits(letter.outline), static_cast<uint64_t>(letter.drop)});
                // This may restart the atlas and void the quads gathered so far; the caller
                // notices by the generation and prints again.
                const Cell&    cell = Painted(key, [&] { return PaintLetter(*glyph.file, glyph.index, letter); });
                if (cell.width == 0) continue;
                const float sunk = isEdge && outline <= 0 ? static_cast<float>(drop) : 0;
                const Rect  at   = cell.Place();
                print.quads.push_back(
                    {{left - static_cast<float>(cell.left), top - static_cast<float>(cell.top) + sunk, at.width, at.height},
                     {at.x * unit, at.y * unit, at.width * unit, at.height * unit},
                     glyph.color,
                     glyph.isColored,
                     isEdge});
            }
        }
    }

    void Flush() {
        if (quads.IsEmpty()) return;
        // The quads may show cells that are not on the card yet, so the upload goes first.
        atlas.Upload();
        quads.Send(size, atlas.Texture());
    }
};

Canvas::Canvas() : parts(std::make_unique<Parts>()) {}
Canvas::~Canvas() = default;

// The origin of the design is the middle of the screen, with y up. On 1920 x 1080 pixels with a
// design height of 720 the scale is 1.5, and the point (100, 50) lands on pixel (1110, 465). The
// height must not be 0. Painted things outlast the frame.
void Canvas::Begin(int pixelWidth, int pixelHeight, float designHeight) {
    Parts& p     = *parts;
    p.size       = {static_cast<float>(pixelWidth), static_cast<float>(pixelHeight)};
    p.pixelScale = p.size.y / designHeight;
    p.placings.assign(1, Placing{{p.pixelScale, 0}, {0, -p.pixelScale}, p.size / 2});
    p.alphas.assign(1, 1.f);
    p.clips.clear();
    p.quads.Clear();
    // The clips it may have pointed to are gone.
    p.quads.clip = nullptr;
    ++p.frame;
    if (p.atlas.Size() == 0) p.Restart(false);
}

void Canvas::End() { parts->Flush(); }

// ---- what is drawn -------------------------------------------------------------------------------------------------

void Canvas::Draw(const Shape& shape, Rect box, Color tint, float pressed) {
    Parts&      p     = *parts;
    const Frame frame = p.FrameAt({box.x, box.y + box.height});
    const int   width = static_cast<int>(std::lround(box.width * frame.scale)),
              height  = static_cast<int>(std::lround(box.height * frame.scale));
    if (width <= 0 || height <= 0) return;
    // Widths with the same key share one painting, made for the first of them; Add stretches its
    // middle to the width asked for.
    const int   widthKey = WidthThatMatters(shape, width, height, frame.scale);
    // The press moves in whole pixels, so few paintings are needed: with a depth of 6 pixels,
    // pressed 0.4 becomes 2 / 6, and there are seven states at most.
    const float step = std::max(shape.PressDepth() * frame.scale, 1.f), down = std::round(Clamp01(pressed) * step) / step;
    const Cell& cell = p.Painted(Hash({1, static_cast<uint64_t>(shape.number), static_cast<uint64_t>(widthKey),
                                       static_cast<uint64_t>(height), Bits(down), Bits(frame.scale)}),
                                 [&] { return PaintShape(shape, width, height, down, frame.scale); });
    p.quads.Use({});
    // The margin on the left counts twice because columns are mirrored, while above and below have
    // their own.
    p.Add(frame, cell, width + 2 * cell.left, height + cell.top + cell.below, p.Tint(tint));
}

void Canvas::Draw(const SpriteArt& sprite, Rect box, const SpriteLook& look) {
    Parts&      p      = *parts;
    const Frame frame  = p.FrameAt({box.x, box.y + box.height});
    const int   width  = static_cast<int>(std::lround(box.width * frame.scale)),
              height   = static_cast<int>(std::lround(box.height * frame.scale));
    // Negative amounts and NaN become 0, which draws nothing.
    const float amount = look.amount > 0 ? std::min(look.amount, 1.f) : 0;
    if (width <= 0 || height <= 0 || amount == 0) return;
    // A sprite is known by its address, so one that is changed in place keeps its old painting
    // until the atlas restarts.
    const Cell& cell = p.Painted(
        Hash({2, reinterpret_cast<uintptr_t>(&sprite), static_cast<uint64_t>(width), static_cast<uint64_t>(height), look.grey}),
        [&] { return PaintSprite(sprite, width, height, look.grey); });
    p.quads.Use({});
    const uint32_t color = p.Tint(look.color);
    // A full sprite is drawn with its margins; the partial ones below start at `left` and `top`
    // and show the box alone.
    if (amount == 1) return p.Add(frame, cell, cell.width, cell.height, color);

    const auto  w = static_cast<float>(width), h = static_cast<float>(height);
    const float unit = 1 / p.atlas.Size(), u = static_cast<float>(cell.x + cell.left), v = static_cast<float>(cell.y + cell.top);
    // Place and picture are cut alike, so the sprite is uncovered rather than squeezed: 0.25 of
    // 200 pixels to the left shows the pixels from 150 to 200.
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
        // Stretches the direction until it meets the edge of a unit box, which is then scaled to
        // the real one. So an eighth of a turn is the upper right corner, even if the box is not
        // square.
        const float reach = 0.5f / std::max(std::fabs(x), std::fabs(y));
        return {(0.5f + x * reach) * w, (0.5f + y * reach) * h};
    };
    const auto   corner = [&](Vec2 at) { return Corner{frame.At(at.x, at.y), {(u + at.x) * unit, (v + at.y) * unit}, color}; };
    const Corner middle = corner({w / 2, h / 2});
    float        from   = 0;
    // The stops are the four corners and the full turn. An amount of 0.5 makes three wedges, to
    // 0.125, 0.375 and 0.5, the last ending at the middle of the lower side.
    for (const float to : {0.125f, 0.375f, 0.625f, 0.875f, 1.f}) {
        if (from >= amount) break;
        const Corner end = corner(edge(std::min(to, amount)));
        // A wedge is a triangle, so its last corner is given twice.
        p.quads.Add({middle, corner(edge(from)), end, end});
        from = to;
    }
}

void Canvas::Draw(const std::shared_ptr<Texture>& picture, Rect box, const PictureLook& look) {
    if (!picture || box.width <= 0 || box.height <= 0) return;
    Parts&         p     = *parts;
    const Frame    frame = p.FrameAt({box.x, box.y + box.height});
    const uint32_t color = p.Tint(look.color);
    Quads::Paint   paint{.texture = picture->Handle()};
    // Mask and grey need the other program; a picture with neither is drawn from its texture
    // alone.
    if (look.mask || look.grey)
        paint = {picture->Handle(), Quads::Program::Mask, look.mask ? look.mask->Handle() : 0, look.uv, look.grey};
    p.quads.Use(paint);
    const Vec2  size{std::round(box.width * frame.scale), std::round(box.height * frame.scale)};
    // No more than half of either side: a radius of 30 on 100 x 40 pixels becomes 20, which rounds
    // the short sides fully.
    const float radius = std::min({look.radius * frame.scale, size.x / 2, size.y / 2});
    if (radius <= 0) return p.Add(frame, {0, 0, size.x, size.y}, look.uv, color);

    // The edge fades over one pixel: a full polygon half a pixel inside, and a seam around it.
    constexpr int Steps  = 12;  // for each corner
    // Walks around the box clockwise from the right side, with 13 points for each corner, both
    // ends included: corner 0 is the lower right, then lower left, upper left and upper right.
    // Number 52 is number 0 again, which closes the ring. The texture follows the position, so the
    // picture is not bent at the corners.
    const auto    vertex = [&](int i, float out, uint32_t tint) {
        const int   corner = i / (Steps + 1) % 4;
        const float angle  = (static_cast<float>(corner) + static_cast<float>(i % (Steps + 1)) / Steps) * Pi / 2;
        const Vec2  middle{corner == 0 || corner == 3 ? size.x - radius : radius, corner < 2 ? size.y - radius : radius};
        const Vec2  at = middle + Vec2{std::cos(angle), std::sin(angle)} * (radius + out);
        return Corner{
            frame.At(at.x, at.y), {look.uv.x + at.x / size.x * look.uv.width, look.uv.y + at.y / size.y * look.uv.height}, tint};
    };
    constexpr int Count = 4 * (Steps + 1);
    const Corner middle{frame.At(size.x / 2, size.y / 2), {look.uv.x + look.uv.width / 2, look.uv.y + look.uv.height / 2}, color};
    // Each quad takes two slices of the fan, hence steps of two; the count is even, so the last
    // one ends on the first point.
    for (int i = 0; i < Count; i += 2)
        p.quads.Add({middle, vertex(i, -0.5f, color), vertex(i + 1, -0.5f, color), vertex(i + 2, -0.5f, color)});
    // The colour runs out from half a pixel inside to half a pixel outside, where the tint is 0.
    // The straight sides are the quads between the last point of one corner and the first of the
    // next.
    for (int i = 0; i < Count; ++i)
        p.quads.Add({vertex(i, -0.5f, color), vertex(i, 0.5f, 0), vertex(i + 1, 0.5f, 0), vertex(i + 1, -0.5f, color)});
}

void Canvas::Draw(const TextLayout& text, Rect box, const TextLook& look) {
    Parts& p = *parts;
    if (text.Glyphs().empty()) return;
    // Not snapped here, as letters may stand at quarters of a pixel.
    Frame frame = p.FrameAt(text.TopLeftIn(box), false);

    // Letters stand at quarters of a pixel across and on whole pixels down.
    const bool  isStill = frame.right == Vec2{1, 0} && frame.down == Vec2{0, 1};
    const float x       = isStill ? std::floor(frame.origin.x * 4 + 0.5f) / 4 : 0,
                y       = isStill ? std::floor(frame.origin.y * 4 + 0.5f) / 4 : 0;
    // Only the fraction goes into the key: an origin at 10.6 becomes 10.5, split into pixel 10 and
    // 0.5 between. Turned or stretched texts are laid out from 0 and leave the fraction to the
    // frame.
    const Vec2 whole{std::floor(x), std::floor(y)}, between{x - whole.x, y - whole.y};
    if (isStill) frame.origin = whole;

    // The generation is in the key because the quads hold places in the atlas. Colours are not, so
    // a text that fades or changes colour keeps its print.
    const uint64_t key = Hash({static_cast<uint64_t>(p.atlas.Generation()), Bits(frame.scale), Bits(between.x), Bits(between.y),
                               Bits(look.outline), Bits(look.drop)});
    if (!text.print || text.print->key != key) {
        if (!text.print) text.print = std::make_shared<TextPrint>();
        const int generation = p.atlas.Generation();
        p.Print(text, frame.scale, between, look, *text.print);
        if (generation != p.atlas.Generation()) p.Print(text, frame.scale, between, look, *text.print);  // the texture was full
        // After a restart the key was made with the old generation; 0 has the text printed again
        // at the next draw.
        text.print->key = generation == p.atlas.Generation() ? key : 0;
    }
    p.quads.Use({});
    const uint32_t edge = p.Tint(look.edge), plain = p.Tint(look.color);
    for (const TextPrint::Quad& quad : text.print->quads) {
        // Coloured glyphs keep their own colour and take just the alpha of the look.
        const uint32_t color = quad.isEdge ? edge
                               : !quad.isColored
                                   ? plain
                                   : p.Tint({quad.color.r, quad.color.g, quad.color.b, quad.color.a * look.color.a});
        p.Add(frame, quad.pixels, quad.uv, color);
    }
}

void Canvas::Fill(Rect box, Color color) {
    Parts&      p     = *parts;
    const Frame frame = p.FrameAt({box.x, box.y + box.height});
    const auto  size  = Vec2{std::round(box.width * frame.scale), std::round(box.height * frame.scale)};
    const float unit  = 1 / p.atlas.Size();
    p.quads.Use({.program = size.x * size.y > LargeArea ? Quads::Program::Flat : Quads::Program::Plain});
    // The uv has no size, so every pixel reads the middle of the white dot and shows the tint
    // alone.
    p.Add(frame, {0, 0, size.x, size.y},
          {static_cast<float>(p.white.x + 2) * unit, static_cast<float>(p.white.y + 2) * unit, 0, 0}, p.Tint(color));
}

// ---- where it is drawn ---------------------------------------------------------------------------------------------

void Canvas::Push(const Placing& placing) { parts->placings.push_back(parts->placings.back() * placing); }
void Canvas::Pop() { parts->placings.pop_back(); }

// The region is in design units of the current placing and is cut to the clip around it. Two
// opposite corners are placed, which is enough as long as the placing is not turned; min and max
// are needed because y changes direction.
void Canvas::PushClip(Rect region) {
    const Placing& to = parts->placings.back();
    const Vec2     a = to * Vec2{region.x, region.y}, b = to * Vec2{region.x + region.width, region.y + region.height};
    Vec2           low{std::round(std::min(a.x, b.x)), std::round(std::min(a.y, b.y))},
        high{std::round(std::max(a.x, b.x)), std::round(std::max(a.y, b.y))};
    if (!parts->clips.empty()) {
        const Rect& outer = parts->clips.back();
        low               = {std::max(low.x, outer.x), std::max(low.y, outer.y)};
        high              = {std::min(high.x, outer.x + outer.width), std::min(high.y, outer.y + outer.height)};
    }
    // Regions that do not meet leave a size of 0 rather than a negative one.
    parts->clips.push_back({low.x, low.y, std::max(high.x - low.x, 0.f), std::max(high.y - low.y, 0.f)});
    // Set anew after each push, as the vector may have moved its elements.
    parts->quads.clip = &parts->clips.back();
}
void Canvas::PopClip() {
    parts->clips.pop_back();
    parts->quads.clip = parts->clips.empty() ? nullptr : &parts->clips.back();
}

// Alphas multiply: 0.5 within 0.5 draws at a quarter. They take effect in Tint, so quads already
// queued keep theirs.
void Canvas::PushAlpha(float alpha) { parts->alphas.push_back(parts->alphas.back() * alpha); }
void Canvas::PopAlpha() { parts->alphas.pop_back(); }

}  // namespace engine
