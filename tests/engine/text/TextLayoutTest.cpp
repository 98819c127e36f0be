/*
 * Checks how text is broken into lines, shrunk, cut, coloured, linked and measured. The fixture
 * loads the theme before a test looks up a font. Most limits are not fixed numbers but widths
 * measured with a free layout of part of the text, which keeps the cases independent of the exact
 * shapes of the letters. Results are read from Lines, Size, FontSize and Glyphs.
 */
#include "engine/templates/Template.h"
#include "engine/text/Format.h"
#include "engine/text/TextLayout.h"

#include <gtest/gtest.h>

namespace engine {

class TextLayoutTest : public testing::Test {
protected:
    TextLayoutTest() { LoadTheme(); }

    // Without further arguments the text is laid out freely at size 20, which makes this a ruler
    // for the other tests as well.
    static TextLayout Make(std::string text, Sizing sizing = Sizing::Free, float width = 0, bool markup = false) {
        TextLayout layout;
        layout.Update({.text   = std::move(text),
                       .font   = Font::Find("body"),
                       .size   = 20,
                       .width  = width,
                       .sizing = sizing,
                       .markup = markup});
        return layout;
    }
};

TEST_F(TextLayoutTest, BreaksLinesWhereReadersExpectIt) {
    struct Case {
        std::string text;
        float       width;
        int         lines;
    };
    // A width of 0 sets no limit, empty text still has one line, and a line break at the end opens
    // another. In "山田太。郎王" three letters would fit, but then the full stop would begin the second
    // line. So 太 moves down with it: 山田, 太。郎, 王.
    for (const auto& [text, width, lines] : std::vector<Case>{{"", 100, 1},
                                                              {"one two", 0, 1},
                                                              {"one\ntwo\n", 300, 3},
                                                              {"stay at", Make("stay").Size().x + 1, 2},  // the blank hangs over
                                                              {"Donaudampfschifffahrt", 100, 3},          // longer than a line
                                                              {"山田太郎王小明", 61, 3},  // three in a line, no blanks
                                                              {"山田太。郎王", 61, 3},    // no full stop at a line's start
                                                              {"well-fed", Make("well-").Size().x + 1, 2}}) {
        const TextLayout layout = Make(text, Sizing::Wrap, width);
        EXPECT_EQ(layout.Lines(), lines) << text;
        EXPECT_LE(layout.Size().x, width > 0 ? width : 1000) << text;
    }
    // Six letters fit, but a break there would tear 受け取る apart. The break comes before it, after
    // 今日中に.
    const float six = Make("今日中に受け").Size().x + 1;
    EXPECT_FLOAT_EQ(Make("今日中に受け取る", Sizing::Wrap, six).Size().x, Make("受け取る").Size().x) << "a word begins the line";
    EXPECT_EQ(Make("ゲームはお休みです", Sizing::Wrap, six).Lines(), 2);
    // "Bien joué" fits and the mark does not. As the mark must not stand first, "joué" goes down
    // with it and makes the second line the widest.
    const TextLayout french = Make("Bien joué !", Sizing::Wrap, Make("Bien joué").Size().x + 1);
    EXPECT_FLOAT_EQ(french.Size().x, Make("joué !").Size().x) << "no mark begins a line";
}

TEST_F(TextLayoutTest, ShrinksToFitButStaysReadable) {
    const float      full = Make("Join the tournament").Size().x;
    // Size 16 is enough to fit 0.8 of the width. Half the width would need size 10, but shrinking
    // ends at 0.72 of the size, 14.4, and from there the text is broken into lines.
    const TextLayout fits = Make("Join the tournament", Sizing::Shrink, full * 0.8f);
    EXPECT_EQ(fits.Lines(), 1);
    EXPECT_LE(fits.Size().x, full * 0.8f);
    EXPECT_GT(fits.FontSize(), 15);
    const TextLayout wraps = Make("Join the tournament", Sizing::Shrink, full * 0.5f);
    EXPECT_EQ(wraps.Lines(), 2);
    EXPECT_FLOAT_EQ(wraps.FontSize(), 20 * 0.72f);
    // Even at the smallest size the number is too wide here, yet it is not broken at its comma.
    EXPECT_EQ(Make("150,500", Sizing::Shrink, Make("150,500").Size().x * 0.6f).Lines(), 1) << "a balance is one number";
    for (const float part : {0.6f, 0.3f, 0.01f}) {
        const TextLayout cut = Make("Join the tournament", Sizing::Cut, full * part);
        // The last width is too small for a single letter. One is kept all the same, so the line
        // is wider than allowed and the condition is expected to be false.
        EXPECT_EQ(cut.Lines() == 1 && cut.Size().x <= full * part, part > 0.1f) << part;  // a letter has to stay
    }
}

TEST_F(TextLayoutTest, ObeysMarkupOnlyWhereItIsSwitchedOn) {
    // Writes one character for each glyph: a dot without colour, r for red, b for another colour.
    // The length therefore also tells which marks were shown as text.
    const auto colored = [](const TextLayout& layout) {
        std::string shown;
        for (const auto& glyph : layout.Glyphs())
            shown += !glyph.isColored ? '.' : glyph.color == Color::Hex(0xFF0000) ? 'r' : 'b';
        return shown;
    };
    // Colours are stacked: [-] returns to the one before, so d is red again and e has none. A [-]
    // with nothing to end vanishes, whereas [x] and the five digits of [ff000] are no marks and
    // are shown as they stand.
    for (const auto& [text, shown] :
         std::vector<std::pair<std::string, std::string>>{{"a[ff0000]b[0000FF]c[-]d[-]e", ".rbr."},
                                                          {"[ff0000]ab", "rr"},
                                                          {"[-]a[x]", "...."},
                                                          {"[ff000]", "......."},
                                                          {"[", "."},
                                                          {EscapeMarkup("[ff0000]") + "[ff0000]a", "........r"}})
        EXPECT_EQ(colored(Make(text, Sizing::Free, 0, true)), shown) << text;
    EXPECT_EQ(colored(Make("[ff0000]")), "........");
}

TEST_F(TextLayoutTest, FindsTheLinkUnderAFinger) {
    const TextLayout layout = Make("Read [url=rules]the rules[/url] now", Sizing::Free, 0, true);
    const Rect       box{100, 50, layout.Size().x, layout.Size().y};
    // The link begins after "Read ". Five to the right of that point hits it, five to the left
    // hits the blank, and a height of 49 is just above the box.
    const float      start = Make("Read ").Size().x;
    EXPECT_EQ(layout.LinkAt(box, {100 + start + 5, 60}), "rules");
    EXPECT_EQ(layout.LinkAt(box, {100 + start - 5, 60}), "");
    EXPECT_EQ(layout.LinkAt(box, {100 + start + 5, 49}), "");
}

TEST_F(TextLayoutTest, EveryFontWritesThePlayersNames) {
    for (const auto& font : Font::All())
        for (const std::string name : {"Lúcia", "İğdış Şükrü", "Дениз", "김민준", "山田 たろう", "王小明"}) {
            TextLayout layout;
            layout.Update({.text = name, .font = font});
            // Index 0 is the glyph a font shows for characters it lacks.
            for (const auto& glyph : layout.Glyphs()) EXPECT_NE(glyph.index, 0u) << font->Name() << ": " << name;
        }
}

TEST_F(TextLayoutTest, FollowsItsFont) {
    const auto font = Font::Find("body");
    TextBlock  block{.text = "abc", .font = font};
    TextLayout layout;
    layout.Update(block);
    const float width = layout.Size().x;
    // The block stays the same while its font changes, so Update must not go by the block alone.
    // Each of the three letters gets 4 more, the last one too: 12.
    font->SetSpacing({4, 0});
    layout.Update(block);
    EXPECT_FLOAT_EQ(layout.Size().x, width + 12);
}

}  // namespace engine
