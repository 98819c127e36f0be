/*
 * Measures what it costs to build and to take apart two messages, a sign-in answer with a
 * well-filled account and a single ball sample. A proxy writes into a Wire, which keeps a copy of
 * the message instead of sending it, and the reading runs give that copy to the stub of the same
 * direction again and again. Each benchmark therefore sends once before its loop, or a reading run
 * would find an empty message.
 */
#include <benchmark/benchmark.h>

#include "protocol/AllRecords.h"
#include "protocol/ClientRmi.h"
#include "protocol/Message.h"
#include "protocol/ServerRmi.h"

namespace bowling {
namespace {

/// Keeps the last message.
struct Wire final : RmiOutlet {
    // The copy is part of the time that the writing runs measure.
    bool SendRmi(std::span<const HostId>, const RmiContext&, const Message& message) override {
        last = message;
        return true;
    }
    Message last;
};

// Every list gets 60 entries, so the sign-in is dominated by lists and their texts rather than by
// single fields.
CActorInfo_Extra FullAccount() {
    CActorInfo_Extra account;
    for (uint8_t i = 0; i < 8; ++i) account.dicActorOption.Add(i, "True");
    for (int32_t i = 0; i < 60; ++i) {
        account.listPCBallInvInfo.push_back({1000 + i, i == 0});
        account.listPCPinInvInfo.push_back({2000 + i, true, false, "111111110000000"});
        account.listPCLaneInvInfo.push_back({3000 + i, true, false, "111111110000000"});
        account.listPaymentHistoryInfo.push_back({i, 1});
        account.listCompleteAchievementInfo.push_back(i);
        account.listInvitedFbFriends.push_back("100000000000" + std::to_string(i));
    }
    return account;
}

void SignIn(benchmark::State& state, bool isReading) {
    Wire               wire;
    OrventoGS2C::Proxy server;
    OrventoGS2C::Stub  client;
    RmiContext         context;
    // Without an outlet RmiSend returns false and Wire would keep nothing.
    server.AttachOutlet(&wire);
    CActorInfo                          actor{.m_strName = "Player", .m_strCountryCode = "kr"};
    CActorInfo_Extra                    account = FullAccount();
    std::vector<CAchievementInProgress> achievements(40);
    auto send = [&] { server.RequestLoginAck(2, context, true, actor, achievements, DateTime(2026, 1, 1), false, account); };
    send();
    for (auto _ : state) {
        if (isReading) {
            // Reading moves the offset on, so each pass needs a fresh reader; it only views the
            // bytes of the kept message.
            MessageReader reader(wire.last);
            client.ProcessReceivedMessage({reader, ServerHost}, nullptr);
        } else {
            send();
        }
    }
    // Every pass handles the same message, so its last size times the number of passes is the
    // total.
    state.SetBytesProcessed(static_cast<int64_t>(state.iterations() * wire.last.Size()));
}
BENCHMARK_CAPTURE(SignIn, Write, false);
BENCHMARK_CAPTURE(SignIn, Read, true);

void BallSample(benchmark::State& state, bool isReading) {
    Wire               wire;
    OrventoC2GS::Proxy client;
    OrventoC2GS::Stub  server;
    RmiContext         context;
    client.AttachOutlet(&wire);
    client.NewSendBallPath(ServerHost, context, 7, 120, {1, 2, 3});
    for (auto _ : state) {
        if (isReading) {
            MessageReader reader(wire.last);
            server.ProcessReceivedMessage({reader, 2}, nullptr);
        } else {
            client.NewSendBallPath(ServerHost, context, 7, 120, {1, 2, 3});
        }
    }
}
BENCHMARK_CAPTURE(BallSample, Write, false);
BENCHMARK_CAPTURE(BallSample, Read, true);

}  // namespace
}  // namespace bowling
