#include "net/session/CustomMessageQueue.h"

namespace bowling::TethraSocket {

int CustomMessageQueue::NotifySendByProxy(HostId host, std::string_view rmiName, RmiId rmiID, const RmiContext& rmiContext,
                                          const Message& msg) {
    msgs.push_back({seedIndex++, host, rmiContext, msg, std::string(rmiName), rmiID});
    size += msg.Size();
    return QueueCount();
}

bool CustomMessageQueue::RecvLastPacketFromTarget(int lastIndex) {
    // Taking back a count would make the next one drop messages that nobody has received.
    if (lastIndex < lastPacketFromTarget || lastIndex - lastPacketFromTarget > QueueCount()) return false;
    for (; lastPacketFromTarget < lastIndex; ++lastPacketFromTarget) {
        size -= msgs.front().msg.Size();
        msgs.pop_front();
    }
    return true;
}

}  // namespace bowling::TethraSocket
