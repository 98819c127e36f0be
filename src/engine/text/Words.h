// Texts that people write, taken apart.
#pragma once

#include <algorithm>
#include <string_view>

namespace engine {

/// The text without blanks, tabs and line breaks at its ends.
inline std::string_view Trimmed(std::string_view text) {
    constexpr std::string_view Blanks = " \t\r\n";
    const size_t               first  = text.find_first_not_of(Blanks);
    return first == text.npos ? std::string_view() : text.substr(first, text.find_last_not_of(Blanks) - first + 1);
}

/// Takes off what stands before the next mark, without the blanks in front of it; empty when nothing is left.
inline std::string_view TakeWord(std::string_view& text, char mark = ' ') {
    text.remove_prefix(std::min(text.find_first_not_of(' '), text.size()));
    const size_t           end  = std::min(text.find(mark), text.size());
    const std::string_view word = text.substr(0, end);
    text.remove_prefix(std::min(end + 1, text.size()));
    return word;
}

}  // namespace engine
