/*
 * Joins the message lists to the client's sender and receiver, and passes traffic in both
 * directions by the session's RmiLedger.
 */
#include "protocol/ClientRmi.h"

#include "protocol/AllRecords.h"
#include "protocol/MessageIds.h"
#include "protocol/RmiCodec.h"

namespace bowling {

std::span<const RmiId> OrventoC2GS::Proxy::GetRmiIDList() const { return Common::RmiIDList; }
std::span<const RmiId> OrventoGS2C::Stub::GetRmiIDList() const { return Common::RmiIDList; }

// Compiles the code of each request once, here where RmiCodec.h is included.
#define MESSAGE(id, name, ...) template class Request<id, void(__VA_ARGS__)>;
#include "protocol/OrventoC2GS.inc"

bool OrventoGS2C::Stub::ProcessReceivedMessage(const ReceivedMessage& message, void* hostTag){
#define MESSAGES "protocol/OrventoGS2C.inc"
#include "protocol/Dispatch.inc"
}

OrventoC2GSProxy::OrventoC2GSProxy(RmiLedger& client)
    : client(client) {
    // This is a reference to the context that RmiSend fetches again, so the settings made once
    // here apply to each request.
    RmiContext& context = RmiContext::SecureReliable();
    context.encryption  = EncryptionMode::Fast;
    context.compression = CompressionMode::Zip;
}

bool OrventoC2GSProxy::RmiSend(std::span<const HostId> hosts, const RmiContext&, const Message& message, std::string_view name,
                               RmiId id) {
    const RmiContext& context = RmiContext::SecureReliable();
    // The ledger is asked first: if it returns false, nothing is sent now and the caller gets
    // false.
    return client.NotifySendByProxy(hosts, name, id, context, message) && RmiProxy::RmiSend(hosts, context, message, name, id);
}

OrventoGS2CStub::OrventoGS2CStub(RmiLedger& client) {
    enableProfiling = true;
    // Holds the ledger by reference, so it must outlive this stub.
    BeforeRmiInvocation.push_back([&client](const RmiSummary& summary) { client.NotifyRecvByStub(summary); });
}

}  // namespace bowling
