// Equipment shop and change-equipment containers.
#pragma once

#include "core/define/Shop.h"
#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelShopBall : public UIPopupPanel {
public:
    /// The title it opens on.
    inline static CommonDefine::EquipTitleType _eOpenTapType = CommonDefine::EquipTitleType::Ball;
};

}  // namespace bowling
