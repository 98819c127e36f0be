// Offer popups.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupSpecialOfferPackage : public UIPopupPanel {
public:
    inline static bool IsPopup = false;  ///< while it is shown
    /// What is offered: a product of the store, or a ball by its id.
    void SetProductId(int productId) { m_productId = productId; }

private:
    void OnEnabled() override { IsPopup = true; }
    void OnDisabled() override { IsPopup = false; }

    int m_productId = 0;
};

}  // namespace bowling
