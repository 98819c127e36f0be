// The game server, as the game calls it.
#pragma once

#include "core/SceneComponent.h"
#include "engine/time/DateTime.h"
#include "net/game/AccountTopic.h"
#include "net/game/EquipmentTopic.h"
#include "net/game/MatchTopic.h"
#include "net/game/MinigameTopic.h"
#include "net/game/PathTopic.h"
#include "net/game/RankingTopic.h"
#include "net/game/RewardTopic.h"
#include "net/game/SocialTopic.h"
#include "net/game/TournamentTopic.h"

namespace bowling {

namespace OrventoC2GS {
class Proxy;
}
namespace TethraSocket {
class Client;
struct ConnectionParam;
}  // namespace TethraSocket
class OrventoC2GSProxy;
class OrventoGS2CStub;
class PanelNetworkUnstable;
struct ErrorInfo;
enum class ErrorKind : int32_t;

/// Keeps the session with the game server: connects, signs in, moves to another server, and lets the messages in once a frame.
/// What both sides talk about, the topics know: their requests and listeners are used on this object.
class OVNetwork final : public SceneComponent,
                        public SceneSingleton<OVNetwork>,
                        public MatchTopic,
                        public TournamentTopic,
                        public PathTopic,
                        public AccountTopic,
                        public EquipmentTopic,
                        public RewardTopic,
                        public SocialTopic,
                        public MinigameTopic,
                        public RankingTopic {
public:
    using SceneSingleton<OVNetwork>::Instance;

    enum class NetState { None, Connecting, Connected, Disconnected, Logining, Login, ChangeServer };

    /// Opens the session and signs in. How that ends, the state tells.
    void     Connect(const std::string& uid, const std::string& serverip, int serverport);
    void     Disconnect();
    void     Login();
    bool     IsConnected() const;
    bool     IsLogin() const;
    bool     IsOpen() const { return m_netState != NetState::None && m_netState != NetState::Disconnected; }
    NetState CurrentNetState() const { return m_netState; }
    void     ChangeNetState(NetState state);

    /// What the server's clock shows; local time until it was heard.
    DateTime ServerTime() const;
    void     SetServerClientTimeSpan(DateTime ServerNowTime);  ///< as the message says that is being handled
    /// Tells the rival that the player has put the game away, or is back.
    void NotifyChangeStage(bool isApplicationPause);

    // ---- moving to another game server
    void ChangeServer(const std::string& serverIP, uint16_t port);
    /// The server has announced a move that waits for a good moment.
    bool IsReadyNextServer() const { return m_isReadyNextServer; }
    void ChangeNextServer();
    void ChangeGameServerAck(ECHANGE_SERVER_TYPE eChangeServerType);
    /// Heard once: for what the server wants the player elsewhere, the address and the port.
    Action<ECHANGE_SERVER_TYPE, const std::string&, int> ChangeGameServerRequest;

    /// The way out, for the topics.
    const OrventoC2GS::Proxy& Server() const;
    /// Binds a receiver of the server's messages to all that hears them.
    void Listen(OrventoGS2C::Stub& server);

private:
    void Wake() override;
    void Step() override;
    void OnAppPaused(bool paused) override;
    void OnDestroyed() override;

    void Init();
    void OnNotifyMoveGameServer(const std::string& strMoveIP, int32_t nMovePort);

    // ---- what the session reports
    void OnJoinServerComplete(const ErrorInfo& info);
    void OnLeaveServer(const ErrorInfo& info);
    void OnUnHappyNetworkBegin();
    void OnUnHappyNetworkEnd();
    void OnChangeServerBegin();
    void OnReConnectionProc(TethraSocket::ConnectionParam& oldParam);

    std::shared_ptr<TethraSocket::Client> m_client;
    std::shared_ptr<OrventoC2GSProxy>     m_proxy;
    std::shared_ptr<OrventoGS2CStub>      m_stub;

    NetState                  m_netState = NetState::None;
    Ref<PanelNetworkUnstable> m_panelNetworkUnstable;  // while it shows
    ErrorKind                 m_ErrorType{};           // why the session ended
    TimeSpan                  m_serverClientTimeSpan;  // how far the server's clock is ahead
    bool                      m_isReadyNextServer = false;
    std::string               m_nextServerIP;
    uint16_t                  m_nextServerPort = 0;
};

}  // namespace bowling
