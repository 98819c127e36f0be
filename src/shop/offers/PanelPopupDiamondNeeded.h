// Offers the gems that are missing.
#pragma once

#include "shop/offers/OfferPopup.h"

namespace bowling {

class PanelShopProductSlot;

class PanelPopupDiamondNeeded final : public OfferPopup {
public:
    /// What the player needs to have.
    void SetGoalDiamond(int goal) { m_goalDiamond = goal; }

private:
    void OnIn(bool isFirstCall) override;
    void OnDisabled() override;
    // ShowPacks does nothing during a purchase or while the popup leaves, so focus is another
    // chance to catch up.
    void OnFocus() override { ShowPacks(); }
    bool IsEnough() const override;
    void ShowPacks();
    void WatchVideo();

    Ref<PanelShopProductSlot> slotEnough, slotMore;
    Ref<Label>                labelNeedDiamond;
    Ref<Object>               btnWatchVideo;
    // The total to be held, not the part that is missing; ShowPacks subtracts the balance itself.
    int                       m_goalDiamond = 0;

    FIELDS(slotEnough, slotMore, labelNeedDiamond, btnWatchVideo)
    OPERATIONS(WatchVideo)
};

}  // namespace bowling
