// Welcomes a new member, with the first gift.
#pragma once

#include "shop/vip/PanelPopupVIPLogin.h"

namespace bowling {

class PanelPopupVIPPurchased final : public PanelPopupVIPLogin {
    void GetReward() override;
};

}  // namespace bowling
