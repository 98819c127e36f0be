/*
 * Opens a real connection on the loopback address for each test, a Link as client and the Link
 * that Listener::Accept hands out as server, and sends frames across it. Tests poll Receive or
 * Error and let WaitForTraffic pass the time between, with a bounded number of tries so that a
 * lost frame fails the test instead of hanging it. Error and the result of Send show whether an
 * end has given up.
 */
#include "net/session/Link.h"
#include "net/session/ServerKey.h"

#include <gtest/gtest.h>

#include <thread>

namespace bowling {
namespace {

/// Both ends of a connection.
struct LinkTest : testing::Test {
    void SetUp() override {
        for (int i = 0; i < 5000 && !(server = listener.Accept()); ++i) Link::WaitForTraffic(std::chrono::milliseconds(1));
        ASSERT_TRUE(server);
    }
    /// A body whose content tells its number and cannot be packed.
    static std::vector<uint8_t> Body(uint32_t number, size_t size) {
        std::vector<uint8_t> body(size);
        // Each step multiplies and adds, wraps at 32 bits and keeps the top eight: for number 0
        // the first step gives 1'013'904'223, so the first byte is 60. The same number thus gives
        // the same body again, for comparison.
        for (uint8_t& byte : body) byte = static_cast<uint8_t>((number = number * 1'664'525 + 1'013'904'223) >> 24);
        return body;
    }

    const std::string     key = std::string(64, '5');
    Listener              listener{"127.0.0.1", 0, key};
    // Needs the port and the key, so listener and key have to be declared above it.
    Link                  client{"127.0.0.1", listener.Port(), FingerprintOf(key)};
    std::unique_ptr<Link> server;
};

TEST_F(LinkTest, WaitsForAnOwnerWhoIsBusy) {
    constexpr uint32_t Count    = 14;
    uint32_t           received = 0;
    // Each round is more than one end keeps for its owner; the rest has to wait at the other end.
    for (uint32_t round = 0; round < 3; ++round) {
        for (uint32_t i = 0; i < Count; ++i) ASSERT_TRUE(server->Send(FrameKind::Rmi, Body(round * Count + i, 1'500'000), i % 2));
        std::this_thread::sleep_for(std::chrono::milliseconds(50));
        // The count runs on over the rounds and is also the number of the body due next, so round
        // 1 expects 14 to 27 in this order.
        for (int i = 0; i < 60'000 && received < (round + 1) * Count; ++i) {
            while (auto frame = client.Receive()) EXPECT_TRUE(std::ranges::equal(frame->body, Body(received++, 1'500'000)));
            Link::WaitForTraffic(std::chrono::milliseconds(1));
        }
        ASSERT_EQ(received, (round + 1) * Count);
    }
}

TEST_F(LinkTest, KnowsHowLongAFrameHasWaitedForItsOwner) {
    double waited = 0;
    for (int tries = 0; tries < 100 && waited < 0.02; ++tries) {  // a busy machine may deliver late
        ASSERT_TRUE(server->Send(FrameKind::Rmi, Body(1, 20)));
        std::this_thread::sleep_for(std::chrono::milliseconds(25));
        while (client.Receive()) waited = client.WaitedSeconds();
    }
    EXPECT_GE(waited, 0.02);
}

TEST_F(LinkTest, EndsWhenTheOtherSideTakesNothing) {
    int sent = 0;
    while (sent < 100 && server->Send(FrameKind::Rmi, Body(1, 1'500'000))) ++sent;
    // At least 11 bodies, 16.5 million bytes, must be taken before the sender gives up.
    EXPECT_GT(sent, 10);
    EXPECT_LT(sent, 100);
    for (int i = 0; i < 5000 && server->Error().empty(); ++i) Link::WaitForTraffic(std::chrono::milliseconds(1));
    EXPECT_FALSE(server->Error().empty());
    EXPECT_FALSE(server->Send(FrameKind::Rmi, {}));
}

TEST_F(LinkTest, UnpacksNothingLargeForStrangers) {
    EXPECT_TRUE(client.Send(FrameKind::Hello, std::vector<uint8_t>(100'000), true));
    for (int i = 0; i < 5000 && server->Error().empty(); ++i) Link::WaitForTraffic(std::chrono::milliseconds(1));
    EXPECT_FALSE(server->Error().empty());
    EXPECT_FALSE(server->Receive());
}

TEST_F(LinkTest, PacksWhatIsWorthIt) {
    const std::vector<uint8_t> large(Link::LargestBody, 7), small(20, 7);
    server->Send(FrameKind::User, {});  // the session begins: strangers may say little
    EXPECT_TRUE(client.Send(FrameKind::Rmi, large, true));
    EXPECT_TRUE(client.Send(FrameKind::Rmi, small, true));
    int received = 0;
    for (int i = 0; i < 5000 && received < 2; ++i) {
        while (auto frame = server->Receive()) {
            // Both were sent with packing allowed, but only the first, the large one, may come
            // packed.
            EXPECT_EQ(frame->isPacked, received == 0);
            EXPECT_TRUE(std::ranges::equal(frame->body, received++ ? small : large));
        }
        Link::WaitForTraffic(std::chrono::milliseconds(1));
    }
    EXPECT_EQ(received, 2);
    EXPECT_FALSE(client.Send(FrameKind::Rmi, std::vector<uint8_t>(Link::LargestBody + 1), true));
    // The refusal lasts: after one body over the limit even 20 bytes are turned down.
    EXPECT_FALSE(client.Send(FrameKind::Rmi, small));
}

}  // namespace
}  // namespace bowling
