/*
 * Turns bytes into Base64 text and back in groups of 24 bits, three bytes against four digits. The
 * writer indexes the alphabet directly, the reader goes through a reverse table that is built from
 * it at compile time.
 */
#include "engine/formats/Base64.h"

namespace engine {

static constexpr std::string_view Digits = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

static constexpr auto Values = [] {
    std::array<int8_t, 256> values{};
    values.fill(-1);
    for (size_t i = 0; i < Digits.size(); ++i) values[static_cast<uint8_t>(Digits[i])] = static_cast<int8_t>(i);
    values[' '] = values['+'];
    return values;
}();

std::string ToBase64(std::string_view bytes) {
    std::string text;
    // Rounded up to whole groups: 4 bytes need (4 + 2) / 3 * 4 = 8 characters.
    text.reserve((bytes.size() + 2) / 3 * 4);
    for (size_t i = 0; i < bytes.size(); i += 3) {
        const auto byte  = [&](size_t k) { return i + k < bytes.size() ? static_cast<uint8_t>(bytes[i + k]) : 0u; };
        const auto group = byte(0) << 16 | byte(1) << 8 | byte(2);
        const auto left  = bytes.size() - i;
        text += Digits[group >> 18];
        text += Digits[group >> 12 & 63];
        // A lone last byte gives two digits and two =, as M gives TQ==; two bytes give three
        // digits and one =.
        text += left > 1 ? Digits[group >> 6 & 63] : '=';
        text += left > 2 ? Digits[group & 63] : '=';
    }
    return text;
}

std::optional<std::string> FromBase64(std::string_view text) {
    std::string bytes;
    bytes.reserve(text.size() / 4 * 3);
    uint32_t group = 0;
    int      count = 0, padding = 0;
    for (const char c : text) {
        if (c == '\r' || c == '\n') continue;
        const int value = Values[static_cast<uint8_t>(c)];
        // A = may only be third or fourth in its group, and once one has come no digit may follow.
        if (c == '=' ? count % 4 < 2 : value < 0 || padding) return {};
        padding += c == '=';
        group = group << 6 | (c == '=' ? 0u : static_cast<uint32_t>(value));
        if (++count % 4) continue;
        bytes += static_cast<char>(group >> 16);
        bytes += static_cast<char>(group >> 8);
        bytes += static_cast<char>(group);
    }
    // Digits that fill no whole group mean that the text was cut off.
    if (count % 4) return {};
    while (padding-- > 0) bytes.pop_back();
    return bytes;
}

}  // namespace engine
