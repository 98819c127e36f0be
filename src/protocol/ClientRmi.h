// The client's half of the game-server protocol: a sender with a method for each request, a receiver with a handler for each
// message.
#pragma once

#include <string>

#include "protocol/Records.h"
#include "protocol/Rmi.h"

namespace bowling {

namespace OrventoC2GS {
class Proxy : public RmiProxy {
public:
    std::span<const RmiId> GetRmiIDList() const override;

#define MESSAGE(id, name, ...) const Request<id, void(__VA_ARGS__)> name{*this, #name};
#include "protocol/OrventoC2GS.inc"
};
}  // namespace OrventoC2GS

namespace OrventoGS2C {
class Stub : public RmiStub {
public:
    std::span<const RmiId> GetRmiIDList() const override;
    bool                   ProcessReceivedMessage(const ReceivedMessage& message, void* hostTag) override;

#define MESSAGE(id, name, ...) Handler<void(__VA_ARGS__)> name;
#include "protocol/OrventoGS2C.inc"
};
}  // namespace OrventoGS2C

/// Sends requests as far as the session allows. One that it does not allow yet is kept there and goes out later.
class OrventoC2GSProxy final : public OrventoC2GS::Proxy {
public:
    explicit OrventoC2GSProxy(RmiLedger& client);

    /// Every request goes out the same way, whatever the given context says.
    bool RmiSend(std::span<const HostId> hosts, const RmiContext& context, const Message& message, std::string_view name,
                 RmiId id) override;

private:
    RmiLedger& client;
};

/// Reports each message to the session before its handler runs.
class OrventoGS2CStub final : public OrventoGS2C::Stub {
public:
    explicit OrventoGS2CStub(RmiLedger& client);
};

}  // namespace bowling
