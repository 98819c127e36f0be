/*
 * Plays whole sessions between clients and servers in one thread, mostly through World, whose Step
 * moves the wire, both servers and the client in turn. Requests go out with Ask and are gathered
 * in the server's requests, notices go back with Tell and are gathered in notices, and joins and
 * leaves record how a session began and ended. Nothing in World moves unless a test steps it, so
 * tests can hold one side still, cut the wire at a chosen moment or add to skipped to let session
 * time pass at once. Two tests at the start check the bytes and the queue that sessions rest on,
 * without any connection.
 */
#include "net/World.h"

#include <gmock/gmock.h>
#include <asio/ssl.hpp>

#include <numeric>
#include <random>

namespace bowling {
namespace {

using namespace TethraSocket;
using testing::ElementsAre;
using testing::IsEmpty;

// Both ends are included: Numbers(1, 3) gives 1, 2, 3. The size is last - first + 1, so last must
// not lie more than one below first.
std::vector<int> Numbers(int first, int last) {
    std::vector<int> numbers(static_cast<size_t>(last - first + 1));
    std::iota(numbers.begin(), numbers.end(), first);
    return numbers;
}

TEST(SessionData, HasFixedBytes) {
    using enum SessionDataType;
    using Bytes = std::vector<uint8_t>;
    // Numbers take four bytes, lowest first: type, then host. The guid follows as a count of bytes
    // and two bytes per letter, so "ab" is 4, 'a', 0, 'b', 0. One more byte and the four of the
    // index end it, which makes 14 bytes with an empty guid and 18 with "ab".
    for (const auto& [data, bytes] : std::vector<std::pair<SessionData, Bytes>>{
             {{.type = FirstConnection}, {1, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0}},
             {{.hostID = 2, .guid = "ab", .type = Success}, {3, 0, 0, 0, 2, 0, 0, 0, 4, 'a', 0, 'b', 0, 0, 0, 0, 0, 0}},
             {{.hostID = 1, .type = RecvedLastPacketIndex, .recvedLastPacketIndex = 100},
              {5, 0, 0, 0, 1, 0, 0, 0, 0, 0, 100, 0, 0, 0}}}) {
        Message written = SessionDataToByteArray(data);
        EXPECT_EQ(Bytes(written.Bytes().begin(), written.Bytes().end()), bytes);
        SessionData read = ByteArrayToSessionData(bytes);
        EXPECT_EQ(std::tie(read.type, read.hostID, read.guid, read.recvedLastPacketIndex),
                  std::tie(data.type, data.hostID, data.guid, data.recvedLastPacketIndex));
    }
    // The bytes stop after the host. The type then reads as None, but the host is still taken
    // over.
    EXPECT_EQ(ByteArrayToSessionData(Bytes{7, 0, 0, 0, 2, 0, 0, 0}).type, None);
    EXPECT_EQ(ByteArrayToSessionData(Bytes{7, 0, 0, 0, 2, 0, 0, 0}).hostID, 2);
}

TEST(CustomMessageQueue, ForgetsOnlyWhatTheOtherSideHas) {
    CustomMessageQueue queue;
    Message            byte;
    byte.Write(uint8_t{1});
    for (int i = 0; i < 10; ++i) queue.NotifySendByProxy(ServerHost, "", 3012, {}, byte);
    // The count is a total since the beginning, not an addition. 4 of 10 leaves 6; 3 is less than
    // was already confirmed and 11 more than was ever sent, so both are refused and change
    // nothing. 4 once more is a harmless repeat, and 10 empties the queue.
    for (auto [count, isBelieved, left] :
         {std::tuple{4, true, 6}, {3, false, 6}, {-5, false, 6}, {11, false, 6}, {4, true, 6}, {10, true, 0}}) {
        EXPECT_EQ(queue.RecvLastPacketFromTarget(count), isBelieved) << count;
        EXPECT_EQ(queue.QueueCount(), left) << count;
        // Each message holds a single byte, so the size has to equal the number left.
        EXPECT_EQ(queue.size, static_cast<size_t>(left)) << count;
    }
}

struct SessionTest : testing::Test, World {};

TEST_F(SessionTest, EveryMessageArrivesOnceAndInOrderHoweverOftenTheWireIsCut) {
    constexpr int Count = 10'000;
    ASSERT_TRUE(Join());
    std::mt19937 random(4);
    int          asked = 0, told = 0, nextCut = 0, stepsToNextCut = -1;
    bool         isDone = RunUntil(
        [&] {
            // At most ten requests a step and about 80 unconfirmed, far below the 300 at which
            // World's parameters end the session.
            for (int i = 0; i < 10 && asked < Count && client.QueueCount() < 80; ++i) Ask(++asked);
            for (int i = 0; i < 10 && told < Count && told < static_cast<int>(notices.size()) + 80; ++i) server.Tell(++told);
            int received = static_cast<int>(server.requests.size() + notices.size());
            // Cuts as soon as enough messages have come, or when the countdown reaches 0. The
            // countdown only runs while the first condition is false, and from -1 it moves away
            // from 0, so -1 means no second cut. With 120 received and a draw of 30 the next cut
            // is due at 151.
            if (received >= nextCut || stepsToNextCut-- == 0) {
                wire.Cut();
                nextCut        = received + 1 + static_cast<int>(random() % 60);
                stepsToNextCut = random() % 8 == 0 ? static_cast<int>(random() % 50) : -1;  // while the client is coming back
            }
            // Session time is pushed on while the client waits for its next attempt. Otherwise a
            // hundred cuts would not fit into the 60 real seconds that RunUntil allows.
            if (client.CurrentState() == State::ReConnectionWait && wire.IsCut()) skipped += 0.1;
            return received == 2 * Count;
        },
        60);
    EXPECT_TRUE(isDone) << server.requests.size() << " requests, " << notices.size() << " notices";
    EXPECT_GE(wire.cuts, 100);
    // Comparing with the whole row finds a lost, a doubled and a misplaced message alike.
    EXPECT_EQ(server.requests, Numbers(1, Count));
    EXPECT_EQ(notices, Numbers(1, Count));
    // Every return must have found the old session again instead of opening another.
    EXPECT_EQ(server.sessions.SessionCount(), 1u);
    EXPECT_THAT(leaves, IsEmpty());
}

TEST_F(SessionTest, AnotherServerBeginsAnew) {
    // Without a session there is nothing to change from, so the call is refused.
    EXPECT_FALSE(client.ChangeServer("127.0.0.1", nextServer.sessions.Port()));
    ASSERT_TRUE(Join());
    for (int i = 1; i <= 120; ++i) {
        Ask(i);
        server.Tell(i);
    }
    // Only half of the notices need to have come, so the change can happen while messages are
    // still on their way in both directions.
    ASSERT_TRUE(RunUntil([&] { return notices.size() >= 60; }));
    ASSERT_TRUE(client.ChangeServer("127.0.0.1", nextServer.sessions.Port()));
    EXPECT_FALSE(Ask(121));  // too late for the old server, too early for the new one
    ASSERT_TRUE(RunUntil([&] { return joins == 2 && server.sessions.SessionCount() == 0; }));
    // Anything from 60 to 120 notices of the old server may have come by now, so the new ones are
    // counted from here.
    size_t noticesBefore = notices.size();

    // The new server knows nothing of the old counts, also when the connection is lost there.
    for (int i = 1001; i <= 1200; ++i) {
        Ask(i);
        nextServer.Tell(i);
    }
    ASSERT_TRUE(RunUntil([&] { return nextServer.requests.size() == 200 && notices.size() == noticesBefore + 200; }));
    // All 120 requests made before the change still reach the old server, and the refused 121
    // reaches neither.
    EXPECT_EQ(server.requests, Numbers(1, 120));
    EXPECT_EQ(nextServer.requests, Numbers(1001, 1200));
    EXPECT_EQ(std::vector(notices.begin() + static_cast<ptrdiff_t>(noticesBefore), notices.end()), Numbers(1001, 1200));
    EXPECT_THAT(leaves, IsEmpty());
}

/// Asks for something as soon as the network is well again, and counts the attempts until then.
struct Impatient {
    explicit Impatient(World& world) : world(world) {
        // Nothing takes these handlers off again, so the object has to live as long as the client
        // is being moved.
        world.client.OnUnHappyNetworkBegin += engine::Bind<&Impatient::OnBegin>(this);
        world.client.OnUnHappyNetworkEnd += engine::Bind<&Impatient::OnEnd>(this);
        world.client.OnReConnectionProc += engine::Bind<&Impatient::OnAttempt>(this);
    }
    void OnBegin() { world.Ask(2); }
    void OnEnd() { world.Ask(3); }
    // Gets the parameters of the coming attempt and starts it by passing them on to ReConnection.
    void OnAttempt(ConnectionParam& param) {
        ++attempts;
        world.client.ReConnection(param);
    }
    World& world;
    int    attempts = 0;
};

TEST_F(SessionTest, MissedRequestsComeFirst) {
    Impatient         impatient(*this);
    std::vector<bool> away;
    // Notes both directions: true when the player's line is lost, false when he is back.
    server.sessions.OnSessionAway = [&](HostId, bool isAway) { away.push_back(isAway); };
    ASSERT_TRUE(client.Connection(param));
    EXPECT_FALSE(Ask(0));  // refused before the session has begun: whoever asked knows it, so it must not come later
    ASSERT_TRUE(RunUntil([&] { return joins == 1; }));
    EXPECT_TRUE(Ask(1));
    ASSERT_TRUE(RunUntil([&] { return server.requests.size() == 1; }));
    wire.Cut();
    ASSERT_TRUE(RunUntil([&] { return server.requests.size() == 3; }));
    wire.Cut();
    ASSERT_TRUE(RunUntil([&] { return server.requests.size() == 5; }));
    // Each cut adds 2 and then 3. The 2 is asked for in OnBegin, while the line is down, and is
    // kept; the 3 is asked for in OnEnd and must not overtake it.
    EXPECT_THAT(server.requests, ElementsAre(1, 2, 3, 2, 3));
    EXPECT_EQ(impatient.attempts, 2);
    EXPECT_THAT(away, ElementsAre(true, false, true, false));
}

TEST_F(SessionTest, ASlowAnswerIsWaitedFor) {
    Impatient impatient(*this);
    ASSERT_TRUE(Join());
    wire.Cut();
    ASSERT_TRUE(RunUntil([&] { return impatient.attempts == 1; }));
    // Moves the wire and the client but not the server, so the attempt stays unanswered for 30
    // times 0.1, about three seconds of session time. That is longer than the two seconds between
    // failed attempts, yet no second one may start.
    for (int i = 0; i < 30; ++i, skipped += 0.1) {
        wire.Move();
        client.FrameMove();
        Link::WaitForTraffic(std::chrono::milliseconds(1));
    }
    // RunUntil moves the server again, and the first attempt is then completed.
    EXPECT_TRUE(RunUntil([&] { return client.CurrentState() == State::Certified; }));
    EXPECT_EQ(impatient.attempts, 1);
}

TEST_F(SessionTest, LastWordsArrive) {
    ASSERT_TRUE(Join());
    for (int i = 1; i <= 250; ++i) Ask(i);
    client.Close();
    // Closing twice must count once: leaves holds a single Ok at the end.
    client.Close();
    for (auto end = Now() + 5; server.sessions.SessionCount() && Now() < end;
         Link::WaitForTraffic(std::chrono::milliseconds(1))) {
        wire.Move();
        server.sessions.FrameMove();  // nobody calls the client any more
    }
    EXPECT_EQ(server.requests, Numbers(1, 250));
    EXPECT_EQ(server.sessions.SessionCount(), 0u);
    EXPECT_THAT(leaves, ElementsAre(ErrorKind::Ok));
}

TEST_F(SessionTest, EndsWhenTheServerConfirmsNothing) {
    ASSERT_TRUE(Join());
    // No step is made in this loop, so no confirmation can come in. 300 is accRecvPacketOverCount,
    // the last number still accepted; request 301 ends the session.
    for (int i = 1; i <= 300; ++i) ASSERT_TRUE(Ask(i));
    EXPECT_FALSE(Ask(301));
    EXPECT_THAT(leaves, ElementsAre(ErrorKind::Unexpected));
    EXPECT_TRUE(RunUntil([&] { return server.sessions.SessionCount() == 0; }, 5));
    EXPECT_FALSE(Ask(302));
    // The end is final: this client takes neither requests nor a new connection, and no second
    // leave is reported.
    EXPECT_FALSE(client.Connection(param));
    EXPECT_EQ(client.CurrentState(), State::Closed);
    EXPECT_EQ(leaves.size(), 1u);
}

TEST(Session, EndsWithAMessageThatMakesNoSense) {
    for (bool isForServer : {false, true}) {
        // Each direction gets a world of its own, since a session that has ended cannot be used
        // for the second pass.
        World world;
        ASSERT_TRUE(world.Join());
        Message message;
        message.Write(static_cast<RmiId>(isForServer ? 3012 : 4002));
        message.Write(7);
        message.Write(uint8_t{0x40});  // a text of -1 bytes
        if (isForServer)
            world.proxy->RmiProxy::RmiSend({&ServerHost, 1}, {}, message, "", 0);
        else
            world.server.sessions.SendRmi({&world.server.host, 1}, {}, message);
        EXPECT_TRUE(world.RunUntil([&] { return !world.leaves.empty(); }));
        // A server that cannot read a request turns the client away, which arrives as Refused. A
        // client that cannot read a notice fails in its own handler and leaves by itself.
        EXPECT_THAT(world.leaves, ElementsAre(isForServer ? ErrorKind::Refused : ErrorKind::ExceptionFromUserFunction));
        EXPECT_TRUE(world.RunUntil([&] { return world.server.sessions.SessionCount() == 0; }, 5));
    }
}

TEST_F(SessionTest, IsForgottenWhenThePlayerStaysAway) {
    ASSERT_TRUE(Join());
    wire.Cut();
    auto serverAlone = [&](double seconds) {
        // The time is skipped in one go, and the 50 frames then give the server the chance to act
        // on it. The client is not moved at all, so it cannot come back.
        skipped += seconds;
        for (int i = 0; i < 50; ++i) {
            server.sessions.FrameMove();
            Link::WaitForTraffic(std::chrono::milliseconds(1));
        }
        return server.sessions.SessionCount();
    };
    // The first call skips nothing and lets the server notice the cut. After 55 seconds the
    // session is still kept, after 65 in all it is gone.
    EXPECT_EQ(serverAlone(0), 1u);
    EXPECT_EQ(serverAlone(55), 1u);
    EXPECT_EQ(serverAlone(10), 0u);
    EXPECT_TRUE(RunUntil([&] { return !leaves.empty(); }));  // the server does not know it any more
}

/// Also if his line was cut as he signed in there.
TEST(Session, TellsWhoHasSignedInElsewhere) {
    for (const bool isAway : {false, true}) {
        World world;
        ASSERT_TRUE(world.Join());
        if (isAway) world.wire.Cut();
        // With the wire cut, the client cannot hear this now. The server has to keep the reason
        // until the client comes back and asks.
        world.server.sessions.EndForAnother(world.server.host);
        world.server.sessions.FrameMove();
        EXPECT_TRUE(world.RunUntil([&] { return !world.leaves.empty(); }));
        EXPECT_THAT(world.leaves, ElementsAre(ErrorKind::SignedInElsewhere)) << isAway;
    }
}

/// However a server fails, attempts are two seconds apart and end after half a minute.
TEST(Session, GivesUpOnABadServer) {
    enum Kind { Absent, Silent, HangsUp };
    // 30 seconds at two seconds each make about 15 attempts when they fail at once. A silent
    // server holds each attempt much longer, so only two to four fit in.
    for (auto [kind, fewest, most] : {std::tuple{Absent, 14, 16}, {HangsUp, 14, 16}, {Silent, 2, 4}}) {
        World                              world;
        Impatient                          impatient(world);
        // Has the key of the real server, so the client accepts it and the failure comes only
        // after the connection stands.
        Listener                           listener("127.0.0.1", 0, TestServer::Key);
        std::vector<std::unique_ptr<Link>> links;
        world.param.param.serverPort = kind == Absent ? 1 : listener.Port();
        ASSERT_TRUE(world.client.Connection(world.param));
        EXPECT_TRUE(world.RunUntil([&] {
            while (auto link = listener.Accept()) {
                HostId host = 2;
                link->Send(FrameKind::Welcome, {reinterpret_cast<uint8_t*>(&host), 4});
                // Keeping the link makes a server that stays connected and says no more. For
                // HangsUp it is destroyed at the end of this pass, which closes the connection
                // right after the welcome.
                if (kind != HangsUp) links.push_back(std::move(link));
            }
            State state = world.client.CurrentState();
            // A hundredth of a second is added per step, so half a minute takes at most 3'000 such
            // steps.
            if (state == State::ReConnectionWait || state == State::Connected) world.skipped += 0.01;
            return !world.leaves.empty();
        })) << kind;
        EXPECT_GE(impatient.attempts, fewest) << kind;
        EXPECT_LE(impatient.attempts, most) << kind;
    }
}

TEST_F(SessionTest, BothSidesMustBeTheRightOnes) {
    NetConnectionParam wrongKey = param.param, wrongVersion = param.param;
    wrongKey.serverFingerprint = FingerprintOf(std::string(64, '1'));
    // Flips one bit; the smallest difference in the version must be enough for a refusal.
    wrongVersion.protocolVersion[3] ^= 1;
    // The wrong key is noticed by the client itself, so it is a failed connection; the wrong
    // version is noticed by the server, which answers with a refusal. From here on param is the
    // one of this row and hides that of the World.
    for (auto& [param, expected] :
         {std::pair{param.param, ErrorKind::Ok}, {wrongKey, ErrorKind::ConnectionFailed}, {wrongVersion, ErrorKind::Refused}}) {
        NetClient                netClient;
        std::optional<ErrorKind> joined;
        netClient.JoinServerComplete = [&](const ErrorInfo& info) { joined = info.kind; };
        ASSERT_TRUE(netClient.Connect(param));
        // Step moves only World's own client, so this one is moved each time the condition is
        // checked.
        EXPECT_TRUE(RunUntil([&] { return netClient.FrameMove(), joined.has_value(); }));
        EXPECT_EQ(joined, expected);
    }
}

TEST_F(SessionTest, StrangersDisturbNobody) {
    using Bytes = std::vector<uint8_t>;
    ASSERT_TRUE(Join());
    for (const Bytes& bytes : {Bytes{1, 0, 0, 0, 1},
                               {255, 255, 255, 255},
                               {2, 0, 64, 0, 4, 0},
                               {6, 0, 0, 0, 1, 1, 'z', 'l', 'i', 'b'},
                               {2, 0, 0, 0, 1, 0},
                               {4, 0, 0, 0, 4, 0, 1, 2},
                               {2, 0, 0, 0, 99, 0}}) {
        asio::io_context                         io;
        asio::ssl::context                       tls(asio::ssl::context::tlsv13_client);
        asio::ssl::stream<asio::ip::tcp::socket> stranger(io, tls);
        // Goes straight to the server's port instead of through the wire, so that World's own
        // connection is not touched.
        stranger.next_layer().connect({asio::ip::address_v4::loopback(), server.sessions.Port()});
        stranger.handshake(asio::ssl::stream_base::client);
        asio::write(stranger, asio::buffer(bytes));
        bool                  isOver = false;
        char                  answer[999];
        // Reads again after every answer until the server ends the connection, which comes as an
        // error and sets isOver.
        std::function<void()> read = [&] {
            stranger.async_read_some(asio::buffer(answer),
                                     [&](std::error_code error, size_t) { error ? void(isOver = true) : read(); });
        };
        read();
        // The reads finish only inside poll, which has to run between the steps of the server.
        // Five seconds are allowed for each stranger.
        EXPECT_TRUE(RunUntil([&] { return io.poll(), isOver; }, 5)) << testing::PrintToString(bytes);
    }
    Ask(1);
    EXPECT_TRUE(RunUntil([&] { return server.requests.size() == 1; }));
}

TEST(SessionServer, AnswersWhoAsksLittleBeforeACrowdThatAsksMuch) {
    // The clock stands still at 1.0, so the order of service cannot come from session time going
    // by.
    TestServer          server([] { return 1.0; });
    std::vector<HostId> served;
    server.stub.SendChat = [&](HostId host, const RmiContext&, int32_t work, const std::string&) {
        // Burns processor time, not mere waiting: work is in milliseconds, so 1 keeps the server
        // busy for a thousandth of a second.
        for (const auto end = std::clock() + work * CLOCKS_PER_SEC / 1000; std::clock() < end;) continue;
        served.push_back(host);
        return true;
    };
    std::array<Client, 4>                          clients;  // the last one is honest
    std::vector<std::shared_ptr<OrventoC2GSProxy>> proxies;
    const auto                                     serveUntil = [&](const auto& condition) {
        for (int i = 0; i < 5000 && !condition(); ++i) {
            server.sessions.FrameMove();
            for (Client& client : clients) client.FrameMove();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return condition();
    };
    const auto askAll = [&] {
        for (const auto& proxy : proxies)
            proxy->SendChat(ServerHost, RmiContext::SecureReliable(), proxy == proxies.back() ? 0 : 1, "");
    };
    // They join one after the other, and OnSessionBegin overwrites host each time, so server.host
    // ends up as that of the last client, the honest one.
    for (Client& client : clients) {
        proxies.push_back(std::make_shared<OrventoC2GSProxy>(client));
        client.Connection({.attachProxy = proxies.back(),
                           .attachStub  = std::make_shared<OrventoGS2CStub>(client),
                           .param       = {"127.0.0.1", server.sessions.Port(), FingerprintOf(TestServer::Key)}});
        ASSERT_TRUE(serveUntil([&] { return client.CurrentState() == State::Certified; }));
    }
    // The first round shows the server what each client costs. Only the second, with all requests
    // waiting together, shows whom it prefers.
    askAll();
    ASSERT_TRUE(serveUntil([&] { return served.size() == clients.size(); }));
    served.clear();
    askAll();
    std::this_thread::sleep_for(std::chrono::milliseconds(100));  // until all have come
    ASSERT_TRUE(serveUntil([&] { return !served.empty(); }));
    EXPECT_EQ(served.front(), server.host);
}

}  // namespace
}  // namespace bowling
