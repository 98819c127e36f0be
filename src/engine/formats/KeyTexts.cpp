/*
 * Cuts the input into lines and each line at its first =, so a text may hold further ones. Pairs
 * keep their order and repeated keys stay. Escapes are resolved after trimming, so a line break
 * written as \n at the end survives.
 */
#include "engine/formats/KeyTexts.h"

#include "engine/text/Words.h"

namespace engine {

static std::string Unescaped(std::string_view text) {
    std::string plain;
    plain.reserve(text.size());
    for (size_t i = 0; i < text.size(); ++i) {
        // A backslash at the very end has nothing behind it and stays.
        const char next = i + 1 < text.size() ? text[i + 1] : '\0';
        const bool mark = text[i] == '\\' && (next == 'n' || next == '\\');
        plain += mark ? (next == 'n' ? '\n' : '\\') : text[i];
        i += mark;
    }
    return plain;
}

std::vector<std::pair<std::string, std::string>> ReadKeyTexts(std::string_view lines) {
    std::vector<std::pair<std::string, std::string>> pairs;
    while (!lines.empty()) {
        // The last line may lack its line break; it then ends with the input.
        const size_t           end   = std::min(lines.find('\n'), lines.size());
        const std::string_view line  = Trimmed(lines.substr(0, end));
        const size_t           equal = line.find('=');
        lines.remove_prefix(std::min(end + 1, lines.size()));
        if (line.starts_with('#') || equal == line.npos) continue;
        pairs.emplace_back(Trimmed(line.substr(0, equal)), Unescaped(Trimmed(line.substr(equal + 1))));
    }
    return pairs;
}

}  // namespace engine
