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

static PrefabManager&     Screens() { return *PrefabManager::Instance(); }
static OVNetwork&         Server() { return *OVNetwork::Instance(); }
static TournamentManager& Cup() { return *TournamentManager::Instance(); }

// ---- the bracket ---------------------------------------------------------------------------------------------------

void PhaseTournamentReady::OnEnter() {
    if (Cup().IsStartMatch) {  // the server has not waited
        Run(OnStartTournamentMatch());
        return;
    }
    HotDealManager::Instance()->SetLoseStageID(-1);
    if (const auto paths = Screens().bowlingNetworkObjects()) paths->Init(true);
    OVNetwork& server = Server();
    server.InitGame();
    AchievementUI::CanShowBanner(false);
    AchievementUI::CanShowPopup(false);
    server.NotifyTournamentMatchHistory      = Bind<&PhaseTournamentReady::OnNotifyTournamentMatchHistory>(this);
    server.NotifyReadyToStartTournamentMatch = Bind<&PhaseTournamentReady::OnNotifyReadyToStartTournamentMatch>(this);
    server.NotifyStartTournamentMatch        = Bind<&PhaseTournamentReady::OnNotifyStartTournamentMatch>(this);
    server.NotifyResultTournament            = Bind<&PhaseTournamentReady::OnNotifyResultTournament>(this);
    server.ChangeGameServerRequest           = Bind<&PhaseTournamentReady::ChangeGameServerReq>(this);
    ReadyAlley(OwnPlayer());

    const auto bracket = Screens().panelTournamentVS();
    const auto back    = Screens().panelBtnBack();
    UIPopupPanelManager::Play(bracket, {back});
    back->AddBackBtnClickDelegate(Bind<&PhaseTournamentReady::BackBtnClick>(this));
    if (Cup().IsMatch())
        ShowBracket();
    else
        Run(UpdateTournamentReady());
    if (Cup().IsEndedMatch) OnNotifyResultTournament();
}

void PhaseTournamentReady::ShowBracket() {
    Screens().panelBtnBack()->ShowButton(true);
    Screens().panelTournamentVS()->PlayMatchList();
}

Routine PhaseTournamentReady::UpdateTournamentReady() {
    Screens().panelTournamentVS()->WaittingPlayer();
    Screens().panelBtnBack()->ShowButton(false);
    co_await Until([] { return Cup().IsMatch(); });
    ShowBracket();
}

void PhaseTournamentReady::OnNotifyTournamentMatchHistory(const CTournamentMatchHistory& match) {
    Screens().panelTournamentVS()->UpdateMatchHistory(match);
}
void PhaseTournamentReady::OnNotifyReadyToStartTournamentMatch(int nRemainStartSec) {
    Screens().panelTournamentVS()->OnNotifyReadyToStartTournamentMatch(nRemainStartSec);
}
void PhaseTournamentReady::OnNotifyResultTournament() {
    Cup().IsEndedMatch = false;
    Screens().panelTournamentVS()->OnNotifyResultTournament();
}

// ---- to the match --------------------------------------------------------------------------------------------------

Routine PhaseTournamentReady::OnStartTournamentMatch() {
    co_await NextFrame();
    OnNotifyStartTournamentMatch();
}

void PhaseTournamentReady::OnNotifyStartTournamentMatch() {
    Cup().IsStartMatch = false;
    AudioManager::Instance()->PlayAudioClip(m_StartGameAudioClip, AudioType::Effect);
    PhaseManager::Instance()->ChangePhase(Phase::Tournament);
}

void PhaseTournamentReady::OnLeave(Phase) {
    StopAll();
    OVNetwork& server                        = Server();
    server.NotifyTournamentMatchHistory      = nullptr;
    server.NotifyReadyToStartTournamentMatch = nullptr;
    server.NotifyStartTournamentMatch        = nullptr;
    server.NotifyResultTournament            = nullptr;
    Screens().panelTournamentVS()->StopWaittingPlayerAudio();
    Screens().panelBtnBack()->DeleteBackBtnClickDelegate(Bind<&PhaseTournamentReady::BackBtnClick>(this));
    PopupUI::CloseProfilePopup();
    for (const Ref<UIPopupPanel>& panel :
         std::initializer_list<Ref<UIPopupPanel>>{Screens().panelPopupPauseWarning(), Screens().panelTournamentVS(),
                                                  Screens().panelBtnBack(), Screens().panelCashChip()})
        if (panel) panel->OutNow();
}

// ---- to the lobby --------------------------------------------------------------------------------------------------

/// Who is still in is warned.
void PhaseTournamentReady::BackBtnClick() {
    if (Screens().panelTournamentVS()->IsWaitting() || !Cup().IsNextRound) return LeaveTournament();
    const auto warning = Screens().panelPopupPauseWarning();
    warning->SetLeaveGameDelegate(Bind<&PhaseTournamentReady::LeaveTournament>(this));
    UIPopupPanelManager::PlayPopup(warning);
}

void PhaseTournamentReady::LeaveTournament() {
    Server().NotifyLeaveTournament(TournamentManager::IdForServer(Cup().MyMatchID), true);
    Screens().panelPopupPauseWarning()->SetLeaveGameDelegate(nullptr);
    PhaseManager::Instance()->ChangePhase(Phase::Mainmenu);
}

// ---- another server ------------------------------------------------------------------------------------------------

void PhaseTournamentReady::ChangeGameServerReq(ECHANGE_SERVER_TYPE type, const std::string& strServerIP, int ServerPort) {
    Server().ChangeServer(strServerIP, static_cast<uint16_t>(ServerPort));
    Run(WaitChangeServerAndPlayGame(type));
}

Routine PhaseTournamentReady::WaitChangeServerAndPlayGame(ECHANGE_SERVER_TYPE type) {
    co_await Until([] { return Server().IsLogin(); });
    Server().ChangeGameServerAck(type);
}

}  // namespace bowling
