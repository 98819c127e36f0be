#include "net/session/CustomMessageQueue.h"

namespace bowling::TethraSocket {

int CustomMessageQueue::NotifySendByProxy(HostId host, std::string_view rmiName, RmiId rmiID, const RmiContext& rmiContext,
                                          const Message& msg) {
    msgs.push_back({seedIndex++, host, rmiContext, msg, std::string(rmiName), rmiID});
    return QueueCount();
}

bool CustomMessageQueue::RecvLastPacketFromTarget(int lastIndex) {
    // Taking back a count would make the next one drop messages that nobody has received.
    if (lastIndex < lastPacketFromTarget || lastIndex - lastPacketFromTarget > QueueCount()) return false;
    msgs.erase(msgs.begin(), msgs.begin() + (lastIndex - lastPacketFromTarget));
    lastPacketFromTarget = lastIndex;
    return true;
}

}  // namespace bowling::TethraSocket
