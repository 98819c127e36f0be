/*
 * Turns a block of text into placed glyphs, link areas and a size. LayOut strips the markup into
 * characters with colour, link and font file, shapes runs of one file into glyphs, and then fits
 * them to the width by shrinking, cutting or breaking lines before it places them. Glyph measures
 * stay parts of the font size until the end, so other sizes and widths can be tried without
 * shaping again. Positions count from the text's top left corner with y up; TopLeftIn ties them to
 * a box. Update must run before the results are asked for.
 */
#include "engine/text/TextLayout.h"

#include "engine/text/FontData.h"
#include "engine/text/Unicode.h"

namespace engine {

namespace {

// How far Shrink and Cut go at first: a size of 20 gets no smaller than 14.4 before the text is
// wrapped or cut.
constexpr float SmallestShrink = 0.72f;
/// A word or a number that is still too long grows smaller than that before it falls apart.
constexpr float SmallestWord = 0.5f;

/// One character of the text without its markup.
struct Character {
    char32_t        code;
    Color           color;
    // Tells a colour set by a tag from the default that fills the field otherwise.
    bool            isColored;
    // Index into Markup::targets.
    int             link;  // -1: none
    const FontFile* file;
};

/// A glyph with its measures as parts of the font size.
struct Shaped {
    const FontFile* file;
    uint32_t        index;
    // Index into the characters, which leads from a glyph back to its code, colour and link.
    uint32_t        character;
    float           advance, x, y;
};

// The length and the digits are checked first, so that a bracketed word such as [sale] stays text.
bool ReadHexColor(std::string_view text, Color& color) {
    if (text.size() != 6 && text.size() != 8) return false;
    return std::all_of(text.begin(), text.end(), [](char c) { return std::isxdigit(static_cast<unsigned char>(c)); }) &&
           ReadValue(text, color);
}

/// Takes a tag off the front of the text and obeys it.
struct Markup {
    // Only grows, so the indices that characters hold stay valid.
    std::vector<std::string> targets;
    std::vector<Color>       colors;  // the last one counts
    int                      link = -1;

    // Leaves the text alone and returns false if no known tag is in front; the bracket then
    // becomes an ordinary character. The text must not be empty.
    bool Take(std::string_view& text) {
        const size_t end = text.find(']');
        if (text.front() != '[' || end == text.npos) return false;
        const std::string_view tag = text.substr(1, end - 1);
        Color                  next;
        if (tag == "-") {
            // A closing tag without a colour to end is still taken off.
            if (!colors.empty()) colors.pop_back();
        } else if (ReadHexColor(tag, next)) {
            colors.push_back(next);
        } else if (tag.starts_with("url=")) {
            link = static_cast<int>(targets.size());
            targets.emplace_back(tag.substr(4));
        } else if (tag == "/url") {
            link = -1;
        } else {
            return false;
        }
        text.remove_prefix(end + 1);
        return true;
    }
};

// These take part in shaping and line breaking, but no glyph is placed for them.
bool IsInvisible(char32_t c) {
    return c == ' ' || (c >= 0x200B && c <= 0x200F) || (c >= 0x2060 && c <= 0x2064) || (c >= 0xFE00 && c <= 0xFE0F);
}
/// Marks, joiners and variation selectors belong to the character before them.
bool IsAttached(char32_t c) { return (c >= 0x300 && c < 0x370) || (c != ' ' && IsInvisible(c)); }

/// Scripts without spaces between words: lines may break at every character.
bool BreaksAnywhere(char32_t c) {
    return (c >= 0x2E80 && c < 0xA4D0) || (c >= 0xF900 && c < 0xFB00) || (c >= 0xFF00 && c < 0xFFF0) ||
           (c >= 0x20000 && c < 0x40000);
}
bool StartsNoLine(char32_t c) {
    constexpr std::u32string_view Closing =
        U"!%),.:;?]}…、。〉》」』】〕〗ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮー々！％），．：；？］｝～";
    return Closing.find(c) != Closing.npos;
}
bool EndsNoLine(char32_t c) { return std::u32string_view(U"([{〈《「『【〔〖（［｛").find(c) != std::u32string_view::npos; }

bool IsHiragana(char32_t c) { return c >= 0x3041 && c <= 0x309F; }
bool IsKatakana(char32_t c) { return c >= 0x30A1 && c <= 0x30FE; }
bool IsHan(char32_t c) { return c == U'々' || (c >= 0x3400 && c < 0xA000); }

// The order matters: the refusals stand before the last line, which would allow a break next to
// any Chinese or Japanese character.
bool MayBreakBetween(char32_t before, char32_t after) {
    if (IsKatakana(before) && IsKatakana(after)) return false;  // words from abroad
    // A break comes after a blank, not before it, so blanks end up at the end of a line, where
    // they can be dropped.
    if (after == ' ') return false;
    if (before == ' ') return !StartsNoLine(after) && after != U'—';  // French has a blank before its marks
    // The zero width space marks a place where a break is wanted.
    if (before == 0x200B) return true;
    if (StartsNoLine(after) || EndsNoLine(before) || IsAttached(after)) return false;
    return before == '-' || BreaksAnywhere(before) || BreaksAnywhere(after);
}

/// Japanese has no spaces, but its words can be told: they begin in Chinese letters or katakana, and end in hiragana, as do the
/// small words behind them. Polite ones have a hiragana letter in front.
bool SplitsJapaneseWord(char32_t before, char32_t after, char32_t next) {
    // True where a break would tear a word: before the hiragana in 食べ, between the two letters of
    // 日本, and behind the polite letter in お茶. A break before that お stays possible, as `next`
    // shows what it belongs to.
    constexpr std::u32string_view Pauses = U" 、。！？…：・", Polite = U"おご";
    const auto isPolite = [&](char32_t c, char32_t word) { return Polite.find(c) != Polite.npos && IsHan(word); };
    if (Pauses.find(before) != Pauses.npos) return false;
    if (IsHiragana(after)) return !isPolite(after, next);
    return IsHan(after) && (IsHan(before) || (before >= '0' && before <= '9') || isPolite(before, after));
}

/// Adds the glyphs of characters that share a font file.
void Shape(std::span<const Character> text, size_t begin, size_t end, bool tabular, std::vector<Shaped>& glyphs) {
    // Buffer and codes are kept between calls, so two calls must not run at the same time.
    static hb_buffer_t*          buffer = hb_buffer_create();
    static std::vector<uint32_t> codes;
    const FontFile*              file = text[begin].file;
    codes.clear();
    for (size_t i = begin; i < end; ++i) codes.push_back(text[i].code);
    hb_buffer_clear_contents(buffer);
    hb_buffer_add_codepoints(buffer, codes.data(), static_cast<int>(codes.size()), 0, static_cast<int>(codes.size()));
    // Finds script and direction from the characters, so it has to follow adding them.
    hb_buffer_guess_segment_properties(buffer);
    static const hb_feature_t EqualDigits{HB_TAG('t', 'n', 'u', 'm'), 1, HB_FEATURE_GLOBAL_START, HB_FEATURE_GLOBAL_END};
    hb_font_t*                font = file->Handles().shaper;
    hb_shape(font, buffer, &EqualDigits, tabular ? 1 : 0);

    unsigned   count     = 0;
    const auto infos     = hb_buffer_get_glyph_infos(buffer, &count);
    const auto positions = hb_buffer_get_glyph_positions(buffer, &count);
    // The shaper measures in the font's own units; this turns them into parts of the font size.
    const auto unit      = 1 / static_cast<float>(file->Handles().face->units_per_EM);
    // After shaping, `codepoint` holds the glyph's index in the font, and `cluster` the place in
    // this run, to which `begin` is added. A ligature of several characters has one glyph and one
    // cluster.
    for (unsigned i = 0; i < count; ++i)
        glyphs.push_back({file, infos[i].codepoint, static_cast<uint32_t>(begin) + infos[i].cluster,
                          static_cast<float>(positions[i].x_advance) * unit, static_cast<float>(positions[i].x_offset) * unit,
                          static_cast<float>(positions[i].y_offset) * unit});
}

}  // namespace

// Cheap to call again and again: nothing happens while the block and the fonts are the same.
void TextLayout::Update(const TextBlock& newBlock) {
    if (revision == Font::Revision() && newBlock == block) return;
    block    = newBlock;
    revision = Font::Revision();
    LayOut();
}

void TextLayout::LayOut() {
    glyphs.clear();
    links.clear();
    print.reset();
    fontSize             = block.size;
    lines                = 0;
    size                 = {};
    // The file whose measures set the line height. If the font has none of its own, it is the
    // fallback that has a blank; without either, the layout stays empty with size zero.
    const FontFile* base = !block.font ? nullptr : block.font->File() ? block.font->File().get() : FileFor(*block.font, ' ');
    if (!base) return;

    std::vector<Character> text;
    Markup                 markup;
    for (std::string_view rest = block.text; !rest.empty();) {
        if (block.markup && markup.Take(rest)) continue;
        char32_t code = TakeCodePoint(rest);
        if (code == '\r') continue;
        if (code == '\t') code = ' ';
        // A mark stays in the file of its letter even if that file lacks it, since characters in
        // different files are shaped apart and could not combine.
        const FontFile* file = IsAttached(code) && !text.empty() ? text.back().file : FileFor(*block.font, code);
        // Line breaks and invisible characters need no glyph, but must stay in the text for their
        // effect on the lines.
        if (!file && (code == '\n' || IsInvisible(code))) file = base;
        if (!file) continue;  // an emoji in a name: rather nothing than a box
        const bool isColored = !markup.colors.empty();
        text.push_back({code, isColored ? markup.colors.back() : Color(), isColored, markup.link, file});
    }

    std::vector<Shaped> shaped;
    for (size_t begin = 0, end; begin < text.size(); begin = end) {
        end = begin + 1;
        if (text[begin].code == '\n') {
            // An empty glyph stands for the line break, so that codeOf finds it among the shaped
            // ones; it never becomes part of a line.
            shaped.push_back({text[begin].file, 0, static_cast<uint32_t>(begin), 0, 0, 0});
            continue;
        }
        while (end < text.size() && text[end].file == text[begin].file && text[end].code != '\n') ++end;
        Shape(text, begin, end, block.font->IsTabular(), shaped);
    }

    const Vec2 spacing   = block.font->Spacing();
    // Spacing is in pixels and does not shrink with the letters. Marks without an advance get
    // none, or they would push the next letter away.
    const auto advance   = [&](const Shaped& glyph) { return glyph.advance > 0 ? glyph.advance * fontSize + spacing.x : 0; };
    const auto codeOf    = [&](size_t glyph) { return text[shaped[glyph].character].code; };
    // The widest line at the present font size if only the text's own line breaks count.
    const auto fullWidth = [&] {
        float widest = 0, width = 0;
        for (size_t i = 0; i < shaped.size(); ++i) {
            width  = codeOf(i) == '\n' ? 0 : width + advance(shaped[i]);
            widest = std::max(widest, width);
        }
        return widest;
    };
    bool wraps = block.sizing == Sizing::Wrap && block.width > 0;
    if ((block.sizing == Sizing::Shrink || block.sizing == Sizing::Cut) && block.width > 0) {
        if (const float width = fullWidth(); width > block.width) {
            // in half pixels, so that few sizes of each letter are painted
            const float smallest = block.size * SmallestShrink;
            // A text 230 wide at size 20 in a width of 200 would need 17.39, and gets 17.
            fontSize             = std::max(std::floor(block.size * block.width / width * 2) / 2, smallest);
            // Measured again, because the limit may have been reached and the letter spacing has
            // not shrunk.
            wraps                = fullWidth() > block.width;
        }
    }
    if (wraps && block.sizing == Sizing::Cut) {
        size_t      end  = 0;
        const float room = block.width - fontSize;  // the dots are narrower than that
        // Stops at the first glyph that does not fit into the room.
        for (float width = 0; end < shaped.size() && (width += advance(shaped[end])) <= room;) ++end;
        // If not even one glyph fits, the text is wrapped instead.
        if (end > 0) {
            const std::string whole = block.text;
            std::u32string    start;
            for (size_t i = 0; i < shaped[end].character; ++i) start += text[i].code;
            while (start.ends_with(U' ')) start.pop_back();
            // The shortened text goes through the whole layout again. The full one is put back
            // afterwards, so that Update still recognises the caller's block as unchanged.
            block.text = ToUtf8(start) + "…";
            LayOut();
            block.text = whole;
            return;
        }
    }

    // A range of shaped glyphs, `end` not included. Blanks at which a line was wrapped lie between
    // its end and the next begin.
    struct Line {
        size_t begin, end;
        float  width;
    };
    // Hiragana is the sign of Japanese; Chinese texts have none and may break between any two
    // letters. The lambdas see later changes to both flags.
    bool       splitsWords = false, keepsJapanese = std::ranges::any_of(text, [](auto&one) { return IsHiragana(one.code); });
    const auto mayBreak = [&](size_t i) {
        const char32_t before = codeOf(i - 1), after = codeOf(i), next = i + 1 < shaped.size() ? codeOf(i + 1) : 0;
        return MayBreakBetween(before, after) && !(keepsJapanese && SplitsJapaneseWord(before, after, next));
    };
    // Fills each row as far as it goes. It also sets splitsWords, which therefore speaks of the
    // latest call only.
    const auto breakLines = [&](float room) {
        std::vector<Line> rows;
        splitsWords = false;
        for (size_t begin = 0; begin < shaped.size();) {
            Line   row{begin, begin, 0};
            // 0 means no break yet, which is unambiguous as breaks lie behind the row's first
            // glyph.
            size_t next = shaped.size(), lastBreak = 0;
            float  width = 0, widthAtBreak = 0;
            for (size_t i = begin;; ++i) {
                if (i == shaped.size() || codeOf(i) == '\n') {
                    row.end = i, row.width = width, next = i + 1;
                    break;
                }
                if (i > begin && mayBreak(i)) lastBreak = i, widthAtBreak = width;
                const float after = width + advance(shaped[i]);
                // Blanks may hang over the edge, and the first glyph of a row stays even if it is
                // too wide, so that every row moves on. With letters 10 wide and a room of 45, "ab
                // cd" breaks at the d, goes back to the c, and the first row is left with "ab" and
                // width 20.
                if (wraps && after > room + 0.01f && codeOf(i) != ' ' && i > begin) {
                    splitsWords |= lastBreak == 0;
                    row.end = next = lastBreak ? lastBreak : i;
                    row.width      = lastBreak ? widthAtBreak : width;
                    while (row.end > begin && codeOf(row.end - 1) == ' ') row.width -= advance(shaped[--row.end]);
                    break;
                }
                width = after;
            }
            rows.push_back(row);
            begin = next;
        }
        return rows;
    };
    std::vector<Line> rows = breakLines(block.width);
    if (keepsJapanese && rows.size() > 1) {
        // Kept now, since the next call overwrites splitsWords.
        const bool isTight = splitsWords;
        const auto whole   = std::exchange(rows, {});
        keepsJapanese      = false;
        rows               = breakLines(block.width);
        // Whole Japanese words are kept if that tears none and needs no more lines than breaking
        // freely; otherwise the free rule also holds for the calls below.
        keepsJapanese      = !isTight && whole.size() == rows.size();  // not at the price of a line
        if (keepsJapanese) rows = whole;
    }
    // Words torn apart make the text smaller in half pixels until they fit or about half the size
    // is reached. The advances follow fontSize, so only the lines are broken anew.
    while (splitsWords && block.sizing == Sizing::Shrink && fontSize > block.size * SmallestWord) {
        fontSize -= 0.5f;
        rows = breakLines(block.width);
    }
    const bool isCentred = block.align == Align::Center;
    if (wraps && !splitsWords && rows.size() > 1 && (isCentred || rows.back().width * 3 < block.width))  // no last word alone
        for (float narrow = 0, wide = block.width; wide - narrow > 4;) {
            // Halves the range to find the narrowest room with the same number of lines, which
            // evens them out. A width of 200 takes six tries. Text that is not centred must also
            // not end in a line longer than its first.
            const float middle = (narrow + wide) / 2;
            auto        tried  = breakLines(middle);
            const bool  isEven = isCentred || tried.back().width <= tried.front().width;
            const bool  fits   = tried.size() == rows.size() && !splitsWords && isEven;
            if (fits) rows = std::move(tried);
            (fits ? wide : narrow) = middle;
        }
    // An empty text is one line high, and a line break at the end opens an empty last line, which
    // breakLines does not add.
    if (rows.empty() || text.back().code == '\n') rows.push_back({shaped.size(), shaped.size(), 0});

    // The font's own measures count for all lines, so that a name in another script does not move its neighbours. They
    // are whole pixels, so that lines of one font and size stand alike.
    const float ascent = std::round(base->Ascent() * fontSize), descent = std::round(base->Descent() * fontSize);
    // The line height is given for the block's size and shrinks along: 30 at size 20 becomes 24 at
    // size 16. The spacing is added unscaled.
    const float height = (block.lineHeight > 0 ? block.lineHeight * fontSize / block.size : ascent + descent) + spacing.y;
    lines              = static_cast<int>(rows.size());
    for (const Line& row : rows) size.x = std::max(size.x, row.width);
    size.y = height * static_cast<float>(lines);

    const float part = block.align == Align::Left ? 0 : block.align == Align::Center ? 0.5f : 1;
    glyphs.reserve(shaped.size());
    for (size_t r = 0; r < rows.size(); ++r) {
        // The letters stand in the middle of the line's height: with height 30, ascent 16 and
        // descent 4, the baseline is 21 below the top.
        const float top = -height * static_cast<float>(r), baseline = top - (height - ascent - descent) / 2 - ascent;
        // Lines are aligned within the widest one here, and the whole text within its box by
        // TopLeftIn.
        float       pen  = (size.x - rows[r].width) * part;
        // Starts anew in each row, so that a link over two lines gets an area in both.
        int         link = -1;
        for (size_t i = rows[r].begin; i < rows[r].end; ++i) {
            const Shaped&    one       = shaped[i];
            const Character& character = text[one.character];
            const float      width     = advance(one);
            if (character.link >= 0) {
                if (character.link != link)
                    links.push_back({{pen, top - height, 0, height}, markup.targets[static_cast<size_t>(character.link)]});
                // The area grows with each glyph of the link, blanks included.
                links.back().area.width = pen + width - links.back().area.x;
            }
            link = character.link;
            if (!IsInvisible(character.code))
                glyphs.push_back({one.file, one.index,
                                  Vec2{pen + one.x * fontSize, baseline + one.y * fontSize} + block.font->Offset(),
                                  character.color, character.isColored});
            // Invisible characters move the pen too, which is how blanks get their room.
            pen += width;
        }
    }
}

// Always centred in height: a text 40 high in a box from 0 to 100 has its top at 70.
Vec2 TextLayout::TopLeftIn(Rect box) const {
    const float part = block.align == Align::Left ? 0 : block.align == Align::Center ? 0.5f : 1;
    return {box.x + (box.width - size.x) * part, box.y + (box.height + size.y) / 2};
}

// The point must be in the same coordinates as the box. Empty if no link is there.
std::string TextLayout::LinkAt(Rect box, Vec2 point) const {
    const Vec2 inside = point - TopLeftIn(box);
    for (const Link& link : links)
        if (link.area.Contains(inside)) return link.target;
    return {};
}

// Measures the text before the caret on its own, at the size already found and without fitting it
// again. `bytes` counts in the block's UTF-8 text, tags included, and must not exceed its length.
// The result is the width of the widest line, so it is a caret position only in a text of one
// line.
float TextLayout::CaretAt(size_t bytes) const {
    TextBlock  before = block;
    TextLayout measured;
    before.text   = block.text.substr(0, bytes);
    before.size   = fontSize;
    before.sizing = Sizing::Free;
    measured.Update(before);
    return measured.Size().x;
}

}  // namespace engine
