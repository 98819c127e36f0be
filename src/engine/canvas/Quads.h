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
        Rect     masked;  ///< the part of the texture that the mask covers
        bool     grey = false;

        friend bool operator==(const Paint&, const Paint&) = default;
    };

    /// Only what lies inside shows. Set for each of the following quads; none: everything.
    const Rect* clip = nullptr;

    void Clear();
    void Use(const Paint& paint);
    void Add(const Quad& quad);
    bool IsEmpty() const { return vertices.empty(); }
    /// Draws all of them on a screen of that size and forgets them.
    void Send(Vec2 size, unsigned texture);

private:
    struct Batch {
        Paint  paint;
        size_t first;  // quad
    };

    void AddCut(const Quad& quad);
    void Activate(const Paint& paint, Vec2 size);
    void Upload();

    struct Places {  // of a program's uniforms
        unsigned program = 0;
        int      size = 0, mask = 0, grey = 0, masked = 0, area = 0;
    };
    struct Buffer {
        unsigned            vertexArray = 0, corners = 0;
        std::vector<Corner> sent;  // what it holds
    };

    std::vector<Corner>   vertices;  // four for each quad
    std::vector<Batch>    batches;
    std::array<Places, 3> programs;
    std::vector<Buffer>   buffers;
    size_t                nextBuffer = 0;
    uint64_t              frame      = 0;
};

}  // namespace engine
