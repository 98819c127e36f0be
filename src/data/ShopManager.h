// Buying, and what the shop's badges tell.
#pragma once

#include "core/SceneComponent.h"
#include "engine/time/DateTime.h"

namespace bowling {

class ShopManager : public OVSingleton<ShopManager> {
public:
    /// At the store; of a purchase that is completed and that no popup has told of yet.
    std::string m_strPendingProductID;

    /// A new sign-in: the server will say what is sold out.
    void Login() {}

    bool HasSaleItem() const { return false; }
    bool TryGetShortRemainTimeNonpu(TimeSpan& ts) const { return ts = {}, false; }
    int  GetPossibleBuyCount() const { return 0; }
};

}  // namespace bowling
