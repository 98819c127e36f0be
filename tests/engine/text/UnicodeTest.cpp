/*
 * Checks the conversion between UTF-8, UTF-16 and code points, the replacement of invalid input,
 * and the comparison of names regardless of capitals. Valid text has to survive the way there and
 * back unchanged. Invalid text is never refused by the conversions, but gets U+FFFD in the place
 * of what cannot be read.
 */
#include "engine/text/Unicode.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

TEST(Unicode, GoesThereAndBack) {
    // The characters take 1, 2, 3, 4 and 4 bytes. The last two need surrogate pairs in UTF-16, and
    // the last is the highest code point there is.
    const std::string text = "aé한\U0001F3B3\U0010FFFF";
    EXPECT_EQ(ToCodePoints(text), U"aé한\U0001F3B3\U0010FFFF");
    EXPECT_EQ(ToUtf16(text), u"aé한\U0001F3B3\U0010FFFF");
    EXPECT_EQ(ToUtf8(ToCodePoints(text)), text);
    EXPECT_EQ(ToUtf8(ToUtf16(text)), text);
    // U+FFFD may stand in valid text, so finding it after decoding does not prove that the bytes
    // were wrong.
    EXPECT_TRUE(IsUtf8(text + "\uFFFD"));
}

TEST(Unicode, ReplacesWhatIsInvalid) {
    // Each unreadable byte gives one mark, also in sequences that are cut off, longer than needed,
    // surrogates (ed a0 80) or beyond U+10FFFF (f4 90 80 80). A letter after a lone first byte is
    // kept. The question marks stand for U+FFFD.
    for (const auto& [bytes, read] : std::vector<std::pair<std::string, std::string>>{{"a\xffz", "a?z"},
                                                                                      {"\xc3", "?"},
                                                                                      {"\xc3z", "?z"},
                                                                                      {"\xc0\x80", "??"},
                                                                                      {"\xe0\x80\x80", "???"},
                                                                                      {"\xed\xa0\x80", "???"},
                                                                                      {"\xf4\x90\x80\x80", "????"},
                                                                                      {"\xe2\x82", "??"}}) {
        EXPECT_FALSE(IsUtf8(bytes));
        std::u32string expected;
        for (const char c : read) expected += c == '?' ? U'\uFFFD' : static_cast<char32_t>(c);
        EXPECT_EQ(ToCodePoints(bytes), expected);
    }
    // The two halves of a pair are separated by a letter, so neither can be read.
    EXPECT_EQ(ToUtf8(std::u16string{0xD83C, u'a', 0xDFB3}), "\uFFFDa\uFFFD");
}

TEST(Unicode, NamesAreSoughtAndOrderedWithoutCapitals) {
    // Both small forms of sigma become one. ẞ becomes a single ß, and the Turkish İ and ı stay as
    // they are.
    for (const auto& [text, folded] : std::vector<std::pair<std::string, std::string>>{{"AZ[az", "az[az"},
                                                                                       {"ÀÉŒŞ", "àéœş"},
                                                                                       {"ΣΑΣ ς", "σασ σ"},
                                                                                       {"ЖЁ", "жё"},
                                                                                       {"ẞß", "ßß"},
                                                                                       {"İı", "İı"},
                                                                                       {"한글 日本", "한글 日本"}})
        EXPECT_EQ(FoldCase(text), folded);
    std::vector<std::string> names = {"b", "A", "aa", "B", "", "a", "é", "z", "É1"};
    // Names that differ just in capitals still need a fixed order, here "A" before "a", because
    // std::sort may swap equal elements. Accented letters come after z.
    std::sort(names.begin(), names.end(), [](const auto& a, const auto& b) { return CompareNames(a, b) < 0; });
    EXPECT_EQ(names, (std::vector<std::string>{"", "A", "a", "aa", "B", "b", "z", "é", "É1"}));
}

}  // namespace
