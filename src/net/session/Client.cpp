/*
 * Keeps one session with the server alive across broken connections, as a state machine driven by
 * FrameMove. A joined connection is only Connected; the server's Success message makes it
 * Certified, and then messages may go out directly. Messages sent in between wait in the queue and
 * are sent again by ReSend. A lost connection passes through SocketError to ReConnection, which
 * alternates with ReConnectionWait until a join succeeds or the allowed time runs out and the
 * session is Closed. Handlers may change the state from within, so the code checks it again after
 * calling them.
 */
#include "net/session/Client.h"

#include "engine/log/Log.h"
#include "net/session/Link.h"

namespace bowling::TethraSocket {

// In seconds: the least time between two attempts, how long a join under way is left alone, and
// how long the server may take to answer the handshake.
static constexpr double AttemptEvery = 2, JoinWithin = 5, SuccessWithin = 10;

template <class... Parts>
void Client::Log(const Parts&... parts) {
    if (!OnDebugLog.IsEmpty()) OnDebugLog(engine::detail::Join(parts...));
}

double Client::SteadySeconds() {
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

// The member is called, not the parameter, which has been moved from. It must be declared before
// stateChangedTime, because members are initialised in the order of their declaration.
Client::Client(Clock clock) : clock(std::move(clock)), stateChangedTime(this->clock()) {}

bool Client::Connection(const ConnectionParam& param) {
    if (state != State::None) return false;
    connectionParam = param;
    return ChangeState(State::FirstConnection);
}

// Replaces only the connection. The message queue and the session data stay, so that the session
// can go on where it broke off.
bool Client::ReConnection(const ConnectionParam& param) {
    if (!IsLive()) return false;
    Log("OnReConnection .. ");
    if (client) {
        ReleaseClient();
        Log("ReConnection release old client object .. ");
    }
    connectionParam = param;
    return OpenClient();
}

// The old server is told first, while the connection still stands. The new address is only stored
// here; ChangeServerStep puts it to use in a later FrameMove.
bool Client::ChangeServer(const std::string& changeServerIP, uint16_t changePort) {
    if (state != State::Certified) return false;
    SendSessionData({.type = SessionDataType::Closed});
    Disconnect();
    Log("Socket Disconnect....");
    connectionParam.changeServerIP   = changeServerIP;
    connectionParam.changeServerPort = changePort;
    isChangeServer                   = true;
    return ChangeState(State::ChangeServer);
}

void Client::Close() {
    Log("Client Closing....");
    if (state != State::Closed) ChangeState(State::Closed);
}

bool Client::FrameMove() {
    // The copy keeps the connection object alive until its own FrameMove returns, even if a
    // handler releases or replaces client meanwhile.
    if (auto pumped = client) pumped->FrameMove();
    // Measured after the pumping, since a handler may just have changed the state and its time.
    double elapsed = clock() - stateChangedTime;
    switch (state) {
        case State::None: return false;
        case State::Connected:
            if (elapsed > SuccessWithin) HandleError({ErrorKind::ConnectionLost, 0, "the server does not answer the handshake"});
            break;
        case State::ReConnection: ReConnectionStep(); break;
        case State::ReConnectionWait:
            // On a slow line each attempt would otherwise be given up just before its answer comes.
            if (elapsed <= reconnectionWaitDelay || (client && client->IsJoining() && clock() - reconnectionTime < JoinWithin))
                break;
            Disconnect();
            ChangeState(State::ReConnection);
            break;
        case State::Closed: ReleaseClient(); break;
        case State::ChangeServer: ChangeServerStep(); break;
        default: break;
    }
    return true;
}

/// Handlers run last and may change the state again, so nothing is done after them that belongs to the old one.
bool Client::ChangeState(State newState, const ErrorInfo& info) {
    Log("ChangeState : ", NameOf(state), " -> ", NameOf(newState));
    // ReConnection may follow itself: a join that fails in that state enters it again and restarts
    // its time.
    if (newState == state && newState != State::ReConnection) {
        Log("재연결이 아닌경우는 해당 로직을 탈 수 없다.");
        return false;
    }
    double now = clock();
    // Time without a certified session adds up over these three states, so going back and forth
    // between them does not restart the limit. Certify sets the sum back to 0.
    if (state == State::ReConnection || state == State::ReConnectionWait || state == State::Connected)
        reconnectionTotalDelay += now - stateChangedTime;
    oldState         = std::exchange(state, newState);
    stateChangedTime = now;

    switch (newState) {
        case State::FirstConnection:
            // A first connection is opened directly. After a change of server it goes through
            // RaiseReConnectionProc, so a listener can have its say about the parameters.
            if (!isChangeServer) {
                Log("OnConnection .. ");
                return OpenClient();
            }
            RaiseReConnectionProc();
            return true;
        case State::Connected:
            sessionData.type =
                oldState == State::FirstConnection ? SessionDataType::FirstConnection : SessionDataType::ReConnection;
            // Tells the server how many packets have arrived here, as its Success message tells us
            // how many arrived there.
            sessionData.recvedLastPacketIndex = messageQueue.recvPacketCount;
            SendSessionData(sessionData);
            return true;
        case State::Certified: return Certify();
        case State::SocketError:
            Disconnect();
            // Only the loss of a certified session begins an unhappy time; a failure during
            // reconnection belongs to the one already running. The flag is set only if somebody
            // heard the beginning, so that no end is told without one.
            if (oldState == State::Certified) {
                Log("UnHappyNetworkBegin ---- !!!!!!");
                if (!OnUnHappyNetworkBegin.IsEmpty()) {
                    unHappyNetwork          = true;
                    unHappyNetworkBeginTime = now;
                    OnUnHappyNetworkBegin(now);
                }
            }
            // A handler may have closed the session by now, and then no reconnection must follow.
            return state == State::SocketError && ChangeState(State::ReConnection, info);
        case State::Closed:
            SendSessionData({.type = SessionDataType::Closed});  // or the server would wait for us to come back
            Disconnect();
            Log("Socket Closed....");
            OnLeaveServer(info);
            return true;
        case State::ChangeServer:
            Log("ChangeServerBegin ---- !!!!!!");
            OnChangeServerBegin(now);
            return true;
        default: return true;
    }
}

bool Client::Certify() {
    // Both flags are cleared before any handler runs, so a state change made by a handler already
    // finds them reset.
    bool isFirst = std::exchange(firstConnection, false), isMoved = std::exchange(isChangeServer, false);
    reconnectionCount      = 0;
    reconnectionTotalDelay = 0;
    // Before any handler can send: what was missed comes first. Before the first certification nothing was sent, and whoever
    // asked has been told so.
    if (isFirst)
        messageQueue.msgs.clear(), messageQueue.size = 0;
    else
        ReSend();

    double now = clock();
    if (std::exchange(unHappyNetwork, false)) {
        Log("UnHappyNetworkEnd ---- !!!!!!");
        OnUnHappyNetworkEnd(unHappyNetworkBeginTime, now);
    }
    if (isMoved && state == State::Certified) {
        Log("ChangeServerEnd ---- !!!!!!");
        OnChangeServerEnd(now);
    }
    // The state is asked again because the handlers above may have closed the session.
    if (isFirst && state == State::Certified) OnJoinServerComplete({});
    return true;
}

// Drops what the server has confirmed, then sends the rest in its old order. If the queue holds
// packets 5 to 8 and the server has received up to 6, then 7 and 8 go out again.
void Client::ReSend() {
    messageQueue.RecvLastPacketFromTarget(sessionData.recvedLastPacketIndex);
    if (!connectionParam.attachProxy) return;
    for (const CustomMessage& message : messageQueue.msgs) {
        // The qualified name bypasses an override of RmiSend in the attached proxy. A message that
        // entered the queue again here would change it while it is being walked.
        connectionParam.attachProxy->RmiProxy::RmiSend({&message.hostID, 1}, message.rmiContext, message.msg, message.rmiName,
                                                       message.rmiID);
        Log("ReConnection ReSend.... HostID : ", message.hostID, "  Index : ", message.index);
    }
}

bool Client::OpenClient() {
    // The old connection goes first, so there is at most one. The handlers below hold a plain
    // pointer to this object, which must therefore outlive their calls.
    ReleaseClient();
    client = std::make_shared<NetClient>();
    client->AttachProxy(connectionParam.attachProxy);
    client->AttachStub(connectionParam.attachStub);
    client->JoinServerComplete = [this](const ErrorInfo& info) { HandleJoinServerComplete(info); };
    client->Error              = [this](const ErrorInfo& info) { HandleError(info); };
    client->LeaveServer        = [this](const ErrorInfo& info) { HandleLeaveServer(info); };
    client->Exception          = [this](HostId, const std::string& text) { HandleException(text); };
    client->Warning = client->Information = [this](const ErrorInfo& info) { Log(info.comment); };
    client->NoRmiProcessed                = [this](RmiId id) { OnNoRmiProcessed(id); };
    client->ReceivedUserMessage = [this](HostId, const RmiContext&, std::span<const uint8_t> bytes) { HandleUserMessage(bytes); };
    return client->Connect(connectionParam.param);
}

void Client::Disconnect() {
    if (client) client->Disconnect();
}

void Client::ReleaseClient() {
    Disconnect();
    client.reset();
}

// A listener takes over the whole job: nothing is opened until ReConnection is called. Without
// one, the last parameters are used again.
void Client::RaiseReConnectionProc() {
    if (OnReConnectionProc.IsEmpty())
        ReConnection(connectionParam);
    else
        OnReConnectionProc(connectionParam);
}

void Client::HandleJoinServerComplete(const ErrorInfo& info) {
    Log("JoinServerComplete HostID : ", info.remoteHost, " ErrorType : ", static_cast<int>(info.kind));
    if (info.kind == ErrorKind::Ok) {
        Log("Succeed to connet server. Allocated HostID=", client->LocalHostId(), " \n");
        ChangeState(State::Connected, info);
    } else {
        Log("Fail to connet server. ReConnection\n");
        // While waiting for the next attempt there is nothing to hurry for.
        if (state != State::ReConnectionWait) ChangeState(State::ReConnection, info);
    }
}

void Client::HandleError(const ErrorInfo& info) {
    OnError(info);
    // Asked only after OnError, whose listener may have closed the session.
    if (IsLive()) ChangeState(State::SocketError, info);
}

void Client::HandleLeaveServer(const ErrorInfo& info) {
    Log("LeaveServer.... ErrorType : ", static_cast<int>(info.kind), " Detail : ", info.detail, " ");
    ChangeState(State::SocketError, info);
}

void Client::HandleException(const std::string& text) {
    OnException(text);
    // An exception ends the session instead of starting a reconnection.
    if (IsLive()) ChangeState(State::Closed, {ErrorKind::ExceptionFromUserFunction, 0, text});
}

void Client::ReConnectionStep() {
    double now = clock();
    // The first attempt of a series is made at once; time limit and spacing apply from the second
    // on.
    if (reconnectionCount > 0) {
        // Time from earlier states plus that in the present one: with a limit of 30, 28 gathered
        // seconds and 3 more make 31, and the session closes.
        double total = reconnectionTotalDelay + now - stateChangedTime;
        Log("OnReConnection ", total, " > ", connectionParam.reConnectionDelay, " ");
        if (total > connectionParam.reConnectionDelay) {
            Log("Connection Request.... Time Over ", total, " > ", connectionParam.reConnectionDelay, " ");
            ChangeState(State::Closed);
            return;
        }
        // An attempt at 10.0 looked at again at 10.1 leaves 2 - 0.1 = 1.9 seconds to wait. A join
        // still under way then may go on until 15.0 before the next attempt replaces it.
        if (double elapsed = now - reconnectionTime; elapsed < AttemptEvery) {
            reconnectionWaitDelay = AttemptEvery - elapsed;
            ChangeState(State::ReConnectionWait);
            return;
        }
    }
    Log("Connection Request.... State : ", NameOf(state), " ReConnection Count : ", reconnectionCount, " ");
    ++reconnectionCount;
    reconnectionTime = now;
    ReleaseClient();
    RaiseReConnectionProc();
}

void Client::ChangeServerStep() {
    ReleaseClient();
    Log("Socket Dispose....");
    // Counts and queued messages belong to the old server and would be wrong for the new one.
    messageQueue                     = {};
    sessionData                      = {};
    // Set directly, without ChangeState, so that no handler hears of it. isChangeServer stays true
    // until Certify, which then reports the end of the change.
    state                            = State::None;
    firstConnection                  = true;
    reconnectionCount                = 0;
    reconnectionTotalDelay           = 0;
    unHappyNetwork                   = false;
    connectionParam.param.serverIP   = connectionParam.changeServerIP;
    connectionParam.param.serverPort = connectionParam.changeServerPort;
    ChangeState(State::FirstConnection);
}

// True means that the message may be sent now. False can still mean that it was queued and goes
// out after a reconnection; messages queued before the first certification are dropped by Certify.
bool Client::NotifySendByProxy(std::span<const HostId> remotes, std::string_view rmiName, RmiId rmiID,
                               const RmiContext& rmiContext, const Message& msg) {
    if (!IsLive()) return false;
    if (msg.Size() > Link::LargestBody) {  // it would break every connection that it is sent over
        engine::LogError("message ", rmiID, " ", rmiName, " is too large; it was not sent");
        return false;
    }
    HostId host  = remotes.empty() ? ServerHost : remotes[0];
    int    count = messageQueue.NotifySendByProxy(host, rmiName, rmiID, rmiContext, msg);
    // A server that confirms nothing would let the queue grow without end, so too many waiting
    // messages close the session.
    if (count > connectionParam.accRecvPacketOverCount) {
        ChangeState(State::Closed,
                    {ErrorKind::Unexpected, 0,
                     engine::detail::Join("NotifySendByProxy ... OverCount HostID : ", host, "   Count : ", count)});
        return false;
    }
    return state == State::Certified;
}

void Client::NotifyRecvByStub(const RmiSummary& rmi) {
    int count = messageQueue.NotifyRecvByStub();
    // With a setting of 10, the 10th, 20th and 30th packets are confirmed. Zero turns
    // confirmations off and must be caught before the division.
    if (connectionParam.accRecvPacketCount == 0 || count % connectionParam.accRecvPacketCount != 0) return;
    SendSessionData({.hostID = rmi.remoteHost, .type = SessionDataType::RecvedLastPacketIndex, .recvedLastPacketIndex = count});
    Log("NotifyRecvByStub ... HostID : ", rmi.remoteHost, "   Count : ", count);
}

void Client::HandleUserMessage(std::span<const uint8_t> bytes) {
    SessionData data  = ByteArrayToSessionData(bytes);
    int         count = data.recvedLastPacketIndex;
    switch (data.type) {
        case SessionDataType::RecvedLastPacketIndex:
            if (messageQueue.RecvLastPacketFromTarget(count))
                Log("RecvLastPacketFromTarget MsgCount ", QueueCount(), " LastIndex ", count, " ");
            else
                Log("RecvLastPacketFromTarget OverCount .. Msg Count ", QueueCount(), ".. < ", count, " - ",
                    messageQueue.lastPacketFromTarget, " ");
            break;
        case SessionDataType::Reject:
            Log("Server Auth Reject \n");
            Log("Client Closed.... By Server");
            // Who had a session has lost it, perhaps to another device: the player decides whether to take it back.
            ChangeState(State::Closed, {firstConnection                     ? ErrorKind::Ok
                                        : data.message == SignedInElsewhere ? ErrorKind::SignedInElsewhere
                                                                            : ErrorKind::Refused,
                                        0, "the server ends the session"});
            break;
        case SessionDataType::Success:
            Log("Server Auth Successed \n");
            // A Success that arrives in another state is ignored.
            if (state != State::Connected) break;
            // Stored before the change of state, because ReSend reads from it how far the server
            // got.
            sessionData = std::move(data);
            ChangeState(State::Certified);
            break;
        default: break;
    }
}

void Client::SendSessionData(const SessionData& data) {
    if (client) client->SendUserMessage(ServerHost, RmiContext::SecureReliable(), SessionDataToByteArray(data).Bytes());
}

}  // namespace bowling::TethraSocket
