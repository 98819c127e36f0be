#include "server/rooms/GameServer.h"

#include "engine/storage/Files.h"
#include "net/session/Client.h"
#include "net/session/Link.h"
#include "net/session/ServerKey.h"
#include "protocol/AccountRecords.h"
#include "protocol/ClientRmi.h"

#include <gtest/gtest.h>

namespace bowling {
namespace {

struct Player {
    explicit Player(GameServer& server) : server(server) {
        stub->RequestLoginAck = [this](HostId, const RmiContext&, bool isIn, const CActorInfo& actor, auto&, engine::DateTime,
                                       bool, auto&) {
            pid = isIn ? actor.m_i32PID : 0;
            return true;
        };
        TethraSocket::ConnectionParam param;
        param.attachProxy = proxy;
        param.attachStub  = stub;
        param.param       = {"127.0.0.1", server.Port(), ServerFingerprint()};
        client.Connection(param);
    }

    template <class Condition>
    void Until(Condition condition) {
        for (int i = 0; i < 500 && !condition(); ++i) {
            client.FrameMove();
            server.FrameMove();
            Link::WaitForTraffic(std::chrono::milliseconds(10));
        }
    }
    /// His number, 0 if he is not let in.
    int SignIn(const std::string& uid, int32_t token) {
        Until([&] { return client.CurrentState() == TethraSocket::State::Certified; });
        proxy->RequestLoginVer2(ServerHost, RmiContext::SecureReliable(), uid, token, false);
        Until([&] { return pid.has_value(); });
        return pid.value_or(-1);
    }

    GameServer&                       server;
    TethraSocket::Client              client;
    std::shared_ptr<OrventoC2GSProxy> proxy = std::make_shared<OrventoC2GSProxy>(client);
    std::shared_ptr<OrventoGS2CStub>  stub  = std::make_shared<OrventoGS2CStub>(client);
    std::optional<int>                pid;
};

TEST(GameServer, LetsInWhoHasSignedInOnTheWebAndOnlyOnce) {
    engine::Files::UseScratchFolders();
    Database          database(engine::Files::DataFolder() + "/accounts.db");
    Accounts          accounts(database);
    GameServer        server(0, accounts);
    const std::string uid   = *accounts.Register();
    const int32_t     token = *accounts.MakeToken(uid);
    Player            phone(server), tablet(server);
    EXPECT_EQ(phone.SignIn(uid, token), 1);
    EXPECT_EQ(Player(server).SignIn(uid, token + 1), 0);
    EXPECT_EQ(Player(server).SignIn("stranger", 0), 0);
    EXPECT_EQ(phone.client.CurrentState(), TethraSocket::State::Certified);

    EXPECT_EQ(tablet.SignIn(uid, token), 1);
    phone.Until([&] { return phone.client.CurrentState() == TethraSocket::State::Closed; });
    EXPECT_EQ(phone.client.CurrentState(), TethraSocket::State::Closed);
    EXPECT_EQ(tablet.client.CurrentState(), TethraSocket::State::Certified);
}

}  // namespace
}  // namespace bowling
