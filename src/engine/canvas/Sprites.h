// The small pictures that screens are made of, by name. Large ones are textures of their own.
#pragma once

#include "engine/draw/Image.h"
#include "engine/math/Maths.h"

#include <future>
#include <string>
#include <string_view>

namespace engine {

/// Many sprites in one file, decoded beside the game from the moment on in which one of them is asked for by name.
class SpriteSheet {
public:
    explicit SpriteSheet(std::string path) : path(std::move(path)) {}

    const std::string& Path() const { return path; }
    void               Prepare();
    /// Waits for the end of that.
    const Image& Decoded();
    /// What was painted is kept by the canvas: sheets that nobody has needed for a while give their memory back.
    static void ForgetUnused();

private:
    std::string        path;
    Image              image;
    std::future<Image> decoding;
    double             used = 0;  // when, on the real clock
};

struct SpriteArt {
    SpriteSheet* sheet = nullptr;
    int          x = 0, y = 0, width = 0, height = 0;  ///< its part of the sheet, from the upper left
    Vec2         size;                                 ///< natural size in design pixels

    /// None for an unknown or empty name: nothing is drawn then. Look it up when the name changes, not per frame.
    static const SpriteArt* Find(std::string_view name);
};

}  // namespace engine
