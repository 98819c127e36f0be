// What the topics' sources share.
#pragma once

#include "net/game/OVNetwork.h"
#include "protocol/AllRecords.h"
#include "protocol/ClientRmi.h"

namespace bowling {

using C2GS = OrventoC2GS::Proxy;

/// What has its type on the wire already is not copied.
template <class Wire, class Value>
decltype(auto) ToWire(const Value& value) {
    if constexpr (std::is_same_v<Wire, Value>)
        return (value);
    else
        return static_cast<Wire>(value);
}

/// `Send(&C2GS::JoinTournamentReq, stage, round)`: the arguments take the types that they have on the wire.
template <RmiId id, class... Wire, class... Values>
void Send(const Request<id, void(Wire...)> C2GS::*request, const Values&... values) {
    (OVNetwork::Instance()->Server().*request)(ServerHost, RmiContext::SecureReliable(), ToWire<Wire>(values)...);
}

/// The player's own number.
int OwnPID();

/// The player reads why the server has refused something.
void ShowError(int32_t nErrorCode, std::string_view titleKey = "Error_Title");

}  // namespace bowling
