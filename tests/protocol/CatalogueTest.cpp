// Everything here runs over the whole catalogue: a new message is tested by being there.
#include "engine/log/Allocations.h"
#include "protocol/AllRecords.h"
#include "protocol/ClientRmi.h"
#include "protocol/Hex.h"
#include "protocol/Message.h"
#include "protocol/MessageIds.h"
#include "protocol/Random.h"
#include "protocol/ServerRmi.h"

#include <gtest/gtest.h>

namespace bowling {
namespace {

/// Takes messages instead of a connection.
class Wire final : public RmiOutlet {
public:
    bool SendRmi(std::span<const HostId> to, const RmiContext& how, const Message& message) override {
        hosts.assign(to.begin(), to.end());
        context = how;
        last    = message;
        ++count;
        return true;
    }

    std::vector<HostId> hosts = std::vector<HostId>(4);
    RmiContext          context;
    Message             last;
    int                 count = 0;
};

/// Both ends of both directions. What a receiver understands is sent again by `echo`: it must be the same message.
struct Fixture {
    Fixture() {
        requests.AttachOutlet(&wire);
        notices.AttachOutlet(&wire);
        requestEcho.AttachOutlet(&echo);
        noticeEcho.AttachOutlet(&echo);
#define MESSAGE(id, name, ...) Connect(server.name, requestEcho.name);
#include "protocol/OrventoC2GS.inc"
#define MESSAGE(id, name, ...) Connect(client.name, noticeEcho.name);
#include "protocol/OrventoGS2C.inc"
    }

    template <class Handler, class Request>
    static void Connect(Handler& handler, const Request& request) {
        handler = [&request](HostId host, const RmiContext& context, const auto&... args) {
            return request(host, context, args...);
        };
    }

    bool Receive(MessageReader& reader, HostId from = ServerHost) {
        ReceivedMessage message{reader, from};
        return client.ProcessReceivedMessage(message, nullptr) || server.ProcessReceivedMessage(message, nullptr);
    }

    Wire               wire, echo;
    OrventoC2GS::Proxy requests, requestEcho;
    OrventoGS2C::Proxy notices, noticeEcho;
    OrventoC2GS::Stub  server;
    OrventoGS2C::Stub  client;
};

template <class Use>
void ForEachMessage(Fixture& fixture, const Use& use) {
    Random random;
    for (int round = 0; round < 5; ++round) {
#define MESSAGE(id, name, ...)                 \
    SendRandom(random, fixture.requests.name); \
    use(id, #name);
#include "protocol/OrventoC2GS.inc"
#define MESSAGE(id, name, ...)                \
    SendRandom(random, fixture.notices.name); \
    use(id, #name);
#include "protocol/OrventoGS2C.inc"
    }
}

}  // namespace

TEST(Catalogue, EveryMessageSurvivesTheWire) {
    Fixture fixture;
    int     count = 0;
    ForEachMessage(fixture, [&](RmiId id, const char* name) {
        MessageReader reader(fixture.wire.last);
        EXPECT_TRUE(fixture.Receive(reader)) << name;
        EXPECT_EQ(reader.Left(), 0u) << name;
        EXPECT_EQ(Hex(fixture.echo.last.Bytes()), Hex(fixture.wire.last.Bytes())) << name;
        MessageReader number(fixture.echo.last);
        RmiId         sent;
        number.Read(sent);
        EXPECT_EQ(sent, id);
        EXPECT_EQ(fixture.echo.count, ++count);
    });
    EXPECT_TRUE(std::ranges::is_sorted(OrventoC2GS::Common::RmiIDList, std::ranges::less_equal()));
    EXPECT_TRUE(std::ranges::is_sorted(OrventoGS2C::Common::RmiIDList, std::ranges::less_equal()));
}

TEST(Catalogue, DamagedMessagesDoNoHarm) {
    Fixture fixture;
    Random  random;
    ForEachMessage(fixture, [&](RmiId, const char* name) {
        auto                 bytes = fixture.wire.last.Bytes();
        std::vector<uint8_t> whole(bytes.begin(), bytes.end());
        auto                 receive = [&](std::span<const uint8_t> damaged) {
            std::vector<uint8_t> exact(damaged.begin(), damaged.end());  // so that the sanitizer sees a read beyond the end
            MessageReader        reader(exact);
            const size_t         before = engine::Allocations::SoFar().bytes;
            fixture.Receive(reader);
            EXPECT_LT(engine::Allocations::SoFar().bytes - before, 300 * exact.size() + 3000) << name << ": " << Hex(exact);
        };
        size_t step = 1 + whole.size() / 50;
        for (size_t i = 0; i < whole.size(); i += step) {
            receive(std::span(whole).first(i));
            uint8_t byte = std::exchange(whole[i], random.Below(3) ? static_cast<uint8_t>(random.Below(256)) : 0xFF);
            receive(whole);
            whole[i] = byte;
        }
    });
}

TEST(Catalogue, BytesOfRequests) {
    Fixture     fixture;
    auto&       requests = fixture.requests;
    RmiContext& context  = RmiContext::SecureReliable();
    auto        sent     = [&](bool accepted) { return accepted ? Hex(fixture.wire.last.Bytes()) : "refused"; };
    EXPECT_EQ(sent(requests.StageUserCntReq(ServerHost, context)), "C5 0B");
    EXPECT_EQ(sent(requests.JoinLaneReq(ServerHost, context, 0, 18, true, false, 0)), "BB 0B 00 12 00 00 00 01 00 00 00 00 00");
    EXPECT_EQ(sent(requests.RefreshActorDataReq(ServerHost, context, {5, 0})), "C8 0B 02 05 00");
    EXPECT_EQ(sent(requests.SendChat(ServerHost, context, 1, std::string(2'000'000, 'x'))), "refused");
}

TEST(Catalogue, PathSamplesAllocateNothing) {
    Fixture    fixture;
    RmiContext context;
    auto       receive = [&] {
        Message       sample = fixture.wire.last;
        MessageReader reader(sample);
        ASSERT_TRUE(fixture.Receive(reader));
    };
    size_t before = engine::Allocations::SoFar().count;
    fixture.requests.NewSendBallPath(ServerHost, context, 7, 120, {1, 2, 3});
    receive();
    fixture.notices.NotifyNewBallPathForTrickShot(2, context, 7, 120, {1, 2, 3}, 0.5f, {});
    receive();
    EXPECT_EQ(engine::Allocations::SoFar().count, before);

    std::vector<CBowlingVector> pins(10);
    before = engine::Allocations::SoFar().count;
    fixture.requests.NewSendPinPath(ServerHost, context, 7, 120, pins);
    EXPECT_EQ(engine::Allocations::SoFar().count, before);
    EXPECT_EQ(fixture.wire.last.Size(), 2u + 4 + 2 + 1 + 120);
}

TEST(Receiver, TakesOnlyItsOwnMessages) {
    OrventoGS2C::Stub    stub;
    std::vector<int64_t> chips;
    stub.NotifyChangeChip = [&](HostId, const RmiContext&, int64_t chip) { return chips.push_back(chip), true; };

    for (auto [name, bytes, isOwn] : std::vector<std::tuple<std::string, std::vector<uint8_t>, bool>>{
             {"no argument", {0xB2, 0x0F}, true},
             {"bytes behind the argument", {0xB2, 0x0F, 5, 0, 0, 0, 0, 0, 0, 0, 1, 2}, true},
             {"no handler", {0xBA, 0x0F}, true},
             {"a request", {0xB9, 0x0B}, false},
             {"unknown", {0x37, 0x10}, false},
             {"one byte", {0xB2}, false}}) {
        MessageReader reader(bytes);
        EXPECT_EQ(stub.ProcessReceivedMessage({reader, ServerHost}, nullptr), isOwn) << name;
        EXPECT_FALSE(reader.Broken());
        EXPECT_EQ(reader.Offset() == 0, !isOwn) << name;
    }
    EXPECT_EQ(chips, (std::vector<int64_t>{0, 5}));
}

TEST(Receiver, BrokenDataReachesNoHandler) {
    OrventoGS2C::Stub stub;
    bool              isCalled = false;
    stub.NotifySendChat        = [&](auto&&...) { return isCalled = true; };
    std::vector<uint8_t> bytes{0xA2, 0x0F, 1, 0, 0, 0, 0x40};  // a text of -1 bytes
    MessageReader        reader(bytes);
    EXPECT_TRUE(stub.ProcessReceivedMessage({reader, ServerHost}, nullptr));
    EXPECT_TRUE(reader.Broken());
    EXPECT_FALSE(isCalled);
}

TEST(Receiver, TracesAndReportsAroundTheHandler) {
    struct Server : OrventoC2GS::Stub {
        void NotifyCall(RmiId, std::string_view name, std::string_view arguments) override {
            log.append(name).append("(").append(arguments) += ")";
        }
        void        OnJoinLane(uint8_t, int32_t stage, bool, bool, int32_t) { log += " stage " + std::to_string(stage); }
        std::string log;
    } server;
    server.enableCallTrace = server.enableProfiling = true;
    server.BeforeRmiInvocation.push_back(
        [&](const RmiSummary& summary) { server.log += " before " + std::to_string(summary.remoteHost); });
    server.AfterRmiInvocation.push_back([&](const RmiSummary& summary) { server.log += " after " + std::to_string(summary.id); });
    server.JoinLaneReq.Bind(&server, &Server::OnJoinLane);

    std::vector<uint8_t> bytes{0xBB, 0x0B, 0, 0x12, 0, 0, 0, 1, 0, 0, 0, 0, 0};
    MessageReader        reader(bytes);
    server.ProcessReceivedMessage({reader, 2}, nullptr);
    EXPECT_EQ(
        server.log,
        "JoinLaneReq(btGameType=0,nStageID=18,bIsNewJoin=True,bIsPrePay=False,i32ChallengeID=0,) before 2 stage 18 after 3003");
}

TEST(Session, KeepsAccountOfBothDirections) {
    struct Ledger final : RmiLedger {
        bool NotifySendByProxy(std::span<const HostId>, std::string_view, RmiId, const RmiContext&, const Message&) override {
            return ++sent, isOpen;
        }
        void NotifyRecvByStub(const RmiSummary&) override { ++received; }
        int  sent = 0, received = 0;
        bool isOpen = false;
    } ledger;
    Wire             wire;
    OrventoC2GSProxy proxy(ledger);
    proxy.AttachOutlet(&wire);

    EXPECT_FALSE(proxy.StartRound(ServerHost, {}));
    EXPECT_EQ(wire.count, 0);
    ledger.isOpen = true;
    EXPECT_TRUE(proxy.StartRound(ServerHost, {.encryption = EncryptionMode::None}));
    EXPECT_EQ(wire.context.encryption, EncryptionMode::Fast);
    EXPECT_EQ(wire.context.compression, CompressionMode::Zip);
    EXPECT_EQ(wire.hosts, std::vector{ServerHost});
    EXPECT_TRUE(proxy.RmiProxy::RmiSend(wire.hosts, {}, wire.last, "", 3048));  // past the account, as a repeated message goes
    EXPECT_EQ(ledger.sent, 2);

    OrventoGS2CStub stub(ledger);
    int             before = 0;
    stub.NotifyPlayerLeave = [&](auto&&...) { return before = ledger.received, true; };
    for (std::vector<uint8_t> bytes : {std::vector<uint8_t>{0xA8, 0x0F}, {0xBA, 0x0F}, {0xB9, 0x0B}}) {
        MessageReader reader(bytes);
        stub.ProcessReceivedMessage({reader, ServerHost}, nullptr);
    }
    EXPECT_EQ(before, 1);
    EXPECT_EQ(ledger.received, 2);  // not the one of another interface
}

}  // namespace bowling
