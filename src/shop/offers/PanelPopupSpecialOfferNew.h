// Offers a ball for the game's own money, or more of a currency for the same price.
#pragma once

#include "shop/offers/OfferPopup.h"

namespace engine {
class Picture;
class Sprite;
}  // namespace engine

namespace bowling {

struct BallShopProductInfo;

class PanelPopupSpecialOfferNew final : public OfferPopup {
public:
    inline static bool IsPopup = false;  ///< while it is shown
    /// A product of the store; above 999 a ball.
    void SetProductId(int productId);

private:
    void OnEnabled() override { IsPopup = true; }
    void OnDisabled() override;
    void OnUpdate() override;
    void Buy() override;
    void OnBallBought(bool isSuccess);
    void SetBall(int ballId);
    void SetCurrency(int productId);

    Ref<Label>   labelTitle, labelDesc;
    Ref<Object>  objBall, objCommonChipCash;
    Ref<Picture> texBallIcon;
    Ref<Label>   labelBallName, labelBallDesc;
    Ref<Sprite>  spriteIcon;
    Ref<Label>   labelBefore, labelAfter, labelSalePercent;

    std::shared_ptr<BallShopProductInfo> m_ballShopProductInfo;
    bool                                 m_bIsBuyBall = false;  // asked for
    bool                                 m_isOnOffer  = false;  // the product brings more than usual today

    FIELDS(labelTitle, labelDesc, objBall, objCommonChipCash, texBallIcon, labelBallName, labelBallDesc, spriteIcon, labelBefore,
           labelAfter, labelSalePercent)
};

}  // namespace bowling
