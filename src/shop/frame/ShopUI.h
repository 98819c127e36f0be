// The way into the shop, from anywhere.
#pragma once

#include "core/CommonDefine.h"
#include "core/SceneComponent.h"

namespace bowling {

class ShopUI final : public SceneComponent, public SceneSingleton<ShopUI> {
public:
    static bool IsOpenShop() { return false; }
    static void CloseAll() {}
    static void OpenCashShop() {}
    void        OpenShop() {}
    void        OpenEquipmentShop(CommonDefine::EquipTitleType eOpenTapTyp, bool open_mainshop) {
               (void)eOpenTapTyp, (void)open_mainshop;
    }

private:
    void Wake() override { Register(this); }
};

}  // namespace bowling
