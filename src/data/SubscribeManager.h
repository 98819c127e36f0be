// The VIP subscription.
#pragma once

#include "core/SceneComponent.h"

namespace bowling {

class SubscribeManager : public OVSingleton<SubscribeManager> {
public:
    bool Active = false;
    /// Selects a product of the shop; 0 for none.
    void UpdateItem(int) {}
};

}  // namespace bowling
