/*
 * Holds the player at the bracket of a cup until the server starts his match. On entry it binds
 * the server's messages, then shows the match list at once or waits for the manager to have a
 * match. IsStartMatch and IsEndedMatch in the tournament manager tell of a start or a cup result
 * that is due already, and both are taken up on entry. The back button leads to the main menu,
 * after a warning for a player who has won his way into the next round. A change of game server is
 * also carried out from here.
 */
#include "match/phases/PhaseTournamentReady.h"

#include "core/AudioManager.h"
#include "core/PhaseManager.h"
#include "match/phases/MatchSetup.h"
#include "match/result/PanelCachChip.h"
#include "match/top/PanelPopupPauseWarning.h"
#include "modes/tournament/PanelTournamentVS.h"
#include "modes/tournament/TournamentManager.h"
#include "net/game/OVNetwork.h"
#include "rewards/awards/AchievementUI.h"
#include "shop/offers/HotDealManager.h"
#include "simulation/paths/BowlingNetworkObjects.h"
#include "ui/PanelBtnBack.h"
#include "ui/PopupUI.h"
#include "ui/PrefabManager.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

COMPONENT(PhaseTournamentReady, PhaseBase)

using CommonDefine::Phase;

static OVNetwork&         Server() { return *OVNetwork::Instance(); }
static TournamentManager& Cup() { return *TournamentManager::Instance(); }

// ---- the bracket ---------------------------------------------------------------------------------------------------

void PhaseTournamentReady::OnEnter() {
    if (Cup().IsStartMatch) {  // the server has not waited
        // The handlers are not bound and the bracket is not played on this path, so OnLeave has to
        // cope with a phase that was never set up.
        Run(OnStartTournamentMatch());
        return;
    }
    HotDealManager::Instance()->SetLoseStageID(-1);
    if (const auto paths = Prefabs().bowlingNetworkObjects()) paths->Init(true);
    OVNetwork& server = Server();
    server.InitGame();
    AchievementUI::CanShowBanner(false);
    server.NotifyTournamentMatchHistory      = Bind<&PhaseTournamentReady::OnNotifyTournamentMatchHistory>(this);
    server.NotifyReadyToStartTournamentMatch = Bind<&PhaseTournamentReady::OnNotifyReadyToStartTournamentMatch>(this);
    server.NotifyStartTournamentMatch        = Bind<&PhaseTournamentReady::OnNotifyStartTournamentMatch>(this);
    server.NotifyResultTournament            = Bind<&PhaseTournamentReady::OnNotifyResultTournament>(this);
    server.ChangeGameServerRequest           = Bind<&PhaseTournamentReady::ChangeGameServerReq>(this);
    ReadyAlley(OwnPlayer());

    const auto bracket = Prefabs().panelTournamentVS();
    const auto back    = Prefabs().panelBtnBack();
    UIPopupPanelManager::Play(bracket, {back});
    // OnLeave takes off the same binding; without that, clicks would still reach this phase after
    // it has gone.
    back->AddBackBtnClickDelegate(Bind<&PhaseTournamentReady::BackBtnClick>(this));
    if (Cup().IsMatch())
        ShowBracket();
    else
        Run(UpdateTournamentReady());
    // Comes last because the handler speaks to the bracket, which has to be playing by then.
    if (Cup().IsEndedMatch) OnNotifyResultTournament();
}

void PhaseTournamentReady::ShowBracket() {
    Prefabs().panelBtnBack()->ShowButton(true);
    Prefabs().panelTournamentVS()->PlayMatchList();
}

Routine PhaseTournamentReady::UpdateTournamentReady() {
    Prefabs().panelTournamentVS()->WaittingPlayer();
    Prefabs().panelBtnBack()->ShowButton(false);
    // The back button stays hidden until the manager has a match; ShowBracket then brings it back
    // together with the list.
    co_await Until([] { return Cup().IsMatch(); });
    ShowBracket();
}

void PhaseTournamentReady::OnNotifyTournamentMatchHistory(const CTournamentMatchHistory& match) {
    Prefabs().panelTournamentVS()->UpdateMatchHistory(match);
}
void PhaseTournamentReady::OnNotifyReadyToStartTournamentMatch(int nRemainStartSec) {
    Prefabs().panelTournamentVS()->OnNotifyReadyToStartTournamentMatch(nRemainStartSec);
}
void PhaseTournamentReady::OnNotifyResultTournament() {
    // Cleared before showing, so that the next entry does not show the same result again.
    Cup().IsEndedMatch = false;
    Prefabs().panelTournamentVS()->OnNotifyResultTournament();
}

// ---- to the match --------------------------------------------------------------------------------------------------

Routine PhaseTournamentReady::OnStartTournamentMatch() {
    // Lets OnEnter return first, so that the phase is not changed again in the middle of being
    // entered.
    co_await NextFrame();
    OnNotifyStartTournamentMatch();
}

void PhaseTournamentReady::OnNotifyStartTournamentMatch() {
    // Otherwise the next entry into this phase, after the match, would start another one at once.
    Cup().IsStartMatch = false;
    AudioManager::Instance()->PlayAudioClip(m_StartGameAudioClip, AudioType::Effect);
    PhaseManager::Instance()->ChangePhase(Phase::Tournament);
}

void PhaseTournamentReady::OnLeave(Phase) {
    // Ends a routine that still waits for a match, for the next frame or for the login, so that it
    // cannot touch the panels or change the phase later.
    StopAll();
    OVNetwork& server                        = Server();
    server.NotifyTournamentMatchHistory      = nullptr;
    server.NotifyReadyToStartTournamentMatch = nullptr;
    server.NotifyStartTournamentMatch        = nullptr;
    server.NotifyResultTournament            = nullptr;
    Prefabs().panelTournamentVS()->StopWaittingPlayerAudio();
    Prefabs().panelBtnBack()->DeleteBackBtnClickDelegate(Bind<&PhaseTournamentReady::BackBtnClick>(this));
    PopupUI::CloseProfilePopup();
    // The list type is written out because the panels are of different classes and a bare braced
    // list would have no common type to deduce. Empty references are skipped.
    for (const Ref<UIPopupPanel>& panel :
         std::initializer_list<Ref<UIPopupPanel>>{Prefabs().panelPopupPauseWarning(), Prefabs().panelTournamentVS(),
                                                  Prefabs().panelBtnBack(), Prefabs().panelCashChip()})
        if (panel) panel->OutNow();
}

// ---- to the lobby --------------------------------------------------------------------------------------------------

/// Who is still in is warned.
void PhaseTournamentReady::BackBtnClick() {
    // No warning while the bracket still waits for players, nor for somebody who has no next
    // round: a loss or draw leaves IsNextRound false, a win before the final sets it.
    if (Prefabs().panelTournamentVS()->IsWaitting() || !Cup().IsNextRound) return LeaveTournament();
    const auto warning = Prefabs().panelPopupPauseWarning();
    warning->SetLeaveGameDelegate(Bind<&PhaseTournamentReady::LeaveTournament>(this));
    UIPopupPanelManager::PlayPopup(warning);
}

void PhaseTournamentReady::LeaveTournament() {
    // True takes him out of the cup altogether; PhaseTournamentResult sends false when he only
    // leaves a match.
    Server().NotifyLeaveTournament(TournamentManager::IdForServer(Cup().MyMatchID), true);
    // The warning panel must not keep a way back into a phase that is being left.
    Prefabs().panelPopupPauseWarning()->SetLeaveGameDelegate(nullptr);
    PhaseManager::Instance()->ChangePhase(Phase::Mainmenu);
}

// ---- another server ------------------------------------------------------------------------------------------------

void PhaseTournamentReady::ChangeGameServerReq(ECHANGE_SERVER_TYPE type, const std::string& strServerIP, int ServerPort) {
    Server().ChangeServer(strServerIP, static_cast<uint16_t>(ServerPort));
    Run(WaitChangeServerAndPlayGame(type));
}

Routine PhaseTournamentReady::WaitChangeServerAndPlayGame(ECHANGE_SERVER_TYPE type) {
    // The acknowledgement goes out only once the login is through; until then the routine looks
    // again and again without blocking the game.
    co_await Until([] { return Server().IsLogin(); });
    Server().ChangeGameServerAck(type);
}

}  // namespace bowling
