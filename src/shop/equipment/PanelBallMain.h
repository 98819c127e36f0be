// The ball pages of the equipment shop, in the newer and in the older layout.
#pragma once

#include "core/SceneComponent.h"
#include "core/define/Shop.h"

namespace bowling {

/// Which tab and which row a page opens on: written by whoever sends the player there, before ShopUI::OpenEquipmentShop.
template <class Page>
struct OpensOnRow {
    inline static CommonDefine::EquipSubType _eOpenTapType = CommonDefine::EquipSubType::Standard;
    inline static int                        _nViewID      = -1;  ///< none
};

class PanelBallMain : public SceneComponent, public OpensOnRow<PanelBallMain> {};
class PanelShopBallMain : public SceneComponent, public OpensOnRow<PanelShopBallMain> {};

}  // namespace bowling
