// A game server without sockets: what a client asks arrives at once, and it hears the answer at once. Time is in the test's hand.
#pragma once

#include "core/ShardConfigInfo.h"
#include "data/AccountInfoManager.h"
#include "engine/storage/Files.h"
#include "protocol/AllRecords.h"
#include "protocol/ClientRmi.h"
#include "server/rooms/House.h"
#include "server/rooms/Tables.h"

#include <gmock/gmock.h>

namespace bowling {

/// Writes down what it hears: "NotifyChangeChip(i64RemainChip=500,)".
class TestClient final : public OrventoGS2C::Stub, public RmiOutlet {
public:
    // The lines in heard come from NotifyCall, for which the call trace is switched on here. Being
    // the outlet of ask, this client hands its requests straight to the house.
    TestClient(House& house, HostId host) : house(house), host(host) {
        enableCallTrace = true;
        ask.AttachOutlet(this);
    }
    ~TestClient() { ask.AttachOutlet(nullptr); }

    // The house reads the message inside this call, with this client's host as the sender. An
    // answer is therefore heard before the request returns.
    bool SendRmi(std::span<const HostId>, const RmiContext&, const Message& message) override {
        MessageReader reader(message);
        return house.stub.ProcessReceivedMessage({reader, host, false, EncryptionMode::Secure}, nullptr);
    }
    void Hear(const Message& message) {
        MessageReader reader(message);
        ProcessReceivedMessage({reader, ServerHost, false, EncryptionMode::Secure}, nullptr);
    }
    /// And forgets it.
    std::vector<std::string> Heard() { return std::exchange(heard, {}); }

    OrventoC2GS::Proxy ask;

private:
    void NotifyCall(RmiId, std::string_view name, std::string_view arguments) override {
        heard.push_back(std::string(name) + "(" + std::string(arguments) + ")");
    }

    House&                   house;
    HostId                   host;
    std::vector<std::string> heard;
};

class HouseTest : public testing::Test, public RmiOutlet {
protected:
    // The clock reads now through this, so a test moves the time by changing that field.
    HouseTest() {
        LoadTables();
        house.clock = [this] { return now; };
        house.Connect(*this, [this](HostId host) { ended.push_back(host); });
    }

    /// His host is his number.
    Player& SignIn(int pid) {
        while (!*accounts.ByPid(pid)) accounts.Register();
        // Has to be there before the player signs in, as messages to a host without a client are
        // dropped. Signing in again replaces the client, along with its handlers and what it has
        // heard.
        clients[pid] = std::make_unique<TestClient>(house, pid);
        house.Do([&] { house.players.SignIn(pid, **accounts.ByPid(pid)); });
        return *house.players.At(pid);
    }
    OrventoC2GS::Proxy& Ask(int pid) { return clients.at(pid)->ask; }

    bool SendRmi(std::span<const HostId> hosts, const RmiContext&, const Message& message) override {
        for (const HostId host : hosts)
            if (const auto client = clients.find(host); client != clients.end()) client->second->Hear(message);
        return true;
    }

    // Members are built in the order of their declaration, so this one must stay above database:
    // the folder has to be switched before the file is opened.
    const bool isScratch = (engine::Files::UseScratchFolders(), true);

    double                                     now = 1000;
    Database                                   database{engine::Files::DataFolder() + "/accounts.db"};
    Accounts                                   accounts{database};
    House                                      house{accounts};
    // Below house, so that the clients, which refer to it, are destroyed first.
    std::map<int, std::unique_ptr<TestClient>> clients;
    std::vector<HostId>                        ended;  // sessions that the house has ended
    const RmiContext&                          context = RmiContext::SecureReliable();
};

}  // namespace bowling
