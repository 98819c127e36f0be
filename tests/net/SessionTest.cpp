#include "net/World.h"

#include <gmock/gmock.h>

#include <numeric>
#include <random>

namespace bowling {
namespace {

using namespace TethraSocket;
using testing::ElementsAre;
using testing::IsEmpty;

std::vector<int> Numbers(int first, int last) {
    std::vector<int> numbers(static_cast<size_t>(last - first + 1));
    std::iota(numbers.begin(), numbers.end(), first);
    return numbers;
}

TEST(SessionData, HasFixedBytes) {
    using enum SessionDataType;
    using Bytes = std::vector<uint8_t>;
    for (const auto& [data, bytes] : std::vector<std::pair<SessionData, Bytes>>{
             {{.type = FirstConnection}, {1, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0}},
             {{.hostID = 2, .guid = "ab", .type = Success}, {3, 0, 0, 0, 2, 0, 0, 0, 4, 'a', 0, 'b', 0, 0, 0, 0, 0, 0}},
             {{.hostID = 1, .type = RecvedLastPacketIndex, .recvedLastPacketIndex = 100}, {5, 0, 0, 0, 1, 0, 0, 0, 0, 0, 100, 0, 0, 0}}}) {
        Message written = SessionDataToByteArray(data);
        EXPECT_EQ(Bytes(written.Bytes().begin(), written.Bytes().end()), bytes);
        SessionData read = ByteArrayToSessionData(bytes);
        EXPECT_EQ(std::tie(read.type, read.hostID, read.guid, read.recvedLastPacketIndex),
                  std::tie(data.type, data.hostID, data.guid, data.recvedLastPacketIndex));
    }
    EXPECT_EQ(ByteArrayToSessionData(Bytes{7, 0, 0, 0, 2, 0, 0, 0}).type, None);
    EXPECT_EQ(ByteArrayToSessionData(Bytes{7, 0, 0, 0, 2, 0, 0, 0}).hostID, 2);
}

TEST(CustomMessageQueue, ForgetsOnlyWhatTheOtherSideHas) {
    CustomMessageQueue queue;
    for (int i = 0; i < 10; ++i) queue.NotifySendByProxy(ServerHost, "", 3012, {}, {});
    for (auto [count, isBelieved, left] : {std::tuple{4, true, 6}, {3, false, 6}, {-5, false, 6}, {11, false, 6}, {4, true, 6}, {10, true, 0}}) {
        EXPECT_EQ(queue.RecvLastPacketFromTarget(count), isBelieved) << count;
        EXPECT_EQ(queue.QueueCount(), left) << count;
    }
}

using SessionTest = World;

TEST_F(SessionTest, EveryMessageArrivesOnceAndInOrderHoweverOftenTheWireIsCut) {
    constexpr int Count = 10'000;
    ASSERT_TRUE(Join());
    std::mt19937 random(4);
    int          asked = 0, told = 0, nextCut = 0, stepsToNextCut = -1;
    bool         isDone = RunUntil(
        [&] {
            for (int i = 0; i < 10 && asked < Count && client.QueueCount() < 290; ++i) Ask(++asked);
            for (int i = 0; i < 10 && told < Count; ++i) server.Tell(++told);
            int received = static_cast<int>(server.requests.size() + notices.size());
            if (received >= nextCut || stepsToNextCut-- == 0) {
                wire.Cut();
                nextCut = received + 1 + static_cast<int>(random() % 60);
                stepsToNextCut = random() % 8 == 0 ? static_cast<int>(random() % 50) : -1;  // while the client is coming back
            }
            if (client.CurrentState() == State::ReConnectionWait && wire.IsCut()) skipped += 0.1;
            return received == 2 * Count;
        },
        60);
    EXPECT_TRUE(isDone) << server.requests.size() << " requests, " << notices.size() << " notices";
    EXPECT_GE(wire.cuts, 100);
    EXPECT_EQ(server.requests, Numbers(1, Count));
    EXPECT_EQ(notices, Numbers(1, Count));
    EXPECT_EQ(server.sessions.SessionCount(), 1u);
    EXPECT_THAT(leaves, IsEmpty());
}

TEST_F(SessionTest, AnotherServerBeginsAnew) {
    EXPECT_FALSE(client.ChangeServer("127.0.0.1", nextServer.sessions.Port()));
    ASSERT_TRUE(Join());
    for (int i = 1; i <= 120; ++i) {
        Ask(i);
        server.Tell(i);
    }
    ASSERT_TRUE(RunUntil([&] { return notices.size() >= 60; }));
    ASSERT_TRUE(client.ChangeServer("127.0.0.1", nextServer.sessions.Port()));
    EXPECT_FALSE(Ask(121));  // too late for the old server, too early for the new one
    ASSERT_TRUE(RunUntil([&] { return joins == 2 && server.sessions.SessionCount() == 0; }));
    size_t noticesBefore = notices.size();

    // The new server knows nothing of the old counts, also when the connection is lost there.
    for (int i = 1001; i <= 1200; ++i) {
        Ask(i);
        nextServer.Tell(i);
    }
    ASSERT_TRUE(RunUntil([&] { return nextServer.requests.size() == 200 && notices.size() == noticesBefore + 200; }));
    EXPECT_EQ(server.requests, Numbers(1, 120));
    EXPECT_EQ(nextServer.requests, Numbers(1001, 1200));
    EXPECT_EQ(std::vector(notices.begin() + static_cast<ptrdiff_t>(noticesBefore), notices.end()), Numbers(1001, 1200));
    EXPECT_THAT(leaves, IsEmpty());
}

/// Asks for something as soon as the network is well again.
struct Eager {
    void     OnEnd() { world.Ask(3); }
    World&   world;
};

TEST_F(SessionTest, MissedRequestsComeFirst) {
    Eager eager{*this};
    client.OnUnHappyNetworkBegin += engine::Bind<&World::Step>(this);
    client.OnUnHappyNetworkBegin.Clear();
    client.OnUnHappyNetworkEnd += engine::Bind<&Eager::OnEnd>(&eager);
    ASSERT_TRUE(client.Connection(param));
    EXPECT_FALSE(Ask(0));  // refused before the first certification, and so never sent
    ASSERT_TRUE(RunUntil([&] { return joins == 1; }));
    EXPECT_TRUE(Ask(1));
    ASSERT_TRUE(RunUntil([&] { return server.requests.size() == 1; }));
}

}  // namespace
}  // namespace bowling
