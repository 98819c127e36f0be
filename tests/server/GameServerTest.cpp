#include "server/GameServer.h"

#include "engine/storage/Files.h"
#include "net/Client.h"
#include "net/Link.h"
#include "net/ServerKey.h"
#include "protocol/AccountRecords.h"
#include "protocol/ClientRmi.h"

#include <gtest/gtest.h>

namespace bowling {
namespace {

/// What the game server says to somebody with this id and token: his player id, 0 if he is not let in.
int SignIn(GameServer& server, const std::string& uid, int32_t token) {
    TethraSocket::Client          client;
    TethraSocket::ConnectionParam param;
    const auto                    proxy = std::make_shared<OrventoC2GSProxy>(client);
    const auto                    stub  = std::make_shared<OrventoGS2CStub>(client);
    param.attachProxy = proxy;
    param.attachStub  = stub;
    param.param       = {"127.0.0.1", server.Port(), ServerFingerprint()};
    std::optional<int> pid;
    stub->RequestLoginAck = [&](HostId, const RmiContext&, bool isIn, const CActorInfo& actor, auto&, engine::DateTime, bool, auto&) {
        pid = isIn ? actor.m_i32PID : 0;
        return true;
    };
    client.Connection(param);
    bool isAsked = false;
    for (int i = 0; i < 500 && !pid; ++i) {
        client.FrameMove();
        server.FrameMove();
        if (client.CurrentState() == TethraSocket::State::Certified && !std::exchange(isAsked, true))
            proxy->RequestLoginVer2(ServerHost, RmiContext::SecureReliable(), uid, token, false);
        Link::WaitForTraffic(std::chrono::milliseconds(10));
    }
    client.Close();
    return pid.value_or(-1);
}

TEST(GameServer, LetsInWhoHasSignedInOnTheWeb) {
    engine::Files::UseScratchFolders();
    Accounts          accounts(engine::Files::DataFolder() + "/accounts.db");
    GameServer        server(0, accounts);
    const std::string uid   = *accounts.Register();
    const int32_t     token = *accounts.MakeToken(uid);
    EXPECT_EQ(SignIn(server, uid, token), 1);
    EXPECT_EQ(SignIn(server, uid, token + 1), 0);
    EXPECT_EQ(SignIn(server, "stranger", 0), 0);
}

}  // namespace
}  // namespace bowling
