// UTF-8 is the form of all texts; these are the ways out and back.
#pragma once

#include <compare>
#include <string>
#include <string_view>

namespace engine {

bool IsUtf8(std::string_view bytes);
/// Takes one character off the front of a text that is not empty; each byte that belongs to none reads as U+FFFD.
char32_t TakeCodePoint(std::string_view& text);
void     AppendUtf8(char32_t codePoint, std::string& text);

std::u32string ToCodePoints(std::string_view text);
std::string    ToUtf8(std::u32string_view codePoints);
std::u16string ToUtf16(std::string_view text);
std::string    ToUtf8(std::u16string_view units);

/// The text as it reads when capitals do not count, the same on every machine: to search in names.
std::string FoldCase(std::string_view text);
/// The order of player names: by folded text, then by the text itself.
std::strong_ordering CompareNames(std::string_view a, std::string_view b);

}  // namespace engine
