// The wheel of fortune.
#pragma once

#include "core/define/Shop.h"

namespace bowling {

class PhaseMinigameRullet {
public:
    // ---- where its back button leads, for whoever sends the player here
    inline static int m_IsOpenShop = 0;  ///< 1: the equipment shop over the shop's entrance, 2: that shop alone, 0: the lobby
    inline static CommonDefine::EquipTitleType m_ShopTitleType = CommonDefine::EquipTitleType::Ball;
};

}  // namespace bowling
