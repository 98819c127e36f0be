#pragma once

#include <cstdint>
#include <cstdio>
#include <span>
#include <string>

namespace bowling {

/// "C5 0B"
inline std::string Hex(std::span<const uint8_t> bytes) {
    std::string text;
    char        byte[4];
    for (uint8_t value : bytes) {
        std::snprintf(byte, sizeof byte, " %02X", value);
        text += byte;
    }
    return text.substr(text.empty() ? 0 : 1);
}

}  // namespace bowling
