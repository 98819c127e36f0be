// Where each letter of a text stands: lines, sizes, colours and links. Needs no window.
#pragma once

#include "engine/objects/Fields.h"
#include "engine/text/Font.h"

namespace engine {

/// Free: one line as long as it is, unless it holds line breaks. Shrink: down to 72 % to fit the width, then it wraps.
/// Wrap: lines break at the width. Cut: shrinks as well, but then it ends with three dots, for names in narrow places.
NAMED_ENUM(Sizing, Free, Shrink, Wrap, Cut)
NAMED_ENUM(Align, Left, Center, Right)

/// What a layout is made from.
struct TextBlock {
    std::string           text;
    std::shared_ptr<Font> font;
    float                 size       = 22;
    float                 lineHeight = 0;  ///< in pixels; 0: the font's own
    float                 width      = 0;  ///< the limit for Shrink and Wrap; 0: none
    Sizing                sizing     = Sizing::Free;
    Align                 align      = Align::Center;
    bool                  markup     = false;  ///< [rrggbb]...[-] and [url=...]...[/url]

    friend bool operator==(const TextBlock&, const TextBlock&) = default;
};

/// What the canvas keeps of a layout that it has drawn.
struct TextPrint;

class TextLayout {
public:
    struct Glyph {
        const FontFile* file;
        uint32_t        index;
        Vec2            position;  ///< on the baseline, from the top left corner, y up: negative inside the text
        Color           color;     ///< from the markup, if it gives one
        bool            isColored;
    };

    /// Costs next to nothing when neither the block nor its font has changed.
    void Update(const TextBlock& newBlock);

    /// Width of the longest line, height of all lines.
    Vec2 Size() const { return size; }
    /// What is left of the font size after shrinking.
    float                     FontSize() const { return fontSize; }
    const std::vector<Glyph>& Glyphs() const { return glyphs; }
    int                       Lines() const { return lines; }

    mutable std::shared_ptr<TextPrint> print;  ///< the canvas's own; gone when the glyphs change

    /// The layout stands in a box: at its left or right edge or in its middle, and halfway up.
    Vec2 TopLeftIn(Rect box) const;
    /// What [url=...] says at a point of that box; empty if there is no link.
    std::string LinkAt(Rect box, Vec2 point) const;
    /// How wide the first `bytes` bytes of a one-line text are: for the caret of a text field.
    float CaretAt(size_t bytes) const;

private:
    struct Link {
        Rect        area;  // as Glyph::position
        std::string target;
    };
    void LayOut();

    TextBlock          block;
    int                revision = -1;
    Vec2               size;
    float              fontSize = 0;
    int                lines    = 0;
    std::vector<Glyph> glyphs;
    std::vector<Link>  links;
};

}  // namespace engine
