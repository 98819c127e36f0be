// A web server on this machine that behaves as badly as the test wants.
#pragma once

#include <atomic>
#include <functional>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

/// Serves each connection in a thread of its own.
class LoopbackServer {
public:
    /// What a handler has in its hands: the whole request, and the way to answer piece by piece.
    struct Call {
        std::string                           request;
        std::function<void(std::string_view)> send;
        std::function<void(int milliseconds)> wait;  ///< shorter when the server ends
        bool                                  Asks(std::string_view path) const {
                                             return request.find(std::string(" ").append(path).append(" HTTP/")) != std::string::npos;
        }
    };

    /// With a file that holds certificate and key it speaks TLS.
    explicit LoopbackServer(std::function<void(Call&)> handler, const std::string& certificate = "");
    ~LoopbackServer();

    std::string Address(std::string_view path) const;

private:
    void Accept();
    void Serve(int socket);

    std::function<void(Call&)> handler;
    void*                      tls      = nullptr;
    int                        listener = -1, port = 0;
    std::atomic<bool>          isEnding = false;
    std::vector<std::thread>   threads;
    std::thread                accepting;
};
