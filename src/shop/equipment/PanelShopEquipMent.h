// Equipment shop and change-equipment containers.
#pragma once

#include "core/define/Shop.h"
#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelShopEquipMent : public UIPopupPanel {
public:
    /// The title it opens on.
    inline static CommonDefine::EquipTitleType _eOpenTitleType = CommonDefine::EquipTitleType::Ball;
    inline static bool                         _isShop         = false;  ///< entered by the shop's main page
};

}  // namespace bowling
