// A picture on the graphics card.
#pragma once

#include "engine/draw/Image.h"
#include "engine/math/Maths.h"

#include <future>
#include <memory>
#include <string>

namespace engine {

/// From a resource (fields of type std::shared_ptr<Texture> take a path), a download or a camera. Without a window it has
/// a size, and nothing else.
class Texture {
public:
    explicit Texture(Image image);
    /// Decodes the file beside the game; whoever asks for size or handle waits for it.
    static std::shared_ptr<Texture> FromFile(std::string path);
    /// From a downloaded file; none if it is no picture.
    static std::shared_ptr<Texture> Decode(std::string_view file);
    ~Texture();
    Texture(const Texture&)            = delete;
    Texture& operator=(const Texture&) = delete;

    int  Width();
    int  Height();
    Vec2 Size() { return {static_cast<float>(Width()), static_cast<float>(Height())}; }

    /// The renderer's number for it; the pixels go to the card at first use. In the scene, where pictures are seen from afar,
    /// they need smaller copies of themselves.
    unsigned Handle(bool needsSmaller = false);

    /// Pictures from files that nobody has looked at for a while give their memory back; who looks again reads them again.
    static void ForgetUnseen();

private:
    Texture() = default;
    void Read();
    void Finish();

    std::string        path;  // of its file
    std::future<Image> pending;
    Image              image;  // without pixels once they are on the card
    unsigned           handle     = 0;
    bool               hasSmaller = false;
    uint64_t           seen       = 0;  // the frame of the last look
};

}  // namespace engine
