// A client, two servers and a wire that can be cut.
#pragma once

#include "net/session/Client.h"
#include "net/session/Link.h"
#include "net/session/ServerKey.h"
#include "protocol/ClientRmi.h"
#include "protocol/ServerRmi.h"
#include "server/sessions/SessionServer.h"

#include <asio.hpp>

namespace bowling {

/// Carries bytes between a client and a server until it is cut. What is on its way then is lost.
class Wire {
public:
    explicit Wire(uint16_t target) : target(asio::ip::address_v4::loopback(), target) { Accept(); }

    uint16_t Port() const { return acceptor.local_endpoint().port(); }
    // Does what is ready and returns without waiting, so bytes travel only when somebody calls
    // this.
    void     Move() { io.poll(); }
    void     Cut() {
            // A cut counts only if a connection was there, so cutting twice in a row adds one.
            cuts += !pairs.empty();
            for (auto& pair : pairs)
            for (Socket& socket : pair->ends) socket.close();
        // Reads still pending end with an error at the next Move. Their handlers own the pair, so
        // it lives until then, and erasing it once more finds nothing.
        pairs.clear();
    }

    bool IsCut() const { return pairs.empty(); }

    int cuts = 0;

private:
    using Socket = asio::ip::tcp::socket;
    /// The two connections of one client.
    struct Pair {
        std::array<Socket, 2> ends;
        // The number of directions still open. The pair is dropped when both have ended.
        int                   speaking = 2;
    };

    void Accept() {
        acceptor.async_accept([this](std::error_code, Socket socket) {
            auto            pair = std::make_shared<Pair>(Pair{{std::move(socket), Socket(io)}});
            std::error_code error;  // nobody may be there
            // Waits for the result. If it fails, the pair is dropped at the end of this handler,
            // which closes the client's socket too.
            pair->ends[1].connect(target, error);
            if (!error) {
                pairs.push_back(pair);
                for (Socket& end : pair->ends) end.set_option(asio::ip::tcp::no_delay(true), error);
                Carry(pair, 0);
                Carry(pair, 1);
            }
            // One call takes one connection, so it has to be renewed for the client to come back
            // after a cut.
            Accept();
        });
    }
    void Carry(std::shared_ptr<Pair> pair, int from) {
        // Shared with the handler, because the read outlives this function. Each read gets a
        // buffer of its own.
        auto bytes = std::make_shared<std::array<char, 999>>();
        pair->ends[from].async_read_some(asio::buffer(*bytes), [=, this](std::error_code error, size_t count) {
            Socket& to = pair->ends[1 - from];
            // Writes all bytes before the next read begins, which keeps them in order within a
            // direction.
            if (!error) asio::write(to, asio::buffer(*bytes, count), error);
            if (!error) return Carry(pair, from);
            to.shutdown(Socket::shutdown_send, error);  // the other direction may still have something to say
            if (--pair->speaking == 0) std::erase(pairs, pair);
        });
    }

    asio::io_context                   io;
    asio::ip::tcp::endpoint            target;
    // Port 0 lets the system choose; Port tells the client which one it became.
    asio::ip::tcp::acceptor            acceptor{io, {asio::ip::address_v4::loopback(), 0}};
    // Declared after io, so that the sockets are gone before the context they belong to.
    std::vector<std::shared_ptr<Pair>> pairs;
};

/// A game server that remembers what it was asked.
struct TestServer {
    explicit TestServer(std::function<double()> clock) : sessions({.privateKey = Key}, std::move(clock)) {
        sessions.Attach(proxy, stub);
        // Remembers only the latest session, which is the one Tell speaks to. With several clients
        // that is the last to join.
        sessions.OnSessionBegin = [this](HostId newHost) { host = newHost; };
        stub.SendChat           = [this](HostId, const RmiContext&, int32_t number, const std::string&) {
            requests.push_back(number);
            return true;
        };
    }
    void Tell(int32_t number) { proxy.NotifyChangeChip(host, RmiContext::SecureReliable(), number); }

    static inline const std::string Key = std::string(62, '0') + "42";

    OrventoGS2C::Proxy proxy;
    OrventoC2GS::Stub  stub;
    // Built after proxy and stub, which the constructor attaches to it.
    SessionServer      sessions;
    HostId             host = NoHost;
    std::vector<int>   requests;
};

// Holds everything a test needs for a client that reaches server through the wire, while
// nextServer is reached directly. All parts live in one thread and share one clock.
struct World {
    World() {
        param.accRecvPacketCount     = 100;
        param.accRecvPacketOverCount = 300;
        param.attachProxy            = proxy;
        param.attachStub             = stub;
        // Points at the wire, not at the server, so that Cut can part them.
        param.param                  = {"127.0.0.1", wire.Port(), FingerprintOf(TestServer::Key)};
        stub->NotifyChangeChip       = [this](HostId, const RmiContext&, int64_t number) {
            notices.push_back(static_cast<int>(number));
            return true;
        };
        client.OnJoinServerComplete += engine::Bind<&World::OnJoin>(this);
        client.OnLeaveServer += engine::Bind<&World::OnLeave>(this);
    }

    /// Real time, and what was skipped.
    double Now() const { return skipped + std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count(); }

    // One turn for everybody. A test that wants one side silent moves the others by hand instead.
    void Step() {
        wire.Move();
        server.sessions.FrameMove();
        nextServer.sessions.FrameMove();
        client.FrameMove();
    }
    template <class Condition>
    [[nodiscard]] bool RunUntil(Condition condition, double seconds = 20) {
        // The limit is in real time, so adding to skipped cannot use it up. The condition is
        // checked before the first step, so nothing moves if it already holds.
        for (auto end = std::chrono::steady_clock::now() + std::chrono::duration<double>(seconds); !condition();) {
            if (std::chrono::steady_clock::now() > end) return false;
            Step();
            Link::WaitForTraffic(std::chrono::microseconds(200));
        }
        return true;
    }
    [[nodiscard]] bool Join() {
        // Waits for exactly one join, so it serves only for the first connection of a World.
        return client.Connection(param) && RunUntil([&] { return joins == 1; });
    }
    // The number travels in SendChat with an empty text and comes out in the server's requests.
    // False means that it was not accepted.
    bool Ask(int number) { return proxy->SendChat(ServerHost, RmiContext::SecureReliable(), number, ""); }

    void OnJoin(const ErrorInfo&) { ++joins; }
    void OnLeave(const ErrorInfo& info) { leaves.push_back(info.kind); }

    std::chrono::steady_clock::time_point start   = std::chrono::steady_clock::now();
    double                                skipped = 0;
    // Reads start and skipped through this object, so both stand above it and the servers and the
    // client, which get a copy, below.
    std::function<double()>               clock   = [this] { return Now(); };
    TestServer                            server{clock}, nextServer{clock};
    // Needs the server's port and thus stands below server; in the same way proxy and stub need
    // the client above them.
    Wire                                  wire{server.sessions.Port()};
    TethraSocket::Client                  client{clock};
    std::shared_ptr<OrventoC2GSProxy>     proxy = std::make_shared<OrventoC2GSProxy>(client);
    std::shared_ptr<OrventoGS2CStub>      stub  = std::make_shared<OrventoGS2CStub>(client);
    TethraSocket::ConnectionParam         param;
    int                                   joins = 0;
    std::vector<ErrorKind>                leaves;
    std::vector<int>                      notices;
};

}  // namespace bowling
