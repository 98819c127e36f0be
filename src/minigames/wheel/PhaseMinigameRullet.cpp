/*
 * Connects the run of spins in SpinPhase with the wheel's panel and the game server. Spin starts
 * the wheel and sends a request; the answer arrives in RouletteStartAck, which lets the wheel land
 * or makes the phase ready again. Once the prize has been shown, OnResultEnd carries on. GoBack
 * chooses the way out from two static fields that the sender sets before the phase is entered.
 */
#include "minigames/wheel/PhaseMinigameRullet.h"

#include "core/GameManager.h"
#include "core/PhaseManager.h"
#include "data/AccountManager.h"
#include "data/equipment/EquipmentManager.h"
#include "match/phases/AfterGamePopups.h"
#include "minigames/wheel/PanelRoulette.h"
#include "minigames/wheel/RouletteInfoManager.h"
#include "net/game/OVNetwork.h"
#include "services/ABTestManager.h"
#include "shop/frame/ShopUI.h"
#include "startup/lobby/PhaseMainmenu.h"
#include "startup/profile/PanelMyInfo.h"
#include "ui/PrefabManager.h"

namespace bowling {

COMPONENT(PhaseMinigameRullet, SpinPhase)

using CommonDefine::EquipTitleType;
using CommonDefine::GameMode;
using CommonDefine::NoticeMove;

static PanelRoulette& Wheel() { return *Prefabs().panelRoulette(); }

void PhaseMinigameRullet::OnEnter() {
    // Bound before the base class enters, so that the handler is in place for whatever that sets
    // off.
    OVNetwork::Instance()->RouletteStartAck = Bind<&PhaseMinigameRullet::RouletteStartAck>(this);
    SpinPhase::OnEnter();
}
void PhaseMinigameRullet::OnLeave(CommonDefine::Phase phase) {
    SpinPhase::OnLeave(phase);
    // Forgets the shop, or a later visit from the arcade would lead back there.
    m_IsOpenShop = 0;
}

// ---- a run ---------------------------------------------------------------------------------------------------------

UIPopupPanel& PhaseMinigameRullet::Screen() { return Wheel(); }
int64_t       PhaseMinigameRullet::Affordable() {
          return AccountManager::Instance()->Cash / std::max(1, RouletteInfoManager::Instance()->NeedCash());
}
void PhaseMinigameRullet::OpenShop() { ShopUI::OpenCashShop(); }
void PhaseMinigameRullet::PlayReady() { Wheel().PlayReady(Bind<&PhaseMinigameRullet::OnAsked>(this)); }
void PhaseMinigameRullet::Spin() {
    Bar().UpdateCashNow();  // in a run: what the spins before this one have cost
    Wheel().PlaySpin(m_remaining);
    // Asks for one spin only, however long the run is; each further spin sends its own request.
    OVNetwork::Instance()->ReqeuestRouletteStart(static_cast<int>(eRouletteType::Ball), 1);
}

void PhaseMinigameRullet::RouletteStartAck(RouletteResultType result, const CReward& reward) {
    const bool isWon = result == RouletteResultType::Successed;
    // Comes before the check below: a ball that was won is added even if the player has left the
    // phase by now.
    if (isWon && reward.Type == RewardType::Ball) EquipmentManager::Instance()->AddBall(reward.Key);
    if (!IsEnter()) return;  // a friend's challenge has led him away
    isWon ? Wheel().RouletteAck(reward, Bind<&PhaseMinigameRullet::OnResultEnd>(this)) : Ready();
}

void PhaseMinigameRullet::OnResultEnd() {
    // Offers wait for the last spin of a run, so they do not interrupt it.
    if (!m_remaining) AfterGamePopups::OpenHotDeals(CommonDefine::HotDealShowLocation::RouletteEnd);
    Ready();
}

// ---- the way out ---------------------------------------------------------------------------------------------------

/// To the page of the shop from which he came, or to the arcade.
void PhaseMinigameRullet::GoBack() {
    // Worked out once and kept, because changing the phase below can run OnLeave, which resets
    // m_IsOpenShop, and the game mode still depends on the answer.
    const bool fromShop = ABTestManager::Instance()->IsNewPinLane() && m_IsOpenShop != 0;
    if (fromShop) {
        const bool overEntrance = m_IsOpenShop == 1;
        // Title and entrance together pick the page: Pin with m_IsOpenShop 2 gives
        // Shop_PinSpecial, with 1 Shop_OpenMainShopPinSpecial. A title other than Ball or Pin
        // counts as a lane.
        PhaseMainmenu::SetNoticeMove(m_ShopTitleType == EquipTitleType::Ball
                                         ? overEntrance ? NoticeMove::Shop_OpenMainShopBallSpecial : NoticeMove::Shop_BallSpecial
                                     : m_ShopTitleType == EquipTitleType::Pin
                                         ? overEntrance ? NoticeMove::Shop_OpenMainShopPinSpecial : NoticeMove::Shop_PinSpecial
                                     : overEntrance ? NoticeMove::Shop_OpenMainShopLaneSpecial
                                                    : NoticeMove::Shop_LaneSpecial);
    }
    PhaseMainmenu::SetState(fromShop ? PhaseMainmenu::State::Menu : PhaseMainmenu::State::Minigame);
    PhaseManager::Instance()->ChangePhase(CommonDefine::Phase::Mainmenu);
    GameManager::Instance()->ChangeGameMode(fromShop ? GameMode::Invalid : GameMode::MiniGame);
}

}  // namespace bowling
