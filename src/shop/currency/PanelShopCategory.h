// A page of the currency shop: all products of one kind.
#pragma once

#include "core/define/Shop.h"
#include "engine/time/DateTime.h"
#include "ui/UIPopupPanel.h"

namespace engine {
class Grid;
class Label;
}  // namespace engine

namespace bowling {

class PanelShopProductSlot;

class PanelShopCategory final : public UIPopupPanel {
public:
    // Can be called again at will: it drops the old cells before making new ones.
    void MakeShopSlot();

private:
    // Building at each entry picks up offers that began or ended in the meantime.
    void OnIn(bool) override { MakeShopSlot(); }
    void OnUpdate() override;
    void ShowOffer(int percent);

    CommonDefine::ProductType          productType = CommonDefine::ProductType::Cash;
    // The template whose owner is copied for each product.
    Ref<PanelShopProductSlot>          originalObject;
    Ref<Grid>                          uiGrid;
    Ref<Object>                        offer;
    Ref<Label>                         labelOffer, labelOfferTime;
    // Plain pointers to the copies; MakeShopSlot destroys their owners and then clears the list.
    std::vector<PanelShopProductSlot*> m_listSlots;
    std::optional<DateTime>            m_offerEnd;  // while one runs

    FIELDS(productType, originalObject, uiGrid, offer, labelOffer, labelOfferTime)
};

}  // namespace bowling
