/*
 * Runs the session with the game server from connecting to logout. Connect builds a fresh client,
 * proxy and stub, the join callback goes on to sign in, and Step lets the client work once a
 * frame, so that messages come through the stub to the topics' handlers. Requests leave through
 * the proxy that Server hands out. The net state ties this together: it decides whether a
 * connection may be opened, whether the rival is told of a pause, and when Step treats the session
 * as lost. Any reported end runs through Disconnect, and Step then logs the player out or shows a
 * notice.
 */
#include "net/game/OVNetwork.h"

#include "core/CommonDefine.h"
#include "core/PhaseManager.h"
#include "core/ShardConfigInfo.h"
#include "core/UILocalizationManager.h"
#include "data/AccountManager.h"
#include "engine/loop/Loop.h"
#include "engine/templates/Scenes.h"
#include "engine/time/Pace.h"
#include "engine/time/WallClock.h"
#include "modes/stages/StageManager.h"
#include "net/game/Listening.h"
#include "net/game/Sending.h"
#include "net/session/Client.h"
#include "net/session/ServerKey.h"
#include "protocol/ErrorCodes.h"
#include "ui/PopupUI.h"
#include "ui/PrefabManager.h"
#include "ui/UIPopupPanelManager.h"
#include "ui/notices/PanelNetworkUnstable.h"
#include "ui/notices/PanelPopupFail.h"

namespace bowling {

COMPONENT(OVNetwork, Component)

using CommonDefine::Phase;

int OwnPID() { return AccountManager::Instance()->PID; }

// The name of the error code serves as the key of its text, so a new code needs a localized text
// under exactly that name.
void ShowError(int32_t nErrorCode, std::string_view titleKey) {
    const UILocalizationManager& texts = *UILocalizationManager::Instance();
    PopupUI::OpenServerMessage(texts.Get(titleKey), texts.Get(NameOf(COMMON_ERROR_CODE(nErrorCode))));
}

void OVNetwork::Wake() {
    // The static makes this happen once per process, even if the component wakes again. The
    // condition outlives this object, so it looks the instance up each time instead of capturing
    // it.
    static const bool isPaced = (KeepPaceWhile([] { return Existing() && Existing()->IsOpen(); }), true);
    (void)isPaced;
    Register(this);
    Scenes::Keep(*Owner());
    Use();
    // Takes back what OnDestroyed has set on an earlier instance.
    Prefabs().bOnDestryNetworkUnstable = false;
    Init();
}

/// A new session with nobody at the other end yet.
void OVNetwork::Init() {
    if (m_client) {
        // It may be in the middle of its frame, and whatever it still has to say concerns nobody.
        m_client->OnJoinServerComplete.Clear();
        m_client->OnLeaveServer.Clear();
        m_client->OnUnHappyNetworkBegin.Clear();
        m_client->OnUnHappyNetworkEnd.Clear();
        m_client->OnChangeServerBegin.Clear();
        m_client->OnReConnectionProc.Clear();
        m_client->Close();
    }
    // The client comes first because proxy and stub are built on it. All three are replaced
    // together, so none of them is left working for the old session.
    m_client = std::make_shared<TethraSocket::Client>();
    m_proxy  = std::make_shared<OrventoC2GSProxy>(*m_client);
    m_stub   = std::make_shared<OrventoGS2CStub>(*m_client);
    m_client->OnJoinServerComplete += Bind<&OVNetwork::OnJoinServerComplete>(this);
    m_client->OnLeaveServer += Bind<&OVNetwork::OnLeaveServer>(this);
    m_client->OnUnHappyNetworkBegin += Bind<&OVNetwork::OnUnHappyNetworkBegin>(this);
    m_client->OnUnHappyNetworkEnd += Bind<&OVNetwork::OnUnHappyNetworkEnd>(this);
    m_client->OnChangeServerBegin += Bind<&OVNetwork::OnChangeServerBegin>(this);
    m_client->OnReConnectionProc += Bind<&OVNetwork::OnReConnectionProc>(this);
    // The new stub gets its handlers here, before Connect hands it to the client, so that the
    // first message already finds them.
    Listen(*m_stub);
}

void OVNetwork::Listen(OrventoGS2C::Stub& server) {
    MatchTopic::Listen(server);
    TournamentTopic::Listen(server);
    PathTopic::Listen(server);
    AccountTopic::Listen(server);
    EquipmentTopic::Listen(server);
    RewardTopic::Listen(server);
    SocialTopic::Listen(server);
    MinigameTopic::Listen(server);
    RankingTopic::Listen(server);
    server.NotifyMoveGameServer.Bind(this, &OVNetwork::OnNotifyMoveGameServer);
    // Only the stage and its play count are used; the number between them is dropped.
    server.NotifySingleStagePlayInfo.Bind(
        [](int32_t stageID, int32_t, int32_t playCount) { StageManager::Instance()->SetStagePlayCnt(stageID, playCount); });
    server.ChangeGameServerReq.TellOnce(ChangeGameServerRequest);
    Listening(server);
}

const OrventoC2GS::Proxy& OVNetwork::Server() const { return *m_proxy; }

void OVNetwork::Step() {
    if (const auto client = m_client) client->FrameMove();  // a handler may connect anew: the old session lasts for its frame
    // Comes after the client's frame, so the lane already sees the answers that arrived in this
    // one.
    LaneStep();
    if (IsConnected()) return;

    const PhaseManager* phases = PhaseManager::Existing();
    const Phase         phase  = phases ? phases->CurrentPhase() : Phase::None;
    // Without a PhaseManager the phase is None, so the condition is met before the null pointer
    // would be used. In these phases a missing session is no loss to report.
    if (phase == Phase::None || phase == Phase::Initialize || phase == Phase::Title || phases->isOfflineGamePhase()) return;
    AccountManager* account = AccountManager::Instance();
    if (account->UID.empty()) return;  // he has deleted his account, and reads the farewell
    // A session that ended without an error leads straight to the logout; the notices below are
    // for the other kinds.
    if (m_ErrorType == ErrorKind::Ok) return account->Logout();
    // Another notice may take its place, and a change of phase closes it: until he has answered it comes again.
    const bool isElsewhere = m_ErrorType == ErrorKind::SignedInElsewhere;
    if (!Prefabs().panelPopupFail()->Shows(isElsewhere ? NoticeKind::Elsewhere : NoticeKind::Disconnect))
        (isElsewhere ? PopupUI::OpenElsewhere : PopupUI::OpenDisconnect)(Bind<&AccountManager::Logout>(account));
}

void OVNetwork::OnAppPaused(bool paused) {
    if (IsConnected()) NotifyChangeStage(paused);
}

void OVNetwork::OnDestroyed() {
    // Existing is asked instead of Instance, since at shutdown the registry may be gone already.
    if (PrefabManager* registry = PrefabManager::Existing()) registry->bOnDestryNetworkUnstable = true;
    m_client->Close();
}

// ---- the session ---------------------------------------------------------------------------------------------------

void OVNetwork::Connect(const std::string&, const std::string& serverip, int serverport) {
    // Connecting does not count as connected, so a second call during an attempt gets past this
    // line, and Init drops that attempt for a new one.
    if (IsConnected()) return;
    Init();
    // Has to be set before Connection is called, or it would overwrite the state that a failure
    // leaves behind.
    m_netState = NetState::Connecting;
    const TethraSocket::ConnectionParam param{.accRecvPacketCount     = 100,
                                              .accRecvPacketOverCount = 300,
                                              .attachProxy            = m_proxy,
                                              .attachStub             = m_stub,
                                              .param = {serverip, static_cast<uint16_t>(serverport), ServerFingerprint()},
                                              .reConnectionDelay = ShardConfigInfo::Instance()->NetworkUnhappyTime()};
    // Only a failure to start shows here. Otherwise the outcome arrives later in
    // OnJoinServerComplete.
    if (!m_client->Connection(param)) ChangeNetState(NetState::Disconnected);
}

void OVNetwork::Disconnect() {
    // On the nested call the state is already Disconnected, so this block is skipped and the
    // client is not closed twice.
    if (IsConnected()) {
        m_netState = NetState::Disconnected;  // closing the session reports its end, which comes back here
        m_client->Close();
    }
    // Called directly, because the warning of a bad connection would otherwise stay up when the
    // session ends before the connection recovers.
    OnUnHappyNetworkEnd();
    // Whoever waits for an answer waits in vain.
    if (UIPopupPanelManager* panels = UIPopupPanelManager::Existing()) panels->CloseTouchDefence();
    // Goes through ChangeNetState even though the state may already be set, because that is what
    // takes the player out of his lane.
    ChangeNetState(NetState::Disconnected);
}

void OVNetwork::Login() {
    m_netState                    = NetState::Logining;
    const AccountManager& account = *AccountManager::Instance();
    bowling::Send(&C2GS::RequestLoginVer2, account.UID, account.Token, account.IsReTurn);
}

// Counts Connected, Logining, Login and ChangeServer. Because a move between servers is included,
// Step does not take it for a lost session. IsOpen differs only in counting Connecting as well.
bool OVNetwork::IsConnected() const {
    return m_netState != NetState::None && m_netState != NetState::Connecting && m_netState != NetState::Disconnected;
}
bool OVNetwork::IsLogin() const { return m_netState == NetState::Login; }

// Login is entered only through here; the other states are also assigned directly, which leaves
// the lane alone.
void OVNetwork::ChangeNetState(NetState state) {
    m_netState = state;
    if (state == NetState::Disconnected) ChangeLaneState(LaneState::None);
}

void OVNetwork::OnJoinServerComplete(const ErrorInfo& info) {
    // Comes before the check of the result, so neither a failed nor a successful join keeps an old
    // lane.
    ChangeLaneState(LaneState::None);
    if (info.kind != ErrorKind::Ok) return ChangeNetState(NetState::Disconnected);
    // Lasts only a moment, as Login moves on to Logining at once.
    m_netState = NetState::Connected;
    Login();
}

void OVNetwork::OnLeaveServer(const ErrorInfo& info) {
    // Kept for Step, which chooses by it between a silent logout and one of two notices.
    m_ErrorType = info.kind;
    Disconnect();
}

void OVNetwork::OnUnHappyNetworkBegin() {
    m_panelNetworkUnstable = Prefabs().panelNetworkUnstable();
    if (m_panelNetworkUnstable) m_panelNetworkUnstable->In();
}
void OVNetwork::OnUnHappyNetworkEnd() {
    if (m_panelNetworkUnstable) m_panelNetworkUnstable->Out();
    // With the reference gone a second call does nothing, which matters because both the session
    // and Disconnect call this.
    m_panelNetworkUnstable = nullptr;
}

// The client stays, while proxy and stub are made anew. They must be in the parameters and the
// stub bound before ReConnection, or the session would resume with the old pair.
void OVNetwork::OnReConnectionProc(TethraSocket::ConnectionParam& oldParam) {
    oldParam.attachProxy = m_proxy = std::make_shared<OrventoC2GSProxy>(*m_client);
    oldParam.attachStub = m_stub = std::make_shared<OrventoGS2CStub>(*m_client);
    Listen(*m_stub);
    m_client->ReConnection(oldParam);
}

// ---- other game servers --------------------------------------------------------------------------------------------

void OVNetwork::OnChangeServerBegin() { m_netState = NetState::ChangeServer; }

// The net state is not set here; it changes when the client reports the start of the move.
void OVNetwork::ChangeServer(const std::string& serverIP, uint16_t port) { m_client->ChangeServer(serverIP, port); }

// The move is only noted down, and a later announcement replaces an earlier one. ChangeNextServer
// carries it out.
void OVNetwork::OnNotifyMoveGameServer(const std::string& strMoveIP, int32_t nMovePort) {
    m_nextServerIP      = strMoveIP;
    m_nextServerPort    = static_cast<uint16_t>(nMovePort);
    m_isReadyNextServer = true;
}

void OVNetwork::ChangeNextServer() {
    // The flag is cleared as it is read, so one announcement leads to one move, and without any
    // the call does nothing.
    if (std::exchange(m_isReadyNextServer, false)) ChangeServer(m_nextServerIP, m_nextServerPort);
}

void OVNetwork::ChangeGameServerAck(ECHANGE_SERVER_TYPE eChangeServerType) {
    bowling::Send(&C2GS::ChangeGameServerAck, eChangeServerType);
}

// ---- clock and presence --------------------------------------------------------------------------------------------

DateTime OVNetwork::ServerTime() const { return WallClock::UtcNow() + m_serverClientTimeSpan; }

void OVNetwork::SetServerClientTimeSpan(DateTime ServerNowTime) {
    // Or the clock would be slow by what a slow frame took.
    const double waited    = m_client->WaitedSeconds() * std::max(Pace(), 1);
    m_serverClientTimeSpan = ServerNowTime + TimeSpan::FromSeconds(waited) - WallClock::UtcNow();
}
void OVNetwork::NotifyChangeStage(bool isApplicationPause) { bowling::Send(&C2GS::NotifyChangeStage, isApplicationPause); }

}  // namespace bowling
