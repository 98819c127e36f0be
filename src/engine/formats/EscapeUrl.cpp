/*
 * Escapes byte by byte, so a character of several UTF-8 bytes becomes several groups: é gives
 * %C3%A9.
 */
#include "engine/formats/EscapeUrl.h"

namespace engine {

std::string EscapeUrl(std::string_view text) {
    const auto isPlain = [](char c) {
        return (c >= '0' && c <= '9') || ((c | 32) >= 'a' && (c | 32) <= 'z') ||
               std::string_view("-._~").find(c) != std::string_view::npos;
    };
    std::string escaped;
    for (const char c : text) {
        // Unsigned, so that the shift below gives an index from 0 to 15.
        const auto byte = static_cast<uint8_t>(c);
        if (isPlain(c))
            escaped += c;
        else
            escaped.append({'%', "0123456789ABCDEF"[byte >> 4], "0123456789ABCDEF"[byte & 15]});
    }
    return escaped;
}

}  // namespace engine
