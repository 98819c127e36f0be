// The bodies of senders and receivers: included by the few sources that bring a catalogue to life.
#pragma once

#include <tuple>

#include "engine/log/Log.h"
#include "protocol/Marshaler.h"
#include "protocol/Rmi.h"

namespace bowling {

// A single receiver becomes a span of one that views the parameter host, which lives until the
// other overload returns, and the result is passed on unchanged.
template <RmiId id, class... Args>
bool Request<id, void(Args...)>::operator()(HostId host, const RmiContext& context, Argument<Args>... args) const {
    return (*this)(std::span(&host, 1), context, args...);
}

template <RmiId id, class... Args>
bool Request<id, void(Args...)>::operator()(std::span<const HostId> hosts, const RmiContext& context,
                                            Argument<Args>... args) const {
    Message message;
    // The id goes first and the arguments follow in declared order, because the comma fold runs
    // from left to right. Receive reads them in the same order, so both ends need the same
    // parameter list.
    message.Write(id);
    (CMyMarshaler::Write(message, args), ...);
    // One check after all writes is enough: a message that broke at any argument is logged, not
    // sent, and the caller gets false.
    if (!message.Broken()) return proxy.RmiSend(hosts, context, message, name, id);
    engine::LogError("message ", id, " ", name, " has a text that is too long; it was not sent");
    return false;
}

/// Appends "name=value," to a trace and takes the name off the parameters, "uint8_t btResult, Dictionary<int32_t, int16_t>
/// tickets".
void TraceName(std::string& text, std::string_view& parameters);
template <class T>
void Trace(std::string& text, std::string_view& parameters, const T& value) {
    // Each call takes one name off parameters, so the values must come in the order of that list.
    TraceName(text, parameters);
    // The order of the cases matters: bool is arithmetic too and would print as 1 or 0 further
    // down, and a string has a size() and would print only its length. A container of three
    // entries prints as [3].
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
    text += ",";
}

template <class... Args>
void RmiStub::Receive(const ReceivedMessage& message, RmiSummary summary, std::string_view parameters,
                      const Handler<void(Args...)>& handler) {
    std::tuple<Args...> args;
    std::apply([&](auto&... arg) { (CMyMarshaler::Read(message.buffer, arg), ...); }, args);
    // Arguments that can't be read in full end the call here, before the trace, BeginCall and the
    // handler.
    if (message.buffer.Broken()) return;
    if (enableCallTrace) {
        std::string text;
        std::apply([&](const auto&... arg) { (Trace(text, parameters, arg), ...); }, args);
        NotifyCall(summary.id, summary.name, text);
    }
    RmiContext context = BeginCall(message, summary);
    // A message without a handler is still read and traced, and BeginCall and EndCall stay paired.
    if (handler) std::apply([&](const auto&... arg) { handler(message.remoteHost, context, arg...); }, args);
    EndCall(summary);
}

}  // namespace bowling
