/*
 * Shuts down the process's IPv4 connections by walking its open file descriptors, at once and then
 * every five milliseconds until the time in back, which IsCableOut compares with the clock.
 */
#include "net/session/Cable.h"

#include <atomic>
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

using Clock = std::chrono::steady_clock;
static std::atomic<Clock::time_point> back;

bool IsCableOut() { return Clock::now() < back.load(); }

void PullCable(std::chrono::milliseconds time) {
    static std::jthread hand;
    back = Clock::now() + time;
    BreakConnections();
    // Assigning over a running thread stops and joins it first, so two pulls never sweep side by
    // side; the newer deadline holds.
    hand = std::jthread([](std::stop_token stop) {
        for (; !stop.stop_requested() && IsCableOut(); std::this_thread::sleep_for(std::chrono::milliseconds(5)))
            BreakConnections();
    });
}

}  // namespace bowling
