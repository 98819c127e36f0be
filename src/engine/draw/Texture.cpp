/*
 * Brings pictures to the graphics card when they are first needed and takes them back when they
 * are not. One from a file is decoded in a thread of its own, and whoever asks for size or handle
 * waits for it in Finish. Handle uploads the pixels, drops them from main memory and keeps the
 * size. ForgetUnseen frees what no Handle call has touched for 1000 frames; the next call reads
 * the file again. Pictures without a path have no such source and stay until they are destroyed.
 */
#include "engine/draw/Texture.h"

#include "engine/log/Log.h"
#include "engine/loop/Time.h"
#include "engine/storage/Files.h"
#include "engine/templates/Resources.h"

#include <GLES3/gl3.h>

namespace engine {

constexpr int LargestShrunk = 512;  // smaller pictures are shown at many sizes and keep halved copies of themselves

/// Those from files that are on the card, and those that wait for somebody to look at them.
static std::vector<Texture*> readAgain, waiting;

Texture::Texture(Image image) : image(std::move(image)) {}
Texture::~Texture() {
    if (handle) glDeleteTextures(1, &handle);
    // The lists hold bare pointers, which must not outlive the texture.
    std::erase(readAgain, this);
    std::erase(waiting, this);
}

std::shared_ptr<Texture> Texture::FromFile(std::string path) {
    // The constructor is private, so make_shared cannot reach it.
    std::shared_ptr<Texture> texture(new Texture);
    texture->path = std::move(path);
    texture->seen = Time::Frame();
    texture->Read();
    waiting.push_back(texture.get());
    return texture;
}

void Texture::Read() {
    // The path is copied, so the thread touches nothing of the texture.
    pending = std::async(std::launch::async, [path = path] {
        auto image = DecodeImage(Files::Read(path).value_or(""));
        if (!image) LogError(path, " is no picture that can be read; it stays invisible");
        // One clear pixel has a size, so Finish does not take a broken file for one still unread.
        return image ? std::move(*image) : Image{1, 1, {0}};
    });
}

void Texture::ForgetUnseen() {
    constexpr uint64_t Kept = 1000;  // frames
    std::erase_if(readAgain, [](Texture* texture) {
        if (Time::Frame() - texture->seen < Kept) return false;
        glDeleteTextures(1, &texture->handle);
        // The size stays in image, so Width and Height still answer without reading the file.
        texture->handle = 0;
        return true;
    });
    std::erase_if(waiting, [](Texture* texture) {
        // One whose result was taken leaves the list here, since get() makes pending invalid.
        if (texture->pending.valid() && Time::Frame() - texture->seen < Kept) return false;
        // Dropping the future waits for its thread if that still runs.
        texture->pending = {};
        return true;
    });
}

std::shared_ptr<Texture> Texture::Decode(std::string_view file) {
    auto image = DecodeImage(file);
    return image ? std::make_shared<Texture>(std::move(*image)) : nullptr;
}

void Texture::Finish() {
    // Width 0 means never decoded: the result was dropped while nobody asked for it.
    if (!pending.valid() && !path.empty() && image.width == 0) Read();
    if (pending.valid()) image = pending.get();
}
int Texture::Width() {
    Finish();
    return image.width;
}
int Texture::Height() {
    Finish();
    return image.height;
}

unsigned Texture::Handle(bool needsSmaller) {
    seen = Time::Frame();
    if (handle && (hasSmaller || !needsSmaller)) return handle;
    if (handle) {
        hasSmaller = true;
        glBindTexture(GL_TEXTURE_2D, handle);
        glGenerateMipmap(GL_TEXTURE_2D);
        return handle;
    }
    if (!path.empty()) {
        readAgain.push_back(this);
        if (!pending.valid() && image.pixels.empty()) Read();
    }
    Finish();
    hasSmaller      = needsSmaller || std::max(image.width, image.height) <= LargestShrunk;
    const int width = image.width, height = image.height;
    glGenTextures(1, &handle);
    glBindTexture(GL_TEXTURE_2D, handle);
    // First, or room is made for smaller copies that never come.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, hasSmaller ? GL_LINEAR_MIPMAP_LINEAR : GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 4);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, image.width, image.height, 0, GL_RGBA, GL_UNSIGNED_BYTE, image.pixels.data());
    // Without pixels there is nothing to halve here, so the driver makes the smaller copies.
    if (hasSmaller && image.pixels.empty()) glGenerateMipmap(GL_TEXTURE_2D);
    // Made here in a fraction of the time that drivers without a card take for it.
    for (int level = 1; hasSmaller && std::max(image.width, image.height) > 1 && !image.pixels.empty(); ++level) {
        // The levels must reach 1 by 1, or the set is incomplete for the filter: a longer side of
        // 256 gives levels 1 to 8.
        image = Halved(image);
        glTexImage2D(GL_TEXTURE_2D, level, GL_RGBA8, image.width, image.height, 0, GL_RGBA, GL_UNSIGNED_BYTE,
                     image.pixels.data());
    }
    // Halving has shrunk image, but callers ask for the size of the whole picture.
    image.width  = width;
    image.height = height;
    image.pixels = std::vector<uint32_t>();  // with its memory
    return handle;
}

[[maybe_unused]] static const bool registered = [] {
    Resources::SetLoader<Texture>([](const std::string& path) -> std::shared_ptr<void> {
        const auto file = Resources::FindFile(path, {".webp", ".png", ".jpg"});
        return file ? Texture::FromFile(*file) : nullptr;
    });
    return true;
}();

}  // namespace engine
