/*
 * Gives the sending requests of the server their code and builds the dispatch of received
 * messages, both from the message catalogues.
 */
#include "protocol/ServerRmi.h"

#include "protocol/AllRecords.h"
#include "protocol/MessageIds.h"
#include "protocol/RmiCodec.h"

namespace bowling {

std::span<const RmiId> OrventoGS2C::Proxy::GetRmiIDList() const { return Common::RmiIDList; }
std::span<const RmiId> OrventoC2GS::Stub::GetRmiIDList() const { return Common::RmiIDList; }

// Instantiated here, so sources that only send needn't include the bodies in RmiCodec.h.
#define MESSAGE(id, name, ...) template class Request<id, void(__VA_ARGS__)>;
#include "protocol/OrventoGS2C.inc"

bool OrventoC2GS::Stub::ProcessReceivedMessage(const ReceivedMessage& message, void* hostTag) {
#define MESSAGES "protocol/OrventoC2GS.inc"
#include "protocol/Dispatch.inc"
}

}  // namespace bowling
