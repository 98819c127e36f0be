// The bodies of senders and receivers: included by the few sources that bring a catalogue to life.
#pragma once

#include <charconv>
#include <chrono>
#include <tuple>

#include "engine/log/Log.h"
#include "protocol/Marshaler.h"
#include "protocol/Rmi.h"

namespace bowling {

template <RmiId id, class... Args>
bool Request<id, void(Args...)>::operator()(HostId host, const RmiContext& context, Argument<Args>... args) const {
    return (*this)(std::span(&host, 1), context, args...);
}

template <RmiId id, class... Args>
bool Request<id, void(Args...)>::operator()(std::span<const HostId> hosts, const RmiContext& context, Argument<Args>... args) const {
    Message message;
    message.Write(id);
    (CMyMarshaler::Write(message, args), ...);
    if (!message.Broken()) return proxy.RmiSend(hosts, context, message, name, id);
    engine::LogError("message ", id, " ", name, " has a text that is too long; it was not sent");
    return false;
}

/// Appends the text form of a value to a trace.
template <class T>
void Trace(std::string& text, const T& value) {
    if constexpr (std::is_same_v<T, bool>)
        text += value ? "True" : "False";
    else if constexpr (std::is_same_v<T, std::string>)
        text += value;
    else if constexpr (std::is_arithmetic_v<T>)
        text += std::to_string(value);
    else if constexpr (std::is_enum_v<T>)
        text += NameOf(value);
    else if constexpr (std::is_same_v<T, engine::DateTime>)
        text += value.ToText();
    else if constexpr (requires { value.size(); })
        text += "[" + std::to_string(value.size()) + "]";
    else
        text += "{}";
}

/// Takes the next name off "uint8_t btResult, Dictionary<int32_t, int16_t> tickets".
inline std::string_view TakeParameterName(std::string_view& parameters) {
    size_t end = 0;
    for (int depth = 0; end < parameters.size() && (depth || parameters[end] != ','); ++end)
        depth += (parameters[end] == '<') - (parameters[end] == '>');
    std::string_view parameter = parameters.substr(0, end);
    parameters.remove_prefix(std::min(end + 1, parameters.size()));
    return parameter.substr(parameter.rfind(' ') + 1);
}

template <class... Args>
void RmiStub::Receive(const ReceivedMessage& message, RmiSummary summary, std::string_view parameters,
                      const Handler<void(Args...)>& handler) {
    std::tuple<Args...> args;
    std::apply([&](auto&... arg) { (CMyMarshaler::Read(message.buffer, arg), ...); }, args);
    if (message.buffer.Broken()) return;

    if (enableCallTrace) {
        std::string text;
        auto        trace = [&](const auto& arg) {
            text.append(TakeParameterName(parameters)) += "=";
            Trace(text, arg);
            text += ",";
        };
        std::apply([&](const auto&... arg) { (trace(arg), ...); }, args);
        NotifyCall(summary.id, summary.name, text);
    }

    RmiContext context{.encryption = message.encryption, .compression = message.compression, .sentFrom = message.remoteHost,
                       .relayed = message.relayed, .hostTag = summary.hostTag};
    if (enableProfiling)
        for (const Hook& hook : BeforeRmiInvocation) hook(summary);
    auto start = std::chrono::steady_clock::now();
    if (handler) std::apply([&](const auto&... arg) { handler(message.remoteHost, context, arg...); }, args);
    if (!enableProfiling) return;
    summary.elapsedTime = std::chrono::duration_cast<std::chrono::milliseconds>(std::chrono::steady_clock::now() - start).count();
    for (const Hook& hook : AfterRmiInvocation) hook(summary);
}

}  // namespace bowling
