// Long texts and bytes on their way through the web, packed.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <vector>

namespace bowling::Compressor {

/// As Base64.
std::string          Compress(std::string_view text);
std::vector<uint8_t> Compress(std::span<const uint8_t> bytes);
/// None if it is damaged, or holds more than anybody would send.
std::optional<std::vector<uint8_t>> Decompress(std::span<const uint8_t> packed);

}  // namespace bowling::Compressor
