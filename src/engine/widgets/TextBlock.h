// A text as labels, buttons and fields hold it: what it says, how it is set, and its layout, made again when it changed.
#pragma once

#include "engine/math/Maths.h"
#include "engine/objects/Fields.h"

namespace engine {

class Canvas;
class Font;
class TextLayout;

/// Auto: Shrink if the template gives a width, else Free. Free: as large as the text. Shrink: the text becomes smaller to fit, and wraps when it would become too small. Wrap:
/// lines break at the width, the height follows.
NAMED_ENUM(Sizing, Auto, Free, Shrink, Wrap)
NAMED_ENUM(Align, Left, Center, Right)

/// A text as it stands, or the key of one in the player's language: `@Tip_Close` in templates.
struct Words {
    std::string text;
    bool        isKey = false;

    friend bool operator==(const Words&, const Words&) = default;
};
bool ReadValue(std::string_view text, Words& words);

class TextBlock {
public:
    Words                 words;
    std::shared_ptr<Font> font;
    int                   fontSize   = 22;
    float                 lineHeight = 0;  ///< 0: the font's own
    Align                 align      = Align::Center;
    Sizing                sizing     = Sizing::Auto;
    bool                  markup     = true;  ///< [rrggbb]...[-] and [url=...]...[/url]
    Color                 outlineColor{0, 0, 0, 1};
    float                 outline = 0;  ///< its width in pixels
    float                 drop    = 0;  ///< a shadow so far below, in the colour of the outline

    /// What is shown: for a key the text of the player's language.
    const std::string& Text() const;
    bool               IsEmpty() const { return Text().empty(); }
    /// Set into a box of this size; its layout is kept until something changes.
    const TextLayout& LayOut(Vec2 box) const;
    Vec2              Measure(Vec2 box) const;
    void              Draw(Canvas& canvas, Rect box, Color color) const;

    template <class List>
    void Describe(List& list, const void* owner) {
        list.Add(owner, "text, font, fontSize, lineHeight, align, sizing, markup, outlineColor, outline, drop", words, font, fontSize,
                 lineHeight, align, sizing, markup, outlineColor, outline, drop);
    }

private:
    struct Setting;  // what the layout was made from
    mutable std::shared_ptr<Setting> setting;
    mutable std::string              local;             // the text of the key
    mutable uint32_t                 localOf = 0;       // the language change it belongs to
};

}  // namespace engine
