#include "engine/canvas/Sprites.h"

#include "engine/log/Log.h"
#include "engine/templates/Resources.h"

#include <SDL_image.h>

#include <deque>
#include <sstream>

namespace engine {

void SpriteSheet::Prepare() {
    if (width == 0 && !decoding.valid()) decoding = std::async(std::launch::async, [this] { Decode(); });
}

const SpriteSheet& SpriteSheet::Decoded() {
    Prepare();
    if (decoding.valid()) decoding.get();
    return *this;
}

void SpriteSheet::Decode() {
    width = height = 1;
    pixels.assign(1, 0);
    const auto   file  = Resources::FindFile(path, {".webp", ".png"});
    SDL_Surface* found = file ? IMG_Load(file->c_str()) : nullptr;
    SDL_Surface* plain = found ? SDL_ConvertSurfaceFormat(found, SDL_PIXELFORMAT_RGBA32, 0) : nullptr;
    if (plain) {
        width = plain->w, height = plain->h;
        pixels.resize(static_cast<size_t>(width) * static_cast<size_t>(height));
        for (int y = 0; y < height; ++y) {
            const auto* from = static_cast<const uint8_t*>(plain->pixels) + y * plain->pitch;
            uint32_t*   to   = &pixels[static_cast<size_t>(y) * static_cast<size_t>(width)];
            for (int x = 0; x < width; ++x, from += 4) {
                const uint32_t alpha = from[3];
                to[x] = (from[0] * alpha + 127) / 255 | (from[1] * alpha + 127) / 255 << 8 | (from[2] * alpha + 127) / 255 << 16 | alpha << 24;
            }
        }
    } else {
        LogError("the sprites of ", path, " cannot be read and will be missing");
    }
    SDL_FreeSurface(plain);
    SDL_FreeSurface(found);
}

/// res/art/sprites.txt has a line for each: name sheet x y width height.
static std::map<std::string, SpriteArt, std::less<>> ReadIndex() {
    IMG_Init(IMG_INIT_WEBP | IMG_INIT_PNG);
    static std::deque<SpriteSheet>                sheets;
    std::map<std::string, SpriteArt, std::less<>> index;
    const auto                                    text = Resources::ReadText("art/sprites.txt");
    if (!text) LogError("art/sprites.txt is missing: no sprite will be drawn");
    std::istringstream lines(text.value_or(""));
    for (std::string line; std::getline(lines, line);) {
        std::istringstream words(line.substr(0, line.find('#')));
        std::string        name, sheet;
        SpriteArt          art;
        if (!(words >> name >> sheet >> art.x >> art.y >> art.width >> art.height) || art.width <= 0 || art.height <= 0) continue;
        const auto place = std::find_if(sheets.begin(), sheets.end(), [&](const SpriteSheet& one) { return one.Path() == "art/" + sheet; });
        art.sheet        = place == sheets.end() ? &sheets.emplace_back("art/" + sheet) : &*place;
        art.size         = {static_cast<float>(art.width), static_cast<float>(art.height)};
        index[name]      = art;
    }
    return index;
}

const SpriteArt* SpriteArt::Find(std::string_view name) {
    static const auto index = ReadIndex();
    const auto        found = index.find(name);
    if (found == index.end()) return nullptr;
    found->second.sheet->Prepare();
    return &found->second;
}

}  // namespace engine
