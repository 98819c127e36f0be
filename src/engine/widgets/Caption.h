// A text as labels, buttons and fields hold it: what it says and how it looks.
#pragma once

#include "engine/text/TextLayout.h"

namespace engine {

class Canvas;

/// A text as it stands, or the key of one in the player's language: `@Tip_Close` in templates.
struct Words {
    std::string text;
    bool        isKey = false;

    friend bool operator==(const Words&, const Words&) = default;
};
bool ReadValue(std::string_view text, Words& words);

class Caption {
public:
    Words     words;
    TextBlock block{.sizing = Sizing::Shrink};  ///< its text and width are set here
    Color     edge{0, 0, 0, 1};                                 ///< of outline and drop
    float     outline = 0, drop = 0;

    /// What is shown: for a key the text of the player's language.
    const std::string& Text() const;
    /// Set to that width, 0 for as long as it is. Kept until something changes.
    const TextLayout& LayOut(float width) const;
    /// A text on a disabled button is `flat`: without outline and drop.
    void Draw(Canvas& canvas, Rect box, float width, Color color, bool flat = false) const;

    template <class List>
    void Describe(List& list, const void* owner) {
        list.Add(owner, "text, font, fontSize, lineHeight, align, sizing, markup, edge, outline, drop", words, block.font,
                 block.size, block.lineHeight, block.align, block.sizing, block.markup, edge, outline, drop);
    }

private:
    mutable TextBlock  shown;  // the block with the text of the language
    mutable TextLayout layout;
    mutable Words      seen;
    mutable int        language = -1;  // the change of language that `shown` belongs to
};

}  // namespace engine
