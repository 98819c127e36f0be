#include "net/session/Cable.h"

#include <filesystem>
#include <thread>

#include <netinet/in.h>
#include <sys/socket.h>

namespace bowling {

static void BreakConnections() {
    std::error_code ignored;
    for (const auto& entry : std::filesystem::directory_iterator("/proc/self/fd", ignored)) {
        const int   file = std::atoi(entry.path().filename().c_str());
        sockaddr_in other{};
        socklen_t   size = sizeof other;
        if (getpeername(file, reinterpret_cast<sockaddr*>(&other), &size) == 0 && other.sin_family == AF_INET)
            shutdown(file, SHUT_RDWR);
    }
}

void PullCable(std::chrono::milliseconds time) {
    static std::jthread hand;
    hand = std::jthread([end = std::chrono::steady_clock::now() + time](std::stop_token stop) {
        for (; !stop.stop_requested() && std::chrono::steady_clock::now() < end;
             std::this_thread::sleep_for(std::chrono::milliseconds(5)))
            BreakConnections();
    });
}

}  // namespace bowling
