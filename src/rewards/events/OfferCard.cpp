/*
 * Writes an offer's words on its card, and keeps a loading sign up until the offer's picture has
 * been downloaded, however many tries that takes.
 */
#include "rewards/events/OfferCard.h"

#include "core/DesignDataLocalization.h"
#include "core/UILocalizationManager.h"
#include "data/shop/ShopRecords.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"

namespace bowling {

COMPONENT(OfferCard, Component)

void OfferCard::Show(const std::string& name, const std::string& contents, int percentOff) {
    labelName->SetText(name);
    labelContents->SetText(contents);
    labelSale->SetActive(percentOff > 0);
    labelSale->SetText("-" + LocalMgr::Get("Percent", percentOff));
}
void OfferCard::Show(const CashShopInfo& product) {
    const DesignDataLocalization& text = *DesignDataLocalization::Instance();
    Show(text.Get(product.productName), text.Get(product.productDesc), product.salePercentage);
}

Routine ShowDownloaded(Ref<Picture> picture, Ref<Object> loading, PictureSource source) {
    constexpr float LongestPause = 60;
    picture->SetActive(false);
    loading->SetActive(true);
    // The pauses are 1, 2, 4, 8, 16 and 32 seconds, then 60 each time.
    for (float pause = 1;; pause = std::min(2 * pause, LongestPause)) {
        // Waiting comes before loading, so a download that the caller has begun is not started
        // twice.
        co_await Until([source] { return !source.isLoading(); });
        if (source.texture()) break;
        co_await Seconds(pause);
        source.load();
    }
    picture->texture = source.texture();
    picture->SetActive(true);
    loading->SetActive(false);
}

}  // namespace bowling
