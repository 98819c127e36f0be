// The game server's half of the protocol, made from the same catalogues as the client's.
#pragma once

#include <string>

#include "protocol/Records.h"
#include "protocol/Rmi.h"

namespace bowling {

namespace OrventoGS2C {
class Proxy : public RmiProxy {
public:
    std::span<const RmiId> GetRmiIDList() const override;

#define MESSAGE(id, name, ...) const Request<id, void(__VA_ARGS__)> name{*this, #name};
#include "protocol/OrventoGS2C.inc"
};
}  // namespace OrventoGS2C

namespace OrventoC2GS {
class Stub : public RmiStub {
public:
    std::span<const RmiId> GetRmiIDList() const override;
    bool                   ProcessReceivedMessage(const ReceivedMessage& message, void* hostTag) override;

#define MESSAGE(id, name, ...) Handler<void(__VA_ARGS__)> name;
#include "protocol/OrventoC2GS.inc"
};
}  // namespace OrventoC2GS

}  // namespace bowling
