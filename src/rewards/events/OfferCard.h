// What both cards of offers have in common: what it is, a picture that is downloaded, and the time that is left.
#pragma once

#include "core/SceneComponent.h"
#include "engine/time/DateTime.h"

namespace engine {
class Label;
class Picture;
class Texture;
}  // namespace engine

namespace bowling {

struct CashShopInfo;

/// Writes over the picture, which has no words: nobody buys what he cannot name, or without knowing what is in it.
class OfferCard final : public SceneComponent {
public:
    void Show(const std::string& name, const std::string& contents, int percentOff = 0);
    void Show(const CashShopInfo& product);

private:
    Ref<Label> labelName, labelContents, labelSale;
    FIELDS(labelName, labelContents, labelSale)
};

/// Whoever downloads a picture, and knows when it is there.
struct PictureSource {
    std::shared_ptr<Texture> (*texture)();
    bool (*isLoading)();
    void (*load)();
};

/// Shows the picture when it is there. After a failure it is asked for again: after a second, two, four, and so on.
Routine ShowDownloaded(Ref<Picture> picture, Ref<Object> loading, PictureSource source);

}  // namespace bowling
