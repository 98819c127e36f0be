// The lucky wheel as a phase.
#pragma once

#include "core/define/Shop.h"
#include "minigames/SpinPhase.h"
#include "protocol/MinigameRecords.h"
#include "protocol/Reward.h"

namespace bowling {

class PhaseMinigameRullet final : public SpinPhase {
public:
    // ---- where its back button leads, for whoever sends the player here
    inline static int m_IsOpenShop = 0;  ///< 1: the equipment shop over the shop's entrance, 2: that shop alone, 0: the arcade
    inline static CommonDefine::EquipTitleType m_ShopTitleType = CommonDefine::EquipTitleType::Ball;

private:
    void OnEnter() override;
    void OnLeave(CommonDefine::Phase phase) override;

    UIPopupPanel& Screen() override;
    int64_t       Affordable() override;
    void          OpenShop() override;
    void          PlayReady() override;
    void          Spin() override;
    void          GoBack() override;

    void OnAsked(int spins) { Ask(spins); }
    void RouletteStartAck(RouletteResultType result, const CReward& reward);
    void OnResultEnd();
};

}  // namespace bowling
