// The package client: one attempt to speak with a game server.
#pragma once

#include "protocol/Rmi.h"

#include <deque>
#include <functional>
#include <memory>
#include <string>

namespace bowling {

class Link;
enum class FrameKind : uint8_t;

enum class ErrorKind : int32_t {
    Ok                        = 0,
    Unexpected                = 1,
    ConnectionFailed          = 2,
    ConnectionLost            = 3,
    Refused                   = 4,
    SignedInElsewhere         = 5,
    ExceptionFromUserFunction = 31
};

/// What a report is about.
struct ErrorInfo {
    ErrorKind   kind   = ErrorKind::Ok;
    int32_t     detail = 0;
    std::string comment;
    HostId      remoteHost = ServerHost;
};

using ProtocolGuid = std::array<uint8_t, 16>;

struct NetConnectionParam {
    std::string  serverIP;
    uint16_t     serverPort = 0;
    std::string  serverFingerprint;  ///< see ServerKey.h
    ProtocolGuid protocolVersion = NetConnProtocol::ProtocolVersion;
};

/// Connects once and is not used again. Everything is reported inside FrameMove, in the order in which it came. A report's
/// handler may send and disconnect, after which nothing more is reported; the owner keeps the object until FrameMove returns.
class NetClient final : public RmiOutlet {
public:
    NetClient();
    ~NetClient();
    NetClient(const NetClient&) = delete;

    void AttachProxy(std::shared_ptr<RmiProxy> proxy);
    void AttachStub(std::shared_ptr<RmiStub> stub);

    std::function<void(const ErrorInfo&)>                JoinServerComplete, Error, Warning, Information, LeaveServer;
    std::function<void(HostId, const std::string& text)> Exception;
    std::function<void(RmiId)>                           NoRmiProcessed;
    std::function<void(HostId, const RmiContext&, std::span<const uint8_t> bytes)> ReceivedUserMessage;

    /// Whether the attempt has begun. JoinServerComplete tells within ten seconds how it ended.
    bool   Connect(const NetConnectionParam& param);
    void   FrameMove();
    bool   HasServerConnection() const { return localHost != NoHost; }
    bool   IsJoining() const { return link && !isOver && !HasServerConnection(); }
    HostId LocalHostId() const { return localHost; }
    /// How long the message that is being handled has waited for this frame.
    double WaitedSeconds() const;
    /// What was sent is still delivered in the background, for a second at most.
    void Disconnect();

    bool SendUserMessage(HostId host, const RmiContext& context, std::span<const uint8_t> bytes);
    bool SendRmi(std::span<const HostId> hosts, const RmiContext& context, const Message& message) override;

private:
    void Handle(const struct Frame& frame);
    void HandleRmi(const Frame& frame);
    /// The end of the attempt or, once joined, of the connection.
    void End(ErrorInfo info, bool isFarewell = false);

    struct Late {
        double               due;  // in the game's time
        FrameKind            kind;
        bool                 isPacked;
        std::vector<uint8_t> body;
    };
    void HandleLate();

    std::unique_ptr<Link>     link;
    std::deque<Late>          late;  // while the line is long
    std::shared_ptr<RmiProxy> proxy;
    std::shared_ptr<RmiStub>  stub;
    HostId                    localHost = NoHost;
    bool                      isOver    = false;
};

}  // namespace bowling
