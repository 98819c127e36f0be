/*
 * Wraps the engine's packing functions for callers that hold texts or bytes, converting between
 * the two around each call. A packed text comes out as Base64, packed bytes stay binary.
 */
#include "net/web/Compressor.h"

#include "engine/formats/Base64.h"
#include "engine/formats/Zip.h"

namespace bowling {

// 67108864 bytes, or 64 MiB: the limit passed along when unpacking.
static constexpr size_t Largest = 64 << 20;

// Only a view: the bytes must outlive it.
static std::string_view Text(std::span<const uint8_t> bytes) {
    return {reinterpret_cast<const char*>(bytes.data()), bytes.size()};
}
static std::vector<uint8_t> Bytes(const std::string& text) { return {text.begin(), text.end()}; }

std::string Compressor::Compress(std::string_view text) { return engine::ToBase64(engine::Compress(text)); }

std::vector<uint8_t> Compressor::Compress(std::span<const uint8_t> bytes) { return Bytes(engine::Compress(Text(bytes))); }

std::optional<std::vector<uint8_t>> Compressor::Decompress(std::span<const uint8_t> packed) {
    const auto unpacked = engine::Decompress(Text(packed), Largest);
    return unpacked ? std::optional(Bytes(*unpacked)) : std::nullopt;
}

}  // namespace bowling
