/*
 * Measures how many messages a SessionServer and one client can exchange while both run on a
 * single thread. Each iteration sends one chat request, the server's handler answers it with one
 * chip notice, and the client's stub counts the answers. Neither side moves by itself, so whatever
 * waits for the other has to keep calling step.
 */
#include "net/session/Client.h"
#include "net/session/Link.h"
#include "net/session/ServerKey.h"
#include "protocol/ClientRmi.h"
#include "protocol/ServerRmi.h"
#include "server/sessions/SessionServer.h"

#include <benchmark/benchmark.h>

namespace bowling {
namespace {

/// Requests and answers through one session, over TLS on the loopback device. One item is one message.
void SessionRoundTrips(benchmark::State& state) {
    const std::string  key(64, '7');
    OrventoGS2C::Proxy serverProxy;
    OrventoC2GS::Stub  serverStub;
    SessionServer      server({.privateKey = key});
    server.Attach(serverProxy, serverStub);
    serverStub.SendChat = [&](HostId host, const RmiContext& context, int32_t number, const std::string&) {
        return serverProxy.NotifyChangeChip(host, context, number);
    };

    TethraSocket::Client client;
    auto                 proxy   = std::make_shared<OrventoC2GSProxy>(client);
    auto                 stub    = std::make_shared<OrventoGS2CStub>(client);
    int64_t              answers = 0;
    stub->NotifyChangeChip       = [&](HostId, const RmiContext&, int64_t) { return ++answers > 0; };
    // The server's default port 0 lets it take a free one, so Port() has to be asked; the
    // fingerprint must belong to the key that the server was given.
    client.Connection({.accRecvPacketCount     = 100,
                       .accRecvPacketOverCount = 300,
                       .attachProxy            = proxy,
                       .attachStub             = stub,
                       .param                  = {"127.0.0.1", server.Port(), FingerprintOf(key)}});
    auto step = [&] {
        server.FrameMove();
        client.FrameMove();
    };
    while (client.CurrentState() != TethraSocket::State::Certified) step();

    for (auto _ : state) {
        while (client.QueueCount() > 250) {
            step();
            Link::WaitForTraffic(std::chrono::milliseconds(1));
        }
        proxy->SendChat(ServerHost, RmiContext::SecureReliable(), 1, "");
    }
    while (answers < state.iterations()) step();
    // Request and answer count separately: 1000 iterations are 2000 items.
    state.SetItemsProcessed(2 * state.iterations());
}
BENCHMARK(SessionRoundTrips)->UseRealTime()->MeasureProcessCPUTime();

}  // namespace
}  // namespace bowling
