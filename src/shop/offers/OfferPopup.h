// A popup that sells one thing.
#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class Button;
class Label;
class Sound;
}  // namespace engine

namespace bowling {

struct CashShopInfo;

/// A visit to the shop for as long as it is shown. After a purchase it closes, and the shop tells what has come.
class OfferPopup : public UIPopupPanel {
protected:
    void OnIn(bool isFirstCall) override;
    void OnDisabled() override;
    /// Through the platform's store.
    virtual void Buy();
    /// Has the player now what he came for? Else the popup stays.
    virtual bool IsEnough() const { return true; }
    /// Its price on the button.
    void Offer(const std::shared_ptr<CashShopInfo>& product);

    Ref<Button>                   btnBuy;
    std::shared_ptr<CashShopInfo> product;

private:
    void OnCompleted(bool isSuccess, std::shared_ptr<CashShopInfo> bought, bool isRestored);

    std::shared_ptr<CashShopInfo> completed;  // to be told when this popup has gone
    bool                          isCompletedAgain = false;
    std::shared_ptr<Sound>        openAudioClip;

    FIELDS(OPTIONAL(btnBuy), OPTIONAL(openAudioClip))
    OPERATIONS(Buy)
};

}  // namespace bowling
