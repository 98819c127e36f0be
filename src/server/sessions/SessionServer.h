// The server's half of the sessions: players come, vanish, come back on another connection and go.
#pragma once

#include "net/session/CustomMessageQueue.h"
#include "net/session/NetClient.h"
#include "net/session/SessionData.h"

#include <chrono>

namespace bowling {

class Link;
class Listener;

struct SessionServerParam {
    std::string  address = "127.0.0.1";
    uint16_t     port    = 0;  ///< 0: any free one
    std::string  privateKey;
    ProtocolGuid protocolVersion   = NetConnProtocol::ProtocolVersion;
    double       reConnectionDelay = 30;  ///< how long clients try to come back, in seconds
};

/// Serves all sessions inside FrameMove, on the calling thread. A host id names a session, whatever connection it has at the
/// moment; messages to a player who is away are kept until they can be delivered. Handlers may send and end sessions.
class SessionServer final : public RmiOutlet {
public:
    using Clock = std::function<double()>;

    explicit SessionServer(const SessionServerParam& param);
    SessionServer(const SessionServerParam& param, Clock clock);
    ~SessionServer();

    /// The sender to all sessions and the receiver of all their messages. Both must outlive the server.
    void Attach(RmiProxy& proxy, RmiStub& stub);

    /// 0 if the server could not start.
    uint16_t Port() const;
    void     FrameMove();
    /// Tells the client not to come back.
    void EndSession(HostId host);
    /// The same, as the player has signed in on another device. Who is away hears it when he comes back.
    void   EndForAnother(HostId host);
    size_t SessionCount() const { return sessions.size(); }

    std::function<void(HostId)> OnSessionBegin, OnSessionEnd;
    /// The connection of a session is lost, though the player may come back, or there is one again.
    std::function<void(HostId, bool isAway)> OnSessionAway;

    /// Whoever sends more than that for long is sent away: much of it is passed on to others, whose lines it would fill.
    void LimitMessages(double aSecond) { messagesASecond = aSecond; }

    /// Each session has its share of a turn. True if somebody has sent more: then the next turn should come at once.
    bool HasMore() const { return hasMore; }
    /// Milliseconds to the client and back, as measured last.
    int PingOf(HostId host) const;

    bool SendRmi(std::span<const HostId> hosts, const RmiContext& context, const Message& message) override;

private:
    struct Visitor;
    struct Session;

    void     Receive(Visitor& visitor);
    void     Welcome(Visitor& visitor, std::span<const uint8_t> hello);
    void     Certify(Visitor& visitor, const TethraSocket::SessionData& data);
    void     ReceiveAll();
    void     Receive(Session& session);
    void     HandleRmi(Session& session, const struct Frame& frame);
    void     HandleUserMessage(Session& session, const TethraSocket::SessionData& data);
    void     ReportCount(Session& session);
    void     End(Session& session, const std::string& why, std::string_view told = {});
    Session* Find(HostId host) const;

    Clock                                      clock;
    SessionServerParam                         param;
    std::unique_ptr<Listener>                  listener;
    RmiProxy*                                  proxy = nullptr;
    RmiStub*                                   stub  = nullptr;
    std::vector<std::unique_ptr<Visitor>>      visitors;  // connected, but not in a session yet
    std::map<HostId, std::unique_ptr<Session>> sessions;
    std::deque<std::string>                    replaced;  // the last sessions that went on elsewhere
    HostId                                     lastHost = ServerHost;
    bool                                       hasMore  = false;
    double                                     lastTurn = 0, messagesASecond = 1e9;
    std::vector<std::pair<double, Session*>>   order;  // of a turn
};

}  // namespace bowling
