// The session with the game server. It outlives its connections.
#pragma once

#include "engine/objects/Action.h"
#include "net/session/CustomMessageQueue.h"
#include "net/session/NetClient.h"
#include "net/session/SessionData.h"
#include "protocol/Enums.h"

namespace bowling::TethraSocket {

NAMED_ENUM(State, None, FirstConnection, ReConnection, ReConnectionWait, Connected, Certified, SocketError, Closed, ChangeServer)

/// Where to, with what, and how patiently.
struct ConnectionParam {
    int                       accRecvPacketCount     = 30;   ///< tells the server after this many received messages; 0: never
    int                       accRecvPacketOverCount = 150;  ///< more messages than this without an answer end the session
    std::shared_ptr<RmiProxy> attachProxy;
    std::shared_ptr<RmiStub>  attachStub;
    NetConnectionParam        param;
    int                       reConnectionDelay = 30;  ///< seconds until a lost session is given up
    std::string               changeServerIP;
    uint16_t                  changeServerPort = 0;
};

/// Connects, shows who it is, and when the connection is lost comes back by itself and sends again what the server has missed.
/// All events are raised inside FrameMove or the call that causes them; their handlers may call everything, but not destroy the
/// client. Times are seconds of the client's own clock.
class Client final : public RmiLedger {
public:
    using Clock = std::function<double()>;

    /// The clock must never go back or jump, as the wall clock does.
    explicit Client(Clock clock = SteadySeconds);

    /// Only once: a closed session does not open again.
    bool Connection(const ConnectionParam& param);
    /// To be called by the handler of OnReConnectionProc.
    bool ReConnection(const ConnectionParam& param);
    /// Leaves this server for another, where a new session begins. Messages that this one has not confirmed are dropped.
    bool ChangeServer(const std::string& changeServerIP, uint16_t changePort);
    /// Once a frame. False while there is no session.
    bool FrameMove();
    void Close();

    /// True when the message may be sent now. One that may not is kept, unless there is no session, and goes out after the
    /// reconnection.
    bool NotifySendByProxy(std::span<const HostId> remotes, std::string_view rmiName, RmiId rmiID, const RmiContext& rmiContext,
                           const Message& msg) override;
    void NotifyRecvByStub(const RmiSummary& rmi) override;

    State CurrentState() const { return state; }
    /// How long the message that is being handled has waited for this frame.
    double WaitedSeconds() const { return client ? client->WaitedSeconds() : 0; }
    /// Messages that the server has not confirmed yet.
    int QueueCount() const { return messageQueue.QueueCount(); }

    engine::Event<const ErrorInfo&>   OnJoinServerComplete, OnLeaveServer, OnError;
    engine::Event<const std::string&> OnDebugLog, OnException;
    engine::Event<RmiId>              OnNoRmiProcessed;
    engine::Event<double>             OnUnHappyNetworkBegin;
    engine::Event<double, double>     OnUnHappyNetworkEnd;
    engine::Event<double>             OnChangeServerBegin, OnChangeServerEnd;
    /// An attempt to connect again. A handler may attach a new proxy and stub, and must call ReConnection with these parameters.
    /// Without a handler the client does so itself, with the old proxy and stub.
    engine::Event<ConnectionParam&> OnReConnectionProc;

private:
    static double SteadySeconds();

    bool ChangeState(State newState, const ErrorInfo& info = {});
    bool Certify();
    bool OpenClient();
    /// Drops the connection without a report.
    void Disconnect();
    void ReleaseClient();
    void RaiseReConnectionProc();
    void ReConnectionStep();
    void ChangeServerStep();
    void ReSend();

    void HandleJoinServerComplete(const ErrorInfo& info);
    void HandleError(const ErrorInfo& info);
    void HandleLeaveServer(const ErrorInfo& info);
    void HandleException(const std::string& text);
    void HandleUserMessage(std::span<const uint8_t> bytes);

    void SendSessionData(const SessionData& data);
    bool IsLive() const { return state != State::None && state != State::Closed; }
    template <class... Parts>
    void Log(const Parts&... parts);

    Clock                      clock;
    std::shared_ptr<NetClient> client;  // shared with FrameMove, whose reports may release it
    ConnectionParam            connectionParam;
    CustomMessageQueue         messageQueue;
    SessionData                sessionData;
    State                      oldState = State::None, state = State::None;
    double                     stateChangedTime;
    bool                       firstConnection         = true;  // nothing was certified yet
    int                        reconnectionCount       = 0;     // attempts since the last certification
    double                     reconnectionTime        = 0;     // of the last attempt
    double                     reconnectionTotalDelay  = 0;     // without a session since the last certification
    double                     reconnectionWaitDelay   = 0;
    bool                       unHappyNetwork          = false;
    double                     unHappyNetworkBeginTime = 0;
    bool                       isChangeServer          = false;
};

}  // namespace bowling::TethraSocket
