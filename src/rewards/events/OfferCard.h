// What both cards of offers have in common: a picture that is downloaded, and the time that is left.
#pragma once

#include "core/SceneComponent.h"
#include "engine/time/DateTime.h"

namespace engine {
class Picture;
class Texture;
}  // namespace engine

namespace bowling {

/// Whoever downloads a picture, and knows when it is there.
struct PictureSource {
    std::shared_ptr<Texture> (*texture)();
    bool (*isLoading)();
    void (*load)();
};

/// Shows the picture when it is there. After a failure it is asked for again: after a second, two, four, and so on.
Routine ShowDownloaded(Ref<Picture> picture, Ref<Object> loading, PictureSource source);

/// Days, hours, minutes and seconds, as far as there are any.
std::string OfferTimeText(TimeSpan left);

}  // namespace bowling
