// Offers to play without adverts.
#pragma once

#include "shop/offers/OfferPopup.h"

namespace bowling {

class PanelPopupADFree final : public OfferPopup {
    void OnIn(bool isFirstCall) override;

    Ref<Label> labelChip;
    FIELDS(labelChip)
};

}  // namespace bowling
