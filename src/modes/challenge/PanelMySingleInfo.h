// The bar above the map of the weekly challenge.
#pragma once

#include "startup/profile/PanelMyInfo.h"

namespace bowling {

/// Besides what the lobby's bar has: hearts, the ranking and what the week gives.
class PanelMySingleInfo final : public PanelMyInfo {
private:
    void    OnIn(bool isFirstCall) override;
    Routine UpdateStaminaTime();
    void    OnStamina();
    void    OnSendStamina();
    void    OnRank();
    void    OnReward();

    Ref<Object> goRanking;  ///< badge of the ranking
    Ref<Object> staminaRemainTimeClock;
    Ref<Label>  labelMaxStamina, labelStaminaTime;

    FIELDS(goRanking, staminaRemainTimeClock, labelMaxStamina, labelStaminaTime)
    OPERATIONS(OnStamina, OnSendStamina, OnRank, OnReward)
};

}  // namespace bowling
