// The pictures that screens are made of, by name.
#pragma once

#include "engine/math/Maths.h"

#include <memory>
#include <string_view>

namespace engine {

class Texture;

struct SpriteArt {
    std::shared_ptr<Texture> texture;  ///< none without a window
    Rect                     uv;       ///< its part of the texture, 0 to 1, y down as in the file
    Vec2                     size;     ///< natural size in design pixels
    float                    left = 0, top = 0, right = 0, bottom = 0;  ///< edges that do not stretch, in design pixels

    /// None for an unknown or empty name: nothing is drawn then. Look it up when the name changes, not per frame.
    static const SpriteArt* Find(std::string_view name);
};

}  // namespace engine
