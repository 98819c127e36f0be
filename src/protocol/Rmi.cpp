/*
 * Carries calls between the typed message layer and the connection. Outgoing messages pass through
 * RmiSend to the attached outlet. For incoming ones, BeginCall and EndCall enclose the handler and
 * share one RmiSummary, through which hooks learn of the call and its duration. TraceName and
 * NotifyCall serve the call trace.
 */
#include "protocol/Rmi.h"

#include <chrono>

#include "engine/log/Log.h"
#include "protocol/RmiCodec.h"

namespace bowling {
namespace {

// Only differences between two results mean anything; the steady clock does not jump when the
// system time is set.
int64_t Milliseconds() {
    return std::chrono::duration_cast<std::chrono::milliseconds>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

}  // namespace

RmiContext& RmiContext::SecureReliable() {
    // Built at the first call and handed out as a changeable reference: a change to it affects
    // every later user in the process.
    static RmiContext context;
    return context;
}

// False without an outlet. Name and id are ignored here and serve overriding senders.
bool RmiProxy::RmiSend(std::span<const HostId> hosts, const RmiContext& context, const Message& message, std::string_view,
                       RmiId) {
    return outlet && outlet->SendRmi(hosts, context, message);
}

void RmiStub::NotifyCall(RmiId id, std::string_view name, std::string_view arguments) {
    const bool isSignIn = name.starts_with("RequestLogin");  // who reads the log must not be able to sign in
    engine::LogInfo("received ", id, " ", name, "(", isSignIn ? "..." : arguments, ")");
}

RmiContext RmiStub::BeginCall(const ReceivedMessage& message, RmiSummary& summary) const {
    if (message.remoteHost == NoHost) engine::LogWarning("message ", summary.id, " ", summary.name, " comes from no known host");
    if (enableProfiling) {
        for (const Hook& hook : BeforeRmiInvocation) hook(summary);
        // Holds the start time until EndCall turns it into a duration: 5000 here and 5012 there
        // give 12.
        if (!AfterRmiInvocation.empty()) summary.elapsedTime = Milliseconds();
    }
    return {.encryption  = message.encryption,
            .compression = message.compression,
            .sentFrom    = message.remoteHost,
            .relayed     = message.relayed,
            .hostTag     = summary.hostTag};
}

void RmiStub::EndCall(RmiSummary& summary) const {
    if (!enableProfiling || AfterRmiInvocation.empty()) return;
    summary.elapsedTime = Milliseconds() - summary.elapsedTime;
    for (const Hook& hook : AfterRmiInvocation) hook(summary);
}

void TraceName(std::string& text, std::string_view& parameters) {
    size_t end = 0;
    // A comma inside angle brackets does not end a parameter: "const Dictionary<int, bool>&
    // options, int n" is cut after "options".
    for (int depth = 0; end < parameters.size() && (depth || parameters[end] != ','); ++end)
        depth += (parameters[end] == '<') - (parameters[end] == '>');
    std::string_view parameter = parameters.substr(0, end);
    // The last parameter has no comma behind it, so end + 1 would exceed the length.
    parameters.remove_prefix(std::min(end + 1, parameters.size()));
    // The name is what follows the last space, giving "options="; without a space rfind yields
    // npos, npos + 1 is 0, and the whole text is taken.
    text.append(parameter.substr(parameter.rfind(' ') + 1)) += "=";
}

}  // namespace bowling
