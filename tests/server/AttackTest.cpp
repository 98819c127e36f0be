// A live server among people who mean it no good.
#include "LiveServer.h"

#include "net/session/Client.h"
#include "net/session/ServerKey.h"
#include "protocol/AccountRecords.h"
#include "protocol/ClientRmi.h"
#include "server/web/WebServer.h"

#include <gtest/gtest.h>

#include <httplib.h>
#include <asio.hpp>

namespace bowling {
namespace {

using namespace std::literals;
using Clock = std::chrono::steady_clock;
using asio::ip::tcp;

/// A client that is served here.
struct Visitor {
    explicit Visitor(uint16_t port) {
        stub->RequestLoginAck = [this](HostId, const RmiContext&, bool isIn, auto&, auto&, auto, bool, auto&) {
            return isSignedIn = isIn;
        };
        stub->RefreshActorDataAck    = [this](HostId, const RmiContext&, bool) { return ++answers > 0; };
        param.attachProxy            = proxy;
        param.attachStub             = stub;
        param.accRecvPacketCount     = 100;
        param.accRecvPacketOverCount = 30'000;
        param.param                  = {"127.0.0.1", port, ServerFingerprint()};
        client.Connection(param);
    }
    bool Is(TethraSocket::State state) const { return client.CurrentState() == state; }

    TethraSocket::Client              client;
    std::shared_ptr<OrventoC2GSProxy> proxy = std::make_shared<OrventoC2GSProxy>(client);
    std::shared_ptr<OrventoGS2CStub>  stub  = std::make_shared<OrventoGS2CStub>(client);
    TethraSocket::ConnectionParam     param;
    bool                              isSignedIn = false;
    int                               answers    = 0;
};

class AttackTest : public testing::Test, public LiveServer {
protected:
    template <class Condition>
    static bool Until(std::initializer_list<Visitor*> visitors, Condition condition, Clock::duration time = 10s) {
        for (const auto end = Clock::now() + time; !condition();) {
            if (Clock::now() > end) return false;
            for (Visitor* visitor : visitors) visitor->client.FrameMove();
            Link::WaitForTraffic(200us);
        }
        return true;
    }
    void SignIn(Visitor& visitor) {
        const std::string uid = *accounts.Register();
        ASSERT_TRUE(Until({&visitor}, [&] { return visitor.Is(TethraSocket::State::Certified); }));
        visitor.proxy->RequestLoginVer2(ServerHost, context, uid, *accounts.MakeToken(uid), false);
        ASSERT_TRUE(Until({&visitor}, [&] { return visitor.isSignedIn; }));
    }

    const RmiContext& context = RmiContext::SecureReliable();
};

TEST_F(AttackTest, AnHonestPlayerIsAnsweredWhileOthersFloodTheServer) {
    Visitor honest(game.Port()), flood(game.Port()), lists(game.Port());
    for (Visitor* one : {&honest, &flood, &lists}) SignIn(*one);
    Message many;  // a list of four million empty texts, in a few bytes when packed
    many.Write(uint16_t{3025});
    many.WriteCompact(4'000'000);
    std::fill_n(many.Extend(4'000'000), 4'000'000, 0);
    lists.proxy->RmiProxy::RmiSend(std::array{ServerHost}, context, many, "", 3025);

    std::vector<double> times;
    for (int i = 1; i <= 20; ++i) {
        for (int n = 0; n < 1000; ++n) flood.proxy->RefreshActorDataReq(ServerHost, context, {0, 1, 2, 3});
        flood.proxy->JoinBowlingRushGameReq(ServerHost, context, static_cast<uint8_t>(i));
        flood.proxy->EndBowlingRushGameReq(ServerHost, context, i, -i, 1 << 30, -i, i);
        const auto start = Clock::now();
        honest.proxy->RefreshActorDataReq(ServerHost, context, {});
        ASSERT_TRUE(Until({&honest}, [&] { return honest.answers == i; }));
        times.push_back(std::chrono::duration<double>(Clock::now() - start).count());
    }
    std::ranges::sort(times);
    EXPECT_LT(times[15], 0.05);  // this machine has others to serve, too
    EXPECT_TRUE(Until({&lists}, [&] { return !lists.Is(TethraSocket::State::Certified); }));
    EXPECT_TRUE(Until({&flood}, [&] { return !flood.Is(TethraSocket::State::Certified); }));
    EXPECT_TRUE(honest.Is(TethraSocket::State::Certified));
}

TEST_F(AttackTest, NoRequestOnTheWebGrowsWithoutEnd) {
    const WebServer server(accounts, {.files = engine::Files::DataFolder() + "/files"});
    httplib::Client web("127.0.0.1", server.Port());
    const auto      letters = [](size_t, httplib::DataSink& sink) { return sink.write("[", 1), sink.done(), true; };
    const auto      endless = web.Post("/analytics", letters, "text/plain");
    EXPECT_TRUE(endless && endless->status == 411);
    web.set_compress(true);
    const auto packed = web.Post("/analytics", std::string(1000, '['), "text/plain");
    EXPECT_TRUE(packed && packed->status == 411);

    const auto part = web.Get("/share.png", httplib::Headers{{"Range", "bytes=0-9"}});
    EXPECT_TRUE(part && part->body.size() == 10);
    const auto parts = web.Get("/share.png", httplib::Headers{{"Range", "bytes=0-,0-,0-"}});
    EXPECT_TRUE(parts && parts->status == 416);

    httplib::Headers many;
    for (int i = 0; i < 50; ++i) many.emplace("a" + std::to_string(i), std::string(8000, 'x'));
    const auto reply = web.Get("/share.png", many);
    EXPECT_FALSE(reply && reply->status == 200);
}

TEST_F(AttackTest, SlowVisitorsHoldUpNobodyAndAreServedWhileThereIsRoom) {
    auto server = std::make_unique<WebServer>(accounts, WebServer::Param{.files = engine::Files::DataFolder() + "/files"});
    asio::io_context         io;
    std::vector<tcp::socket> slow;
    for (int i = 0; i < 40; ++i) {
        slow.emplace_back(io).connect({asio::ip::address_v4::loopback(), static_cast<uint16_t>(server->Port())});
        asio::write(slow.back(), asio::buffer("POST /"sv));
    }
    httplib::Client honest("127.0.0.1", server->Port());
    const auto      start = Clock::now();
    const auto      reply = honest.Post("/CheckUserType.aspx", "MSG=", "application/x-www-form-urlencoded");
    EXPECT_TRUE(reply && reply->status == 200);
    EXPECT_LT(Clock::now() - start, 1s);

    while (Clock::now() - start < 700ms) EXPECT_TRUE(honest.Get("/share.png"));
    asio::write(slow.front(), asio::buffer("CheckUserType.aspx HTTP/1.1\r\nContent-Length: 4\r\n\r\nMSG="sv));
    std::string      answer(12, ' ');
    asio::error_code cut;
    asio::read(slow.front(), asio::buffer(answer), cut);
    EXPECT_EQ(answer, "HTTP/1.1 200");

    const WebServer second(accounts, {.port = server->Port(), .files = engine::Files::DataFolder() + "/files"});
    EXPECT_EQ(second.Port(), 0);
    const auto end = Clock::now();
    server.reset();
    EXPECT_LT(Clock::now() - end, 2s);
}

TEST_F(AttackTest, ACrowdThatSaysOrTakesNothingHoldsUpNobodyForLong) {
    const std::string files = engine::Files::DataFolder() + "/files";
    const WebServer   server(accounts, {.files = files});
    engine::Files::WriteAtomic(files + "/large", std::string(4 << 20, 'x'));
    for (const std::string_view words : {""sv, "GET /large HTTP/1.1\r\n\r\n"sv}) {
        asio::io_context         io;
        std::vector<tcp::socket> crowd;
        for (int i = 0; i < 300; ++i) {
            crowd.emplace_back(io).connect({asio::ip::address_v4::loopback(), static_cast<uint16_t>(server.Port())});
            asio::write(crowd.back(), asio::buffer(words));
        }
        httplib::Client honest("127.0.0.1", server.Port());
        honest.set_read_timeout(20s);
        const auto start = Clock::now();
        EXPECT_TRUE(honest.Get("/share.png"));
        EXPECT_LT(Clock::now() - start, words.empty() ? 1500ms : 10s);
    }
}

}  // namespace
}  // namespace bowling
