#include "protocol/Rmi.h"

#include "engine/log/Log.h"

namespace bowling {

RmiContext& RmiContext::SecureReliable() {
    static RmiContext context;
    return context;
}

bool RmiProxy::RmiSend(std::span<const HostId> hosts, const RmiContext& context, const Message& message, std::string_view, RmiId) {
    return outlet && outlet->SendRmi(hosts, context, message);
}

void RmiStub::NotifyCall(RmiId id, std::string_view name, std::string_view arguments) {
    engine::LogInfo("received ", id, " ", name, "(", arguments, ")");
}

}  // namespace bowling
