// The pack that comes on top of a player's first purchase: what is in it, and the way to it.
#pragma once

#include "core/define/Rewards.h"
#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
}

namespace bowling {

class PanelPopupFreePack final : public UIPopupPanel {
private:
    void OnIn(bool isFirstCall) override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnPaid(CommonDefine::RewardType reason, CommonDefine::RewardCostType type, int item, int amount);
    void GoShopping();
    void Collect();

    Ref<Object> goShop, btnCollect;
    Ref<Label>  labelText, labelChips, labelNoGutter, labelSizeUp;
    bool        bNotifyPayReward = false;  // one notice is enough, though three things come

    FIELDS(goShop, btnCollect, labelText, labelChips, labelNoGutter, labelSizeUp)
    OPERATIONS(GoShopping, Collect)
};

}  // namespace bowling
