// The canvas's way to the graphics card: quads in the order in which they cover each other, in few draw calls.
#pragma once

#include "engine/math/Maths.h"

#include <array>
#include <cstdint>
#include <vector>

namespace engine {

struct Corner {
    Vec2     at;  ///< pixels from the upper left corner of the screen
    Vec2     uv;
    uint32_t color;  ///< premultiplied
};

class Quads {
public:
    /// Corners one after the other, around the middle.
    using Quad = std::array<Corner, 4>;

    /// Flat shows no texture and costs half as much. Mask also makes grey.
    enum class Program { Plain, Flat, Mask };
    struct Paint {
        unsigned texture = 0;  ///< 0: the one given to Send
        Program  program = Program::Plain;
        unsigned mask    = 0;
        Rect     masked;       ///< the part of the texture that the mask covers
        bool     grey = false;

        friend bool operator==(const Paint&, const Paint&) = default;
    };

    /// Only what lies inside shows. Set for each of the following quads; none: everything.
    const Rect* clip = nullptr;

    void Clear();
    void Use(const Paint& paint);
    void Add(const Quad& quad);
    bool IsEmpty() const { return vertices.empty(); }
    /// Draws all of them on a screen of that size and forgets them. Returns the number of draw calls.
    int Send(Vec2 size, unsigned texture);

private:
    struct Batch {
        Paint  paint;
        size_t first;  // quad
    };

    void AddCut(const Quad& quad);
    void Activate(const Paint& paint, Vec2 size);
    void Prepare();

    std::vector<Corner>     vertices;  // four for each quad
    std::vector<Batch>      batches;
    std::array<unsigned, 3> programs{};
    unsigned                vertexArray = 0, vertexBuffer = 0, indexBuffer = 0;
    size_t                  indexedQuads = 0;
};

}  // namespace engine
