/*
 * Decodes, encodes and compares text one code point at a time. TakeCodePoint() reads UTF-8 and
 * AppendUtf8() writes it; the conversions, the case folding and the name order are loops over one
 * or both. Input that cannot be read turns into U+FFFD instead of an error, so a caller who must
 * tell broken bytes from good ones has to ask IsUtf8().
 */
#include "engine/text/Unicode.h"

namespace engine {

static constexpr char32_t Unknown = 0xFFFD;
static bool               IsSurrogate(char32_t c) { return c >= 0xD800 && c < 0xE000; }

char32_t TakeCodePoint(std::string_view& text) {
    static constexpr char32_t Smallest[] = {0, 0, 0x80, 0x800, 0x10000};  // by length: longer forms than needed are invalid
    const auto                lead       = static_cast<uint8_t>(text.front());
    // The lead byte gives the length: 110xxxxx is 2, 1110xxxx is 3, 11110xxx is 4. A stray
    // continuation byte gets 0 and is bad from the start.
    const size_t              length     = lead < 0x80 ? 1 : lead >> 5 == 6 ? 2 : lead >> 4 == 14 ? 3 : lead >> 3 == 30 ? 4 : 0;
    char32_t                  code       = length == 1 ? lead : lead & (0x7Fu >> length);
    bool                      isGood     = length > 0 && length <= text.size();
    for (size_t i = 1; isGood && i < length; ++i) {
        isGood = (text[i] & 0xC0) == 0x80;
        code   = code << 6 | (text[i] & 0x3F);
    }
    isGood = isGood && code >= Smallest[length] && code <= 0x10FFFF && !IsSurrogate(code);
    // After a bad sequence just one byte goes, so that a good character behind it is still found:
    // E2 41 gives U+FFFD, then A.
    text.remove_prefix(isGood ? length : 1);
    return isGood ? code : Unknown;
}

void AppendUtf8(char32_t code, std::string& text) {
    if (code > 0x10FFFF || IsSurrogate(code)) code = Unknown;
    const auto add = [&](char32_t byte) { text += static_cast<char>(byte); };
    if (code < 0x80) return add(code);
    if (code < 0x800)
        add(0xC0 | code >> 6);
    else if (code < 0x10000)
        add(0xE0 | code >> 12), add(0x80 | (code >> 6 & 0x3F));
    else
        add(0xF0 | code >> 18), add(0x80 | (code >> 12 & 0x3F)), add(0x80 | (code >> 6 & 0x3F));
    add(0x80 | (code & 0x3F));
}

bool IsUtf8(std::string_view bytes) {
    while (!bytes.empty()) {
        const size_t before = bytes.size();
        // A genuine U+FFFD takes three bytes, so it counts as an error only when a single byte was
        // used up.
        if (TakeCodePoint(bytes) == Unknown && before - bytes.size() == 1) return false;
    }
    return true;
}

std::u32string ToCodePoints(std::string_view text) {
    std::u32string codes;
    while (!text.empty()) codes += TakeCodePoint(text);
    return codes;
}
std::string ToUtf8(std::u32string_view codePoints) {
    std::string text;
    for (const char32_t code : codePoints) AppendUtf8(code, text);
    return text;
}

std::u16string ToUtf16(std::string_view text) {
    std::u16string units;
    while (!text.empty()) {
        const char32_t code = TakeCodePoint(text);
        // 0xD7C0 is 0xD800 less 0x40, which takes off the 0x10000: U+1F600 gives 0xD7C0 + 0x7D =
        // 0xD83D, then 0xDE00.
        if (code >= 0x10000) units += static_cast<char16_t>(0xD7C0 + (code >> 10));
        units += static_cast<char16_t>(code >= 0x10000 ? 0xDC00 | (code & 0x3FF) : code);
    }
    return units;
}
std::string ToUtf8(std::u16string_view units) {
    std::string text;
    for (size_t i = 0; i < units.size(); ++i) {
        // Half a pair on its own goes on as it is, and AppendUtf8() makes it U+FFFD.
        const bool isPair = units[i] >> 10 == 0x36 && i + 1 < units.size() && units[i + 1] >> 10 == 0x37;
        AppendUtf8(isPair ? 0x10000u + ((units[i] & 0x3FFu) << 10 | (units[i + 1] & 0x3FFu)) : units[i], text);
        i += isPair;
    }
    return text;
}

static char32_t Fold(char32_t code) {
    struct Run {
        char32_t first, last;
        int      step, distance;
    };
    static constexpr Run Runs[] = {
#include "engine/text/CaseFolding.inc"
    };
    if (code < 0x80) return code >= 'A' && code <= 'Z' ? code + 32 : code;
    // Finds the first run that does not end before the code, which needs the runs sorted and
    // apart. With a step of 2, every second code from first on is shifted.
    const auto run =
        std::lower_bound(std::begin(Runs), std::end(Runs), code, [](const Run& r, char32_t c) { return r.last < c; });
    const bool hits = run != std::end(Runs) && code >= run->first && (code - run->first) % static_cast<char32_t>(run->step) == 0;
    return hits ? static_cast<char32_t>(static_cast<int>(code) + run->distance) : code;
}

std::string FoldCase(std::string_view text) {
    std::string folded;
    folded.reserve(text.size());
    while (!text.empty()) AppendUtf8(Fold(TakeCodePoint(text)), folded);
    return folded;
}

std::strong_ordering CompareNames(std::string_view a, std::string_view b) {
    for (std::string_view restA = a, restB = b; !restA.empty() || !restB.empty();) {
        if (restA.empty() || restB.empty()) return restA.size() <=> restB.size();
        if (const auto order = Fold(TakeCodePoint(restA)) <=> Fold(TakeCodePoint(restB)); order != 0) return order;
    }
    // Names that differ in case alone reach this point; the bytes then decide, so that equal means
    // identical: Ann stands before ann.
    return a <=> b;
}

}  // namespace engine
