// Offers chips, so that those staked on the running match are not lost.
#pragma once

#include "shop/offers/OfferPopup.h"

namespace bowling {

struct RefillInfo;

class PanelPopupSaveYourChips final : public OfferPopup {
public:
    void SetRefillInfo(const std::shared_ptr<RefillInfo>& refillInfo);

private:
    void Buy() override;

    Ref<Label> labelChip, labelPriceBefore;
    FIELDS(labelChip, labelPriceBefore)
};

}  // namespace bowling
