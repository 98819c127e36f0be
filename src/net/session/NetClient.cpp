/*
 * Runs one connection to a game server over a Link. Connect opens the link and sends a Hello;
 * after that each FrameMove drains the received frames into Handle, which turns them into the
 * public callbacks. localHost tells whether the server has welcomed this client and isOver that
 * the attempt is finished; together they decide what may still be sent or reported. Whatever the
 * server or the link does to finish it goes through End, which disconnects first and reports
 * afterwards.
 */
#include "net/session/NetClient.h"

#include "engine/loop/Time.h"
#include "net/session/Cable.h"
#include "net/session/Link.h"
#include "protocol/Message.h"

namespace bowling {

namespace {
template <class... Args, class... Values>
void Report(const std::function<void(Args...)>& handler, const Values&... values) {
    // Calling an unset std::function would throw, so a report that nobody listens to is dropped
    // here.
    if (handler) handler(values...);
}
}  // namespace

NetClient::NetClient() = default;

NetClient::~NetClient() { Disconnect(); }

void NetClient::AttachProxy(std::shared_ptr<RmiProxy> newProxy) {
    proxy = std::move(newProxy);
    // The proxy gets a plain pointer to this client; the first Disconnect takes it back by
    // attaching nullptr.
    if (proxy) proxy->AttachOutlet(this);
}
void NetClient::AttachStub(std::shared_ptr<RmiStub> newStub) { stub = std::move(newStub); }

bool NetClient::Connect(const NetConnectionParam& param) {
    // isOver is not reset anywhere, so a client that was disconnected, even before its first
    // Connect, stays unusable.
    if (link || isOver) return false;
    link = std::make_unique<Link>(param.serverIP, param.serverPort, param.serverFingerprint);
    Message hello(param.protocolVersion);
    hello.Write(FramingVersion);
    link->Send(FrameKind::Hello, hello.Bytes());  // should the link have failed already, FrameMove reports it
    return true;
}

void NetClient::FrameMove() {
    if (!link || isOver) return;
    // Delayed frames came before anything the link still holds, so they go first.
    HandleLate();
    // isOver is tested before each Receive because a handler may have disconnected during the last
    // one; the remaining frames are then left unread.
    while (auto frame = isOver ? std::nullopt : link->Receive()) {
        // While older frames wait, new ones must queue behind them even if lineDelay has fallen
        // back to 0, or they would overtake. With a delay of 0.2, a frame read at 10.0 is due at
        // 10.2.
        if (lineDelay > 0 || !late.empty())
            late.push_back(
                {engine::Time::Real() + lineDelay, frame->kind, frame->isPacked, {frame->body.begin(), frame->body.end()}});
        else
            Handle(*frame);
    }
    // A link error waits until the delayed frames are handled, so that a Refuse or Bye among them
    // is reported in its place.
    if (isOver || !late.empty()) return;
    if (std::string error = link->Error(); !error.empty())
        End({HasServerConnection() ? ErrorKind::ConnectionLost : ErrorKind::ConnectionFailed, 0, std::move(error)});
}

void NetClient::HandleLate() {
    // The queue keeps the order of arrival: the first frame that is not yet due stops the loop,
    // even if one behind it has an earlier time.
    while (!isOver && !late.empty() && engine::Time::Real() >= late.front().due) {
        const Late one = std::move(late.front());
        late.pop_front();
        Handle({one.kind, one.isPacked, one.body});
    }
}

double NetClient::WaitedSeconds() const { return link ? link->WaitedSeconds() : 0; }

void NetClient::Handle(const Frame& frame) {
    MessageReader reader(frame.body);
    switch (frame.kind) {
        case FrameKind::Welcome:
            // A repeated Welcome is ignored, so the first host id stays.
            if (HasServerConnection()) return;
            // Read writes straight into localHost. A bad id must be reset before End, which would
            // otherwise take the client for joined and report through Error instead of
            // JoinServerComplete.
            if (!reader.Read(localHost) || localHost <= ServerHost) {
                localHost = NoHost;
                return End({ErrorKind::Unexpected, 0, "the server gave no host id"});
            }
            return Report(JoinServerComplete, ErrorInfo());
        case FrameKind::Refuse: {
            ErrorInfo info;
            int32_t   kind;
            reader.Read(kind);
            reader.Read(info.detail);
            reader.Read(info.comment);
            // A kind of 0 would read as Ok, so it becomes Refused; a 5 passes through as
            // SignedInElsewhere.
            info.kind = kind ? ErrorKind(kind) : ErrorKind::Refused;
            return End(std::move(info));
        }
        case FrameKind::Rmi:
            if (HasServerConnection()) HandleRmi(frame);
            return;
        case FrameKind::User: {
            RmiContext context = RmiContext::SecureReliable();
            context.sentFrom   = ServerHost;
            if (HasServerConnection()) Report(ReceivedUserMessage, ServerHost, context, frame.body);
            return;
        }
        case FrameKind::Bye: return End({ErrorKind::ConnectionLost, 0, "the server has closed the connection"}, true);
        default:
            Report(Warning,
                   ErrorInfo{ErrorKind::Unexpected, static_cast<int32_t>(frame.kind), "a frame of unknown kind was ignored"});
    }
}

void NetClient::HandleRmi(const Frame& frame) {
    MessageReader reader(frame.body);
    std::string   failure;
    bool          isKnown = false;
    try {
        auto compression = frame.isPacked ? CompressionMode::Zip : CompressionMode::None;
        isKnown = stub && stub->ProcessReceivedMessage({reader, ServerHost, false, EncryptionMode::Secure, compression}, nullptr);
        failure = reader.Error();
    } catch (const std::exception& exception) { failure = exception.what(); }
    // The stub's handler may have disconnected, and after that nothing more may be reported.
    if (isOver) return;
    if (!failure.empty()) return Report(Exception, ServerHost, failure);
    if (isKnown) return;
    RmiId id;
    reader.Read(id);
    Report(NoRmiProcessed, id);
}

void NetClient::End(ErrorInfo info, bool isFarewell) {
    // Must be read before Disconnect, which resets localHost.
    bool wasJoined = HasServerConnection();
    Disconnect();
    Report(!wasJoined ? JoinServerComplete : isFarewell ? LeaveServer : Error, info);
}

void NetClient::Disconnect() {
    if (!std::exchange(isOver, true) && proxy) proxy->AttachOutlet(nullptr);  // once: the next client may have it by now
    localHost = NoHost;
    // The link is closed but kept, since a handler may disconnect while FrameMove is still reading
    // from it.
    if (link) link->Close();
}

bool NetClient::SendUserMessage(HostId, const RmiContext& context, std::span<const uint8_t> bytes) {
    // The host is ignored, as everything goes to the server; of the context only the compression
    // counts.
    return HasServerConnection() && link->Send(FrameKind::User, bytes, context.compression == CompressionMode::Zip);
}

bool NetClient::SendRmi(std::span<const HostId>, const RmiContext& context, const Message& message) {
    return HasServerConnection() && link->Send(FrameKind::Rmi, message.Bytes(), context.compression == CompressionMode::Zip);
}

}  // namespace bowling
