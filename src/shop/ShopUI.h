// The way into the shop, from anywhere.
#pragma once

#include "core/SceneComponent.h"

namespace bowling {

class ShopUI final : public SceneComponent, public SceneSingleton<ShopUI> {
public:
    static bool IsOpenShop() { return false; }
    static void CloseAll() {}

private:
    void Wake() override { Register(this); }
};

}  // namespace bowling
