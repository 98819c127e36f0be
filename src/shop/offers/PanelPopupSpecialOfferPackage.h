// Offers a package of the store, until it ends.
#pragma once

#include "shop/offers/OfferPopup.h"

namespace bowling {

class ShopBanner;

class PanelPopupSpecialOfferPackage final : public OfferPopup {
public:
    inline static bool IsPopup = false;  ///< while it is shown
    void               SetProductId(int productId);

private:
    void OnEnabled() override { IsPopup = true; }
    void OnDisabled() override;
    void OnUpdate() override { ShowTimeLeft(); }
    void ShowTimeLeft();

    Ref<Label>      labelName, labelItemList, labelSalePercent, labelLeftTime;
    Ref<Object>     leftTimeObject;
    Ref<ShopBanner> texShopIcon;
    int64_t         m_lastTotalSec = -1;

    FIELDS(labelName, labelItemList, labelSalePercent, labelLeftTime, leftTimeObject, texShopIcon)
};

}  // namespace bowling
