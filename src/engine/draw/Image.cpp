/*
 * Unpacks picture files through SDL_image into premultiplied pixels, halves pictures and writes
 * them as PNG. Decoding reads the size from the head of the file first, so that what is too large
 * is refused before memory is spent on it. Each result owns its pixels or bytes and shares none
 * with the input. A failure gives an empty optional or an empty string.
 */
#include "engine/draw/Image.h"

#include <SDL_image.h>
#include <malloc.h>

#include <mutex>

namespace engine {

/// Width and height as the head of a PNG, JPEG or WebP file announces them; 0 for anything else.
static std::pair<uint32_t, uint32_t> AnnouncedSize(std::string_view file) {
    // Bytes past the end read as 0, so a file that is cut off needs no other checks: it announces
    // 0 or ends the search below.
    const auto byte   = [&](size_t at) { return at < file.size() ? static_cast<uint8_t>(file[at]) : uint32_t{0}; };
    const auto big    = [&](size_t at) { return byte(at) << 8 | byte(at + 1); };
    const auto little = [&](size_t at) { return byte(at) | byte(at + 1) << 8; };
    if (file.starts_with("\x89PNG")) return {big(16) << 16 | big(18), big(20) << 16 | big(22)};
    if (file.starts_with("RIFF")) {
        // The fourth letter of the chunk's name tells the kinds of WebP apart. X and L store each
        // side less one, L in 14 bits each: 639 | 479 << 14 means 640 by 480.
        const uint32_t kind = byte(15), packed = little(21) | little(23) << 16;
        if (kind == 'X') return {1 + (little(24) | byte(26) << 16), 1 + (little(27) | byte(29) << 16)};
        if (kind == 'L') return {1 + (packed & 0x3FFF), 1 + (packed >> 14 & 0x3FFF)};
        return {little(26) & 0x3FFF, little(28) & 0x3FFF};
    }
    if (!file.starts_with("\xFF\xD8")) return {};
    // Goes from segment to segment. The length counts its own two bytes but not the mark: a
    // segment at 2 with length 16 leads to 20.
    for (size_t at = 2; at < file.size(); at += 2 + big(at + 2)) {
        while (byte(at + 1) == 0xFF) ++at;  // fill bytes
        const uint32_t mark = byte(at + 1);
        // C0 to CF start a frame, except C4, C8 and CC, which have other uses. The height stands
        // before the width.
        if (mark >= 0xC0 && mark <= 0xCF && mark != 0xC4 && mark != 0xC8 && mark != 0xCC) return {big(at + 7), big(at + 5)};
    }
    return {};
}

std::optional<Image> DecodeImage(std::string_view file) {
    // Pictures come from outside too, and a small file may unpack to more than the machine has memory.
    constexpr uint32_t LargestSide = 8192;
    const auto [width, height]     = AnnouncedSize(file);
    if (width == 0 || height == 0 || width > LargestSide || height > LargestSide) return {};
    static std::once_flag readers;
    // Decoding may run on several threads at once, and none may go on before the readers are set
    // up.
    std::call_once(readers, [] {
        IMG_Init(IMG_INIT_WEBP | IMG_INIT_PNG | IMG_INIT_JPG);
        mallopt(M_MMAP_THRESHOLD, 256 << 10);  // pictures come and go: what they leave behind goes back to the system
    });

    SDL_RWops*   bytes = SDL_RWFromConstMem(file.data(), static_cast<int>(file.size()));
    // The 1 hands the stream over: it is closed even if loading fails.
    SDL_Surface* found = bytes ? IMG_Load_RW(bytes, 1) : nullptr;
    SDL_Surface* plain = found ? SDL_ConvertSurfaceFormat(found, SDL_PIXELFORMAT_RGBA32, 0) : nullptr;
    SDL_FreeSurface(found);
    if (!plain) return {};

    Image image{plain->w, plain->h, {}};
    image.pixels.resize(static_cast<size_t>(image.width) * static_cast<size_t>(image.height));
    uint32_t* to = image.pixels.data();
    for (int y = 0; y < image.height; ++y) {
        // Rows may be padded, so each starts at a multiple of the pitch, not of the width.
        const auto* from = static_cast<const uint8_t*>(plain->pixels) + y * plain->pitch;
        for (int x = 0; x < image.width; ++x, from += 4) {
            // Adding 127 rounds to the nearest: 201 at alpha 128 gives 25855 / 255 = 101, where
            // plain division gives 100.
            const uint32_t alpha = from[3];
            *to++ = (from[0] * alpha + 127) / 255 | (from[1] * alpha + 127) / 255 << 8 | (from[2] * alpha + 127) / 255 << 16 |
                    alpha << 24;
        }
    }
    SDL_FreeSurface(plain);
    return image;
}

Image Halved(const Image& image) {
    Image half{std::max(image.width / 2, 1), std::max(image.height / 2, 1), {}};
    half.pixels.resize(static_cast<size_t>(half.width) * static_cast<size_t>(half.height));
    // A side of one pixel has no neighbour, so the same pixel is counted twice. Of an odd side the
    // last row or column is dropped: 5 becomes 2.
    const int right = image.width > 1 ? 1 : 0, below = image.height > 1 ? image.width : 0;
    uint32_t* to = half.pixels.data();
    for (int y = 0; y < half.height; ++y) {
        const uint32_t* from = image.pixels.data() + y * 2 * image.width;
        for (int x = 0; x < half.width; ++x, from += 2) {
            const uint32_t four[] = {from[0], from[right], from[below], from[below + right]};
            uint32_t       even = 0x00020002, odd = 0x00020002;  // two parts of the colour at a time; halves are rounded up
            // Each part has 16 bits to itself, and 4 * 255 + 2 = 1022 cannot spill into the next.
            // 10, 10, 11 and 11 give 44 >> 2 = 11.
            for (const uint32_t pixel : four) even += pixel & 0x00FF00FF, odd += pixel >> 8 & 0x00FF00FF;
            *to++ = (even >> 2 & 0x00FF00FF) | (odd >> 2 & 0x00FF00FF) << 8;
        }
    }
    return half;
}

std::string EncodePng(const Image& image) {
    // The stream cannot grow, so there is room for the raw pixels, one filter byte for each row,
    // and 64 KiB for the rest.
    std::string  file(image.pixels.size() * 4 + static_cast<size_t>(image.height) + 65536, '\0');
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(const_cast<uint32_t*>(image.pixels.data()), image.width,
                                                              image.height, 32, image.width * 4, SDL_PIXELFORMAT_RGBA32);
    SDL_RWops*   bytes   = SDL_RWFromMem(file.data(), static_cast<int>(file.size()));
    // The 0 keeps the stream open, as its position is needed below to cut the file to its true
    // length.
    const bool   written = surface && bytes && IMG_SavePNG_RW(surface, bytes, 0) == 0;
    file.resize(written ? static_cast<size_t>(SDL_RWtell(bytes)) : 0);
    if (bytes) SDL_RWclose(bytes);
    SDL_FreeSurface(surface);
    return file;
}

}  // namespace engine
