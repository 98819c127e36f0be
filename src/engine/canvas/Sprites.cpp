/*
 * Finds sprites by name and decodes their sheets on other threads. The index is read once, at the
 * first question for a name, and creates one sheet for each picture file it mentions.
 * SpriteArt::Find starts the decoding early, Decoded waits for it, and ForgetUnused drops the
 * pixels of sheets not asked for lately; the next Prepare decodes those again.
 */
#include "engine/canvas/Sprites.h"

#include "engine/log/Log.h"
#include "engine/loop/Time.h"
#include "engine/storage/Files.h"
#include "engine/templates/Resources.h"
#include "engine/widgets/Named.h"

#include <deque>
#include <sstream>

namespace engine {

// A deque, as emplace_back leaves its elements where they are: every SpriteArt points to its
// sheet.
static std::deque<SpriteSheet> sheets;

void SpriteSheet::ForgetUnused() {
    constexpr float Kept = 3;  // seconds
    for (SpriteSheet& sheet : sheets) {
        if (Time::Real() - sheet.used < Kept) continue;
        sheet.image    = Image();
        sheet.decoding = {};
    }
}

void SpriteSheet::Prepare() {
    used = Time::Real();
    // Already decoded, or on its way: no second task is started.
    if (image.width > 0 || decoding.valid()) return;
    decoding = std::async(std::launch::async, [file = Resources::FindFile(path, {".webp", ".png"}).value_or(path)] {
        auto image = DecodeImage(Files::Read(file).value_or(""));
        if (!image) LogError("the sprites of ", file, " cannot be read and will be missing");
        return image ? std::move(*image) : Image{1, 1, {0}};
    });
}

const Image& SpriteSheet::Decoded() {
    Prepare();
    if (decoding.valid()) image = decoding.get();
    return image;
}

/// res/art/sprites.txt has a line for each: name sheet x y width height.
static std::map<std::string, SpriteArt, std::less<>> ReadIndex() {
    std::map<std::string, SpriteArt, std::less<>> index;
    const auto                                    text = Resources::ReadText("art/sprites.txt");
    if (!text) LogError("art/sprites.txt is missing: no sprite will be drawn");
    std::istringstream lines(text.value_or(""));
    for (std::string line; std::getline(lines, line);) {
        std::istringstream words(line.substr(0, line.find('#')));
        std::string        name, sheet;
        SpriteArt          art;
        if (!(words >> name >> sheet >> art.x >> art.y >> art.width >> art.height) || art.width <= 0 || art.height <= 0) continue;
        // Sprites of one file share a sheet. The line "coin ui 0 64 32 32" looks for "art/ui" and
        // adds it only if no earlier line did.
        const auto place =
            std::find_if(sheets.begin(), sheets.end(), [&](const SpriteSheet& one) { return one.Path() == "art/" + sheet; });
        art.sheet   = place == sheets.end() ? &sheets.emplace_back("art/" + sheet) : &*place;
        art.size    = {static_cast<float>(art.width), static_cast<float>(art.height)};
        index[name] = art;
    }
    return index;
}

static const auto& Index() {
    static const auto index = ReadIndex();
    return index;
}

bool IsKnown(std::string_view name, const SpriteArt*) { return Index().contains(name); }

const SpriteArt* SpriteArt::Find(std::string_view name) {
    const auto found = Index().find(name);
    if (found == Index().end()) return nullptr;
    // Asking for a name counts as use and gives the decoding a head start before Decoded has to
    // wait.
    found->second.sheet->Prepare();
    return &found->second;
}

}  // namespace engine
