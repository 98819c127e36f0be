/*
 * Packs painted pixels into one OpenGL texture, side by side on shelves. Add reserves a place and
 * keeps a copy of the pixels in memory; Upload later sends what has gathered, so it has to run
 * before a new cell is drawn. Cells are not freed one by one: when Add finds no room, Restart
 * empties the whole and changes the generation, which voids the cells handed out before. The size
 * is 0 until the first Restart, so that comes before any Add.
 */
#include "engine/canvas/Atlas.h"

#include <GLES3/gl3.h>

namespace engine {

std::optional<Cell> Atlas::Add(const Painting& painting) {
    const auto small = [](int value) { return static_cast<int16_t>(value); };
    Cell       cell{.width       = small(painting.width),
                    .height      = small(painting.height),
                    .left        = small(painting.left),
                    .top         = small(painting.top),
                    .below       = small(painting.below),
                    .middle      = small(painting.middle),
                    .upper       = small(painting.upper),
                    .innerTop    = painting.innerTop,
                    .innerBottom = painting.innerBottom};
    if (painting.width == 0) return cell;

    // A clear pixel all around: what is drawn turned or scaled blends with what lies beside it.
    const int width = painting.width + 2, tall = painting.height + 2;

    Shelf* best = nullptr;
    // The lowest shelf that fits wins, unless it wastes too much: a painting 20 high needs 22 and
    // accepts shelves of up to 22 * 5 / 4 + 4 = 31.
    for (Shelf& shelf : shelves) {
        const bool fits = shelf.height >= tall && shelf.used + width <= size;
        if (fits && shelf.height <= tall * 5 / 4 + 4 && (!best || shelf.height < best->height)) best = &shelf;
    }
    if (!best) {
        const int height = (tall + 3) & ~3;
        if (bottom + height > size || width > size) return {};
        best = &shelves.emplace_back(Shelf{bottom, height, 0});
        bottom += height;
    }
    cell.x = small(best->used + 1);
    cell.y = small(best->y + 1);
    best->used += width;
    fresh.push_back({cell, pixels.size()});
    // The added pixels are zero, which makes the clear border; copying starts one row down and one
    // pixel in.
    pixels.resize(pixels.size() + static_cast<size_t>(width) * static_cast<size_t>(tall));
    auto line = pixels.begin() + static_cast<ptrdiff_t>(fresh.back().first) + width + 1;
    for (auto from = painting.pixels.begin(); from != painting.pixels.end(); from += painting.width, line += width)
        std::copy(from, from + painting.width, line);
    return cell;
}

void Atlas::Restart(bool grow) {
    size                = size == 0 ? FirstSize : grow ? std::min(size * 2, LargestSize) : size;
    static int restarts = 0;  // of all canvases: texts keep what they were drawn with
    generation          = ++restarts;
    bottom              = 0;
    shelves.clear();
    fresh.clear();
    pixels.clear();
}

void Atlas::Upload() {
    if (texture == 0) glGenTextures(1, &texture);
    if (textureSize == size && fresh.empty()) return;
    glBindTexture(GL_TEXTURE_2D, texture);
    // After a restart at the same size the old pixels stay until new cells, borders included, are
    // written over them.
    if (textureSize != size) {
        textureSize = size;
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);  // first, or room is made for smaller copies, too
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
        glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, size, size, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
    }
    glPixelStorei(GL_UNPACK_ALIGNMENT, 4);
    for (const Fresh& one : fresh)
        glTexSubImage2D(GL_TEXTURE_2D, 0, one.cell.x - 1, one.cell.y - 1, one.cell.width + 2, one.cell.height + 2, GL_RGBA,
                        GL_UNSIGNED_BYTE, &pixels[one.first]);
    fresh.clear();
    pixels.clear();
    if (pixels.capacity() > 1 << 16) pixels.shrink_to_fit();
}

}  // namespace engine
