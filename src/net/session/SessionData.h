// What client and server tell each other about their session, beside the messages of the game.
#pragma once

#include "protocol/Message.h"
#include "protocol/Rmi.h"

namespace bowling::TethraSocket {

enum class SessionDataType : int32_t { None, FirstConnection, ReConnection, Success, Reject, RecvedLastPacketIndex, Closed };

/// The message of a Reject when the player has signed in on another device.
constexpr std::string_view SignedInElsewhere = "signed in elsewhere";

struct SessionData {
    HostId          hostID = NoHost;
    std::string     guid;     ///< names the session; given by the server, sent back in each later handshake
    std::string     message;  ///< likewise; of a Reject why, or nothing
    SessionDataType type                  = SessionDataType::None;
    int32_t         recvedLastPacketIndex = 0;  ///< how many messages the sender has received in the whole session
};

Message SessionDataToByteArray(const SessionData& data);
/// What is missing keeps its default; an unknown type reads as None.
SessionData ByteArrayToSessionData(std::span<const uint8_t> bytes);

}  // namespace bowling::TethraSocket
