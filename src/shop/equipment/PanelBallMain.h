// Which tab and which row the pages of the equipment shop open on: written by whoever sends the player there, before
// ShopUI::OpenEquipmentShop.
#pragma once

#include "core/define/Shop.h"

namespace bowling {

template <class Page>
struct OpensOnRow {
    inline static CommonDefine::EquipSubType _eOpenTapType = CommonDefine::EquipSubType::Standard;
    inline static int                        _nViewID      = -1;  ///< none

    static void OpenOn(CommonDefine::EquipSubType tab, int viewID) { _eOpenTapType = tab, _nViewID = viewID; }
    static void Forget() { _eOpenTapType = CommonDefine::EquipSubType::Standard, _nViewID = -1; }
};

struct PanelBallMain : OpensOnRow<PanelBallMain> {
    inline static bool _isShop = true;  ///< for pins and lanes too: they are not shown over a match
};
struct PanelPinMain : OpensOnRow<PanelPinMain> {};
struct PanelLaneMain : OpensOnRow<PanelLaneMain> {};
/// Of the older layout.
struct PanelShopBallMain : OpensOnRow<PanelShopBallMain> {};

}  // namespace bowling
