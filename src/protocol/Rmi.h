// What both directions of the game-server protocol share: who speaks, how a message travels, and the bases of senders and
// receivers.
#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <span>
#include <string_view>
#include <type_traits>
#include <vector>

namespace bowling {

class Message;
class MessageReader;

using HostId = int32_t;
using RmiId  = uint16_t;

/// Shown when a client connects: the server must hold the same one. Change it together with the messages.
struct NetConnProtocol {
    static constexpr std::array<uint8_t, 16> ProtocolVersion = {0x05, 0x2E, 0x01, 0xE2, 0x5B, 0xD3, 0x54, 0xC0,
                                                                0x51, 0x2E, 0xE2, 0x35, 0x16, 0x98, 0x73, 0x1E};
};

constexpr HostId NoHost     = 0;
constexpr HostId ServerHost = 1;

enum class EncryptionMode : uint8_t { None, Secure, Fast };
enum class CompressionMode : uint8_t { None, Zip };

/// How a message travels or, for a received one, how it came.
struct RmiContext {
    int             priority    = 2;
    int             reliability = 1;
    EncryptionMode  encryption  = EncryptionMode::Secure;
    CompressionMode compression = CompressionMode::None;
    HostId          sentFrom    = NoHost;
    bool            relayed     = false;
    void*           hostTag     = nullptr;  ///< whatever the connection's owner attached to it

    /// The one that every message uses, shared by the process.
    static RmiContext& SecureReliable();
};

/// The way out for built messages: a package client, or a session on the server.
class RmiOutlet {
public:
    /// Accepts the message in order, or the connection counts as broken and the result is false.
    virtual bool SendRmi(std::span<const HostId> hosts, const RmiContext& context, const Message& message) = 0;

protected:
    ~RmiOutlet() = default;
};

/// Base of the senders.
class RmiProxy {
public:
    RmiProxy()                = default;
    RmiProxy(const RmiProxy&) = delete;
    virtual ~RmiProxy()       = default;

    /// Every message that this sender knows, ascending.
    virtual std::span<const RmiId> GetRmiIDList() const = 0;

    /// Hands a message to the outlet. Call this form by its full name, `proxy.RmiProxy::RmiSend(...)`, to go past whatever a
    /// sender does before that.
    virtual bool RmiSend(std::span<const HostId> hosts, const RmiContext& context, const Message& message, std::string_view name,
                         RmiId id);

    /// Done by the outlet itself when a proxy is attached to it, and undone (with none) before it ends.
    void AttachOutlet(RmiOutlet* newOutlet) { outlet = newOutlet; }

private:
    RmiOutlet* outlet = nullptr;
};

/// Small values are handed over as they are, all else by reference.
template <class T>
using Argument = std::conditional_t<std::is_scalar_v<T>, T, const T&>;

/// One message of a sender, called like a method of it. True when the message was accepted for sending.
template <RmiId id, class Signature>
class Request;
template <RmiId id, class... Args>
class Request<id, void(Args...)> {
public:
    Request(RmiProxy& proxy, const char* name) : proxy(proxy), name(name) {}

    bool operator()(HostId host, const RmiContext& context, Argument<Args>... args) const;
    bool operator()(std::span<const HostId> hosts, const RmiContext& context, Argument<Args>... args) const;

private:
    RmiProxy&   proxy;
    const char* name;
};

/// Turns into a T and into nothing else: a method that takes it takes the whole number.
template <class T>
struct Exactly {
    template <class U>
    requires std::is_same_v<T, U>
    operator U() const;
};

/// The slot for a message's handler, which returns whether it did something about the message.
template <class Signature>
class Handler;
template <class... Args>
class Handler<void(Args...)> : public std::function<bool(HostId remoteHost, const RmiContext& context, Argument<Args>... args)> {
public:
    using std::function<bool(HostId, const RmiContext&, Argument<Args>...)>::function;

    /// Binds a method that takes the message's arguments alone or with host and context before them. The owner must outlive the
    /// slot.
    template <class Owner, class Method>
    void Bind(Owner* owner, Method method) {
        static_assert(std::is_invocable_v<Method, Owner*, Exactly<Args>...> ||
                          std::is_invocable_v<Method, Owner*, HostId, const RmiContext&, Exactly<Args>...>,
                      "the method must take the message's own types, or large numbers are cut");
        *this = Handler([owner, method](HostId host, const RmiContext& context, Argument<Args>... args) {
            if constexpr (std::is_invocable_v<Method, Owner*, HostId, const RmiContext&, Argument<Args>...>)
                return (owner->*method)(host, context, args...), true;
            else
                return (owner->*method)(args...), true;
        });
    }
    /// Binds a function of the message's arguments.
    template <class Function>
    void Bind(Function function) {
        *this = Handler([function](HostId, const RmiContext&, Argument<Args>... args) { return function(args...), true; });
    }

    /// Passes the arguments on to a callback or a list of them, which must outlive the handler.
    template <template <class...> class Slot, class... Params>
    void Tell(const Slot<Params...>& slot) {
        Bind([&slot](Argument<Args>... args) { slot(static_cast<Params>(args)...); });
    }
    /// The same to a callback that is forgotten afterwards.
    template <template <class...> class Slot, class... Params>
    void TellOnce(Slot<Params...>& slot) {
        Bind([&slot](Argument<Args>... args) {
            slot(static_cast<Params>(args)...);
            slot = {};
        });
    }
};

/// A message as it arrives, id first. The reader and the bytes under it belong to the caller.
struct ReceivedMessage {
    MessageReader&  buffer;
    HostId          remoteHost  = NoHost;
    bool            relayed     = false;
    EncryptionMode  encryption  = EncryptionMode::None;
    CompressionMode compression = CompressionMode::None;
};

/// What hooks are told before and after a handler runs.
struct RmiSummary {
    RmiId            id         = 0;
    HostId           remoteHost = NoHost;
    std::string_view name;
    void*            hostTag     = nullptr;
    int64_t          elapsedTime = 0;  ///< of the handler, in milliseconds
};

/// Base of the receivers.
class RmiStub {
public:
    using Hook = std::function<void(const RmiSummary&)>;

    virtual ~RmiStub() = default;

    /// Every message that this receiver knows, ascending.
    virtual std::span<const RmiId> GetRmiIDList() const = 0;

    /// Reads the message and calls its handler. False for a message of another interface, whose buffer is then as it was.
    /// Afterwards `buffer.Broken()` tells that the data made no sense: no handler ran, and the session must end.
    virtual bool ProcessReceivedMessage(const ReceivedMessage& message, void* hostTag) = 0;

    std::vector<Hook> BeforeRmiInvocation, AfterRmiInvocation;  ///< called while profiling is on
    bool              enableProfiling = false;
    bool              enableCallTrace = false;

protected:
    /// Gets each message with its arguments, "name=value," for each, while the call trace is on. Logs them.
    virtual void NotifyCall(RmiId id, std::string_view name, std::string_view arguments);

    template <class... Args>
    void Receive(const ReceivedMessage& message, RmiSummary summary, std::string_view parameters,
                 const Handler<void(Args...)>& handler);

private:
    RmiContext BeginCall(const ReceivedMessage& message, RmiSummary& summary) const;
    void       EndCall(RmiSummary& summary) const;
};

/// Keeps account of all messages of a session, so that after a reconnection none is missing and none comes twice.
class RmiLedger {
public:
    /// Returns whether the message may be sent now.
    virtual bool NotifySendByProxy(std::span<const HostId> hosts, std::string_view name, RmiId id, const RmiContext& context,
                                   const Message& message)    = 0;
    virtual void NotifyRecvByStub(const RmiSummary& received) = 0;

protected:
    ~RmiLedger() = default;
};

}  // namespace bowling
