#include "startup/title/PhaseTitle.h"

#include "core/AudioManager.h"
#include "core/ErrorManager.h"
#include "core/GameManager.h"
#include "core/PhaseManager.h"
#include "core/ResourceManager.h"
#include "core/ShardConfigInfo.h"
#include "core/UILocalizationManager.h"
#include "data/AccountManager.h"
#include "data/equipment/EquipmentManager.h"
#include "engine/services/Device.h"
#include "engine/services/GamesService.h"
#include "match/phases/PhaseOfflineGame.h"
#include "modes/stages/StageManager.h"
#include "net/web/OVApi.h"
#include "net/web/WWWManager.h"
#include "rewards/awards/AchievementUI.h"
#include "services/GDPRManager.h"
#include "startup/title/PanelTitle.h"
#include "ui/PopupUI.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

COMPONENT(PhaseTitle, PhaseBase)

using CommonDefine::Phase;

/// Index and number of a state are the same.
const PhaseTitle::StateData PhaseTitle::m_stateData[] = {
    {State::TitleIntro, &PhaseTitle::ShowTitle, &PhaseTitle::SignInToGames},
    {State::FacebookInit, &PhaseTitle::NextState, nullptr},
    {State::VersionCheck, &PhaseTitle::CheckVersion, nullptr},
    {State::LoadResource, &PhaseTitle::NextState, nullptr},
    {State::LoadScript, &PhaseTitle::NextState, nullptr},
    {State::WebFacebookLogin, &PhaseTitle::NextState, nullptr},
    {State::CheckUserType, &PhaseTitle::NextState, nullptr},
    {State::Registration, &PhaseTitle::NextState, nullptr},
    {State::Login, &PhaseTitle::NextState, &PhaseTitle::UpdateNextState},
    {State::FacebookLogin, &PhaseTitle::NextState, nullptr},
    {State::AppleLogin, &PhaseTitle::NextState, nullptr},
    {State::GameServerLogin, &PhaseTitle::NextState, nullptr},
    {State::Connected, &PhaseTitle::Connect, nullptr},
};

void PhaseTitle::OnEnter() {
    if (float seconds = 0; ReadValue(LocalMgr::Get("TimeOutMaxTime"), seconds)) WWWManager::_cfTimeOutMaxTime = seconds;
    m_bStart = m_isNewUser = false;
    AudioManager::Instance()->Initialize();
    AchievementUI::CanShowBanner(true);
    AchievementUI::CanShowPopup(false);
    UIPopupPanelManager::Instance()->Init();
    UIPopupPanelManager::Instance()->CloseTouchDefence();
    PlayTitle();
}

void PhaseTitle::OnLeave(Phase) { panelTitle->OutNow(); }

void PhaseTitle::PlayTitle() {
    WWWManager::Instance()->StopAllLoadWWW();
    OVApi::Instance()->StopAll();
    m_bNextState = false;
    ChangeState(State::TitleIntro);
    ShowTitle();
}

// ---- the machine ---------------------------------------------------------------------------------------------------

void PhaseTitle::Step() {
    if (m_bStart && UIPopupPanelManager::IsProcessed()) Exit();
    if (m_currentState == State::None) return;
    if (const auto update = m_stateData[static_cast<size_t>(m_currentState)].update) (this->*update)();
}

void PhaseTitle::NextState() {
    const auto next = static_cast<size_t>(m_currentState) + 1;
    if (next >= std::size(m_stateData)) return;
    ChangeState(m_stateData[next].state);
    if (const auto enter = m_stateData[next].enter) (this->*enter)();
}

void PhaseTitle::ChangeState(State state) {
    m_currentState = state;
    panelTitle->PlayState(state);
    ErrorManager::Instance()->SetErrorState(static_cast<int>(state));
}

void PhaseTitle::UpdateNextState() {
    if (std::exchange(m_bNextState, false)) NextState();
}

/// A consent that is due comes first; then new players bowl, all others go to the lobby.
void PhaseTitle::Exit() {
    const GDPRManager& consent = *GDPRManager::Instance();
    PhaseManager&      phases  = *PhaseManager::Instance();
    const int          type    = consent.m_PrivacyPolicyType;
    if (type == 1 && consent.IsGDPROn && !consent.GDPRState) return phases.ChangePhase(Phase::PrivacyPolicy);
    if (type == 2 && consent.IsCCPA && !consent.m_isCCPAPrivacyPolicy) return phases.ChangePhase(Phase::CCPAPrivacyPolicy);
    if (type == 3 && !consent.m_isBasicPrivacyPolicy) return phases.ChangePhase(Phase::BasicPrivacyPolicy);
    if (!m_isNewUser) return phases.ChangePhase(Phase::Mainmenu);
    StageManager::Instance()->SetStageIndex(ShardConfigInfo::Instance()->BeginnerStageID(), CommonDefine::StageObjectKeys::My,
                                            EquipmentManager::Instance()->CurrentLaneId());
    GameManager::Instance()->ChangeGameMode(CommonDefine::GameMode::OneOnOne);
    phases.ChangePhase(Phase::GameReady);
}

// ---- the states ----------------------------------------------------------------------------------------------------

void PhaseTitle::ShowTitle() {
    if (!std::exchange(m_bStart, true)) UIPopupPanelManager::Play(panelTitle);
}

void PhaseTitle::SignInToGames() {
    Service<GamesService>().Activate();
    NextState();
}

void PhaseTitle::CheckVersion() { Run(LookForServer()); }

/// There is no server to sign in to yet: the player sees the title for a moment, then the way to the offline game.
Routine PhaseTitle::LookForServer() {
    co_await Seconds(1.2f);
    Disconnect();
}

void PhaseTitle::Connect() { panelTitle->Out(); }

// ---- when a step fails ---------------------------------------------------------------------------------------------

void PhaseTitle::Disconnect() {
    ChangeState(State::None);
    PopupUI::OpenNoNetwork(Bind<&PhaseTitle::Retry>(this), Bind<&PhaseTitle::PlayOffline>(this));
}

void PhaseTitle::OnVersionCheckFailed(int code, const Json& reply) {
    switch (static_cast<eVersionCheckErrorCode>(code)) {
        case eVersionCheckErrorCode::Failed_Unknow:  // of the data files: the built-in ones are known
            ResourceManager::Instance()->ResetVersion();
            return PlayTitle();
        case eVersionCheckErrorCode::Failed_LowClientVersion: return PopupUI::OpenUpdatePopup();
        case eVersionCheckErrorCode::Failed_ClosedServer:
            return PopupUI::OpenServerMaintenance(
                reply[OVPacketKey::ClosedServerText].Text(), reply[OVPacketKey::ClosedServerBeginUtcTime].To<int>(),
                reply[OVPacketKey::ClosedServerEndUtcTime].To<int>(), Bind<&PhaseTitle::PlayTitle>(this));
        default: Disconnect();
    }
}

/// A banned player can only ask why, and leave.
void PhaseTitle::OnSignInFailed(int code, const Json& reply) {
    if (static_cast<eWebErrorCode>(code) != eWebErrorCode::Failed_HavePenalty) return Disconnect();
    ChangeState(State::None);
    if (const Json* price = reply.Find("g45")) AccountManager::Instance()->PurchasePrice = price->To<int>();
    const auto type = reply[OVPacketKey::BanType].To<uint8_t>();
    PopupUI::OpenBanNotice(LocalMgr::Get("Popup_BanType_" + std::to_string(type)), Bind<&PhaseTitle::AskSupport>(this),
                           Bind<&PhaseTitle::EndGame>(this));
}

void PhaseTitle::AskSupport() {
    const std::string version =
        std::string("Version") + ClientVersion::ClientVersionText + "(" + ClientVersion::app_bundleVersion + ")";
    Service<Device>().OpenLink(CommonDefine::qna_url("Orvento", AccountManager::Instance()->UID, version));
}

void PhaseTitle::Retry() { AccountManager::Instance()->Logout(); }
void PhaseTitle::PlayOffline() { PhaseOfflineGame::StartOffline(); }

}  // namespace bowling
