// A picture in memory.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

struct Image {
    int                   width = 0, height = 0;
    std::vector<uint32_t> pixels;  ///< row by row from the top: red in the lowest byte, alpha in the highest, premultiplied
};

/// From the bytes of a PNG, JPEG or WebP file; none if they are no picture. Any thread.
std::optional<Image> DecodeImage(std::string_view file);
/// Half as wide and high, each pixel being the mean of four.
Image Halved(const Image& image);
/// The bytes of a PNG file, for pictures without transparency.
std::string EncodePng(const Image& image);

}  // namespace engine
