// Shapes, letters and sprites as pixels, in the very size in which they will appear. The canvas keeps what was painted.
#pragma once

#include "engine/canvas/Shape.h"
#include "engine/canvas/Sprites.h"
#include "engine/text/Font.h"

#include <vector>

namespace engine {

/// Premultiplied colours, row by row from the top.
struct Painting {
    int                   width = 0, height = 0;
    int                   left = 0, top = 0, below = 0;  ///< how far it reaches over what was painted
    std::vector<uint32_t> pixels;

    /// A shape that is wide is painted up to its middle and mirrored; of a tall one, only the ends are painted, and the
    /// rows between them are as far apart as it takes. 0: it is painted whole.
    int      middle = 0, upper = 0;
    uint32_t innerTop = 0, innerBottom = 0;  ///< in the middle of such a one, where those rows begin and end
};

/// `scale`: pixels for each design pixel; the size is in pixels.
Painting PaintShape(const Shape& shape, int width, int height, float pressed, float scale);
/// What a key must hold of the width: above this number it does not matter.
int WidthThatMatters(const Shape& shape, int width, int height, float scale);

struct LetterLook {
    float size    = 0;  ///< of the font, in pixels
    float phase   = 0;  ///< where between two pixels it stands, 0 to 1
    float outline = 0;  ///< of the pen around it; 0: the letter itself
    int   drop    = 0;  ///< that outline once more, so far below
};
Painting PaintLetter(const FontFile& file, uint32_t glyph, const LetterLook& look);

Painting PaintSprite(const SpriteArt& sprite, int width, int height, bool grey);

}  // namespace engine
