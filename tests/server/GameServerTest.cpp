/*
 * Lets real clients sign in to a real game server over the loopback address, with network and game
 * moved by a single thread. Nothing advances by itself: Player::Until drives one client and the
 * server in turn until a condition holds, and signing in is built from two such waits. The
 * accounts live in a database outside the server, so the second test can end a server, start
 * another on the same database and compare what the player gets back.
 */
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
        // Set before the connection is opened, so that no answer can come too early. It captures
        // this, so a Player must stay where it was built. A refusal is kept as 0, which differs
        // from having no answer yet.
        stub->RequestLoginAck = [this](HostId, const RmiContext&, bool isIn, const CActorInfo& newActor, auto&, engine::DateTime,
                                       bool, const CActorInfo_Extra& newExtra) {
            actor = newActor;
            extra = newExtra;
            pid   = isIn ? actor.m_i32PID : 0;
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
        // Gives up after 500 rounds of 10 ms, some five seconds of waiting, and does not say so:
        // the caller has to check what it waited for. Both sides share this thread, so without
        // either FrameMove the other would wait in vain.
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
        // An answer that never comes ends as -1. pid is not cleared, so a second SignIn on the
        // same Player would return the first answer; take a new Player for a new attempt.
        Until([&] { return pid.has_value(); });
        return pid.value_or(-1);
    }

    GameServer&                       server;
    // Stands above proxy and stub because both are built from it.
    TethraSocket::Client              client;
    std::shared_ptr<OrventoC2GSProxy> proxy = std::make_shared<OrventoC2GSProxy>(client);
    std::shared_ptr<OrventoGS2CStub>  stub  = std::make_shared<OrventoGS2CStub>(client);
    std::optional<int>                pid;
    CActorInfo                        actor;
    CActorInfo_Extra                  extra;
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
    // A wrong token and an unknown uid are turned away, and the failed attempt with her uid does
    // not throw out the phone.
    EXPECT_EQ(Player(server).SignIn(uid, token + 1), 0);
    EXPECT_EQ(Player(server).SignIn("stranger", 0), 0);
    EXPECT_EQ(phone.client.CurrentState(), TethraSocket::State::Certified);

    // The same token admits a second device, which takes the place of the first. The phone notices
    // only while it is moved, hence the wait.
    EXPECT_EQ(tablet.SignIn(uid, token), 1);
    phone.Until([&] { return phone.client.CurrentState() == TethraSocket::State::Closed; });
    EXPECT_EQ(phone.client.CurrentState(), TethraSocket::State::Closed);
    EXPECT_EQ(tablet.client.CurrentState(), TethraSocket::State::Certified);
}

TEST(GameServer, TheSignInBringsTheWholeAccountAlsoAfterItWasKilled) {
    engine::Files::UseScratchFolders();
    Database          database(engine::Files::DataFolder() + "/accounts.db");
    Accounts          accounts(database);
    const std::string uid = *accounts.Register();
    {
        // Server and player end with this block while the database stays open, so what the second
        // server knows must have been stored.
        GameServer server(0, accounts);
        Player     player(server);
        EXPECT_EQ(player.SignIn(uid, *accounts.MakeToken(uid)), 1);
        EXPECT_EQ(std::tuple(player.actor.m_i32Level, player.actor.m_i64Chip, player.actor.m_i64Gold, player.actor.m_i32Ticket),
                  std::tuple(1, 10000, 20, 3));
        EXPECT_EQ(player.extra.i32Stamina, 5);
        EXPECT_TRUE(player.extra.bCanPlayFreeSlotMachine);
        EXPECT_EQ(player.extra.eFirstPurchaseState, FIRST_PURCHASE_STATE::BeforeFirstPurchase);
        ASSERT_EQ(player.extra.listPCPinInvInfo.size(), 1u);
        EXPECT_EQ(player.extra.listPCPinInvInfo[0].strCollection, "1111111111");
        EXPECT_TRUE(player.extra.listPCPinInvInfo[0].bIsActive && player.extra.listPCPinInvInfo[0].bIsEquip);
        EXPECT_EQ(player.extra.listConsumeItemInfo.size(), 3u);

        // The order runs on a thread of its own while this one keeps moving the server; waiting
        // for zero seconds only looks whether it is done. An empty text means success, any other
        // names the trouble.
        const auto order = [&](const std::string& page, const Counter::Wishes& wishes) {
            auto trouble = std::async(std::launch::async, [&] { return server.AtCounter().orders.at(page)(wishes); });
            player.Until([&] { return trouble.wait_for(std::chrono::seconds(0)) == std::future_status::ready; });
            return trouble.get();
        };
        EXPECT_EQ(order("give", {{"player", "000010000"}, {"chips", "15000"}, {"ball", "1003"}}), "");
        // She began with 10000 chips and has 15000 at the end, so the order sets the amount
        // instead of adding to it. A lax reading of "15,000" would leave her 15.
        for (const auto& [name, text] : {std::pair("chips", "15,000"), {"chips", "-5"}, {"level", "0"}, {"ball", "2001"}})
            EXPECT_NE(order("give", {{"player", "000010000"}, {name, text}}), "") << "a slip takes nothing from her: " << text;
        EXPECT_NE(order("notice", {{"text", "Ball "}, {" pin", ""}}), "") << "half a text is none";
        EXPECT_NE(order("give", {{"player", "000010000"}, {"player", "000010001"}, {"chips", "5"}}), "") << "one would get it";
        EXPECT_NE(order("week", {{"minutes", "30"}}), "") << "it ends at once";
        player.proxy->ChangeInGameEquipBallReq(ServerHost, RmiContext::SecureReliable(), 0, 1003);
        player.proxy->ChangeInGameEquipPinReq(ServerHost, RmiContext::SecureReliable(), 0, 2002);  // not hers
        // The stored row tells that the ball was changed. Without this wait the block could end
        // the server before it has read the request.
        player.Until(
            [&] { return accounts.database.Query("SELECT 1 FROM holdings WHERE name = 'Worn' AND number = 1003")->size(); });
    }
    GameServer server(0, accounts);
    Player     player(server);
    player.SignIn(uid, *accounts.MakeToken(uid));
    EXPECT_EQ(player.actor.m_i64Chip, 15000);
    EXPECT_EQ(player.actor.m_i32EquipBallID, 1003);
    EXPECT_EQ(player.actor.m_i32EquipPinID, 2001);
    EXPECT_EQ(player.extra.listPCBallInvInfo.size(), 2u);
}

}  // namespace
}  // namespace bowling
