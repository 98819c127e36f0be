// Frames over TCP with TLS: what clients and servers speak to each other on the lowest level.
#pragma once

#include <chrono>
#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <vector>

namespace bowling {

/// Spoken in the HELLO of a client, behind its protocol version.
constexpr uint16_t FramingVersion = 1;

/// Ping and Pong are the link's own affair; everything else is handed to its owner.
enum class FrameKind : uint8_t { Hello = 1, Welcome, Refuse, Rmi, User, Ping, Pong, Bye };

struct Frame {
    FrameKind                kind;
    bool                     isPacked;  ///< it came compressed; the body here is not
    std::span<const uint8_t> body;
};

/// One end of a connection. Its socket is served in the background, so a slow frame of the game neither delays what was sent nor
/// makes the other side believe that this one is dead. Frames are taken when it suits the owner.
class Link {
public:
    static constexpr size_t LargestBody = (4 << 20) - 2;

    /// Starts to connect. Only a server whose key has this fingerprint is accepted.
    Link(const std::string& address, uint16_t port, const std::string& fingerprint);
    ~Link() { Close(); }
    Link(const Link&) = delete;

    /// Accepts the frame in order, or returns false: then the link has ended or, with a body that is too large, ends now.
    bool Send(FrameKind kind, std::span<const uint8_t> body, bool isWorthPacking = false);
    /// The next frame, if one has come. Its body stays valid until the next call.
    std::optional<Frame> Receive();
    /// How long the frame that was received last had lain here by now: a slow frame of the game comes late for it.
    double WaitedSeconds() const;
    /// Milliseconds to the other side and back, as measured last; 0 before that. Measures anew.
    int Ping() const;
    /// Why the link has ended; empty while it lives. Ask after everything was received.
    std::string Error() const;
    /// What was accepted is still delivered, for a second at most. Nothing is received any more.
    void Close();

    /// Sleeps until something has come over any link of the process since this thread last asked.
    static void WaitForTraffic(std::chrono::microseconds atMost);
    /// Ends that sleep, from any thread.
    static void Wake();

private:
    friend class Listener;
    class Socket;
    explicit Link(std::shared_ptr<Socket> socket);

    std::shared_ptr<Socket> socket;
    std::vector<uint8_t>    taken;
    size_t                  offset = 0;
    int64_t                 cameAt = 0;  // in microseconds of the machine
};

/// Accepts connections as the owner of a private key.
class Listener {
public:
    /// Port 0 takes any free one.
    Listener(const std::string& address, uint16_t port, const std::string& privateKey);
    ~Listener();
    Listener(const Listener&) = delete;

    /// 0 if it could not start; the log tells why.
    uint16_t Port() const;
    /// The next link whose other end has shown that it speaks TLS; none if there is none.
    std::unique_ptr<Link> Accept();

private:
    class Door;
    std::shared_ptr<Door> door;
};

}  // namespace bowling
