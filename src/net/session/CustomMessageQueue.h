// Sent messages, kept until the other side reports that it has them.
#pragma once

#include "protocol/Message.h"
#include "protocol/Rmi.h"

#include <deque>
#include <string>

namespace bowling::TethraSocket {

struct CustomMessage {
    int         index;  ///< the running number in the queue, from 1
    HostId      hostID;
    RmiContext  rmiContext;
    Message     msg;
    std::string rmiName;
    RmiId       rmiID;
};

/// Lives as long as the session, across all its connections, and counts both directions. Client and server each have one.
class CustomMessageQueue {
public:
    /// Returns the new length.
    int NotifySendByProxy(HostId host, std::string_view rmiName, RmiId rmiID, const RmiContext& rmiContext, const Message& msg);
    /// Counts a received message.
    int NotifyRecvByStub() { return ++recvPacketCount; }
    /// Drops what the other side has. False, and nothing happens, if its count is none that it can have.
    bool RecvLastPacketFromTarget(int lastIndex);

    int QueueCount() const { return static_cast<int>(msgs.size()); }

    int                       seedIndex            = 1;
    int                       lastPacketFromTarget = 0;
    int                       recvPacketCount      = 0;
    size_t                    size                 = 0;  ///< of all messages, in bytes
    std::deque<CustomMessage> msgs;
};

}  // namespace bowling::TethraSocket
