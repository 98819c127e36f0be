#pragma once

#include <atomic>
#include <memory>
#include <mutex>
#include <set>
#include <string>

namespace httplib {
class Server;
}

namespace bowling {

/// The connections of a web server, each with one deadline for its whole request: who sends a byte now and then holds up nobody
/// but himself, and at the end all of them are shut.
class Guests {
public:
    /// A server whose visitors these are; with HTTPS if there is a PEM file with certificate and key. It must not outlive them.
    std::unique_ptr<httplib::Server> MakeServer(const std::string& certificate);

    /// Before the server is stopped.
    void ShutAll();

private:
    template <class Base>
    class Doorkeeper;

    void Enter(int socket);
    void Leave(int socket);

    std::atomic<size_t> present = 0;  // at the door, too
    std::mutex          guard;
    std::set<int>       sockets;
    bool                isShut = false;
};

}  // namespace bowling
