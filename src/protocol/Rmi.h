// What both directions of the game-server protocol share: who speaks, how a message travels, and the bases that the
// package client sends for and delivers to.
#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>

#include "protocol/Message.h"

namespace bowling {

using HostId = int32_t;
using RmiId = uint16_t;

constexpr HostId NoHost = 0;
constexpr HostId ServerHost = 1;

enum class EncryptionMode : uint8_t { None, Secure, Fast };
enum class CompressionMode : uint8_t { None, Zip };

/// How a message travels or, for a received one, how it came.
struct RmiContext {
    int             priority = 2;
    int             reliability = 1;
    EncryptionMode  encryption = EncryptionMode::Secure;
    CompressionMode compression = CompressionMode::None;
    HostId          sentFrom = NoHost;
    bool            relayed = false;
    void*           hostTag = nullptr;  ///< whatever the connection's owner attached to it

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
    virtual ~RmiProxy() = default;

    /// Every message that this sender knows, ascending.
    virtual std::span<const RmiId> GetRmiIDList() const = 0;

    /// Hands a message to the outlet. Call this form by its full name, `RmiProxy::RmiSend`, to go past whatever a sender puts before it.
    virtual bool RmiSend(std::span<const HostId> hosts, const RmiContext& context, const Message& message, std::string_view name, RmiId id);

    /// Done by the outlet itself when a proxy is attached to it, and undone (with none) before it ends.
    void AttachOutlet(RmiOutlet* newOutlet) { outlet = newOutlet; }

private:
    RmiOutlet* outlet = nullptr;
};

/// A message as it arrives, id first. The reader and the bytes under it belong to the caller.
struct ReceivedMessage {
    MessageReader&  buffer;
    HostId          remoteHost = NoHost;
    bool            relayed = false;
    EncryptionMode  encryption = EncryptionMode::None;
    CompressionMode compression = CompressionMode::None;
};

/// What hooks are told before and after a handler runs.
struct RmiSummary {
    RmiId            id = 0;
    HostId           remoteHost = NoHost;
    std::string_view name;
    void*            hostTag = nullptr;
    int64_t          elapsedTime = 0;  ///< of the handler, in milliseconds
};

/// Base of the receivers.
class RmiStub {
public:
    virtual ~RmiStub() = default;

    /// Every message that this receiver knows, ascending.
    virtual std::span<const RmiId> GetRmiIDList() const = 0;

    /// Reads the message and calls its handler. False for a message of another interface, whose buffer is then as it was.
    /// Afterwards `buffer.Broken()` tells that the data made no sense: no handler ran, and the session must end.
    virtual bool ProcessReceivedMessage(const ReceivedMessage& message, void* hostTag) = 0;

    bool enableCallTrace = false;
    bool enableProfiling = false;

protected:
    /// Gets each received message with its arguments as text while the call trace is on. Logs them.
    virtual void NotifyCall(RmiId id, std::string_view name, std::string_view arguments);
};

}  // namespace bowling
