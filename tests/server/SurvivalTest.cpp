// The server and a player's game as processes of their own, which may die at any moment.
#include "../net/World.h"

#include "data/AccountManager.h"
#include "data/shop/ShopInfoManager.h"
#include "engine/loop/Loop.h"
#include "engine/math/Random.h"
#include "engine/storage/Files.h"
#include "engine/storage/Settings.h"
#include "engine/time/Pace.h"
#include "engine/time/WallClock.h"
#include "net/web/OVApi.h"
#include "server/LocalServer.h"
#include "server/store/Accounts.h"
#include "server/store/Values.h"
#include "shop/store/LocalStore.h"

#include <gtest/gtest.h>
#include <httplib.h>

#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>
#include <csignal>
#include <filesystem>

namespace bowling {
namespace {

using OrderBook::OrderState;

/// Runs what it is given, until it is killed.
class Process {
public:
    explicit Process(const std::function<int()>& run) : id(fork()) {
        if (id) return;
        prctl(PR_SET_PDEATHSIG, SIGKILL);
        close_range(3, ~0U, 0);  // or a cut wire would live on here
        _exit(run());
    }
    ~Process() { Kill(); }
    void Kill() {
        if (id <= 0) return;
        kill(id, SIGKILL);
        waitpid(std::exchange(id, 0), nullptr, 0);
    }
    /// Asks it to end, and waits until it has.
    void End() {
        kill(id, SIGTERM);
        waitpid(std::exchange(id, 0), nullptr, 0);
    }
    bool HasEnded() {
        if (id > 0 && waitpid(id, nullptr, WNOHANG) == id) id = 0;
        return id == 0;
    }

private:
    pid_t id;
};

/// Tests with this ending run first: processes must part before others have started threads, which would be missing in the
/// copies.
class SurvivalDeathTest : public testing::Test {
protected:
    SurvivalDeathTest() {
        Files::UseScratchFolders();
        WallClock::Set(DateTime(2026, 5, 4, 12));  // a Monday: offers of cash run, and of nothing else
        Settings::Text("WebApiKey");               // made once, for all processes
        ShopInfoManager::Instance()->Load();
        std::filesystem::create_directories(Files::DataFolder() + "/server");
        {
            Database database(Books());  // closed before the processes part
            uid = *Accounts(database).Register();
        }
        StartServer();
    }
    ~SurvivalDeathTest() { WallClock::FollowMachine(); }

    static std::string Books() { return Files::DataFolder() + "/server/accounts.db"; }
    /// A free one that stays ours between two servers, for it is bound and both allow to share it.
    struct OwnPort {
        OwnPort() {
            door.open(asio::ip::tcp::v4());
            door.set_option(asio::ip::tcp::acceptor::reuse_address(true));
            door.bind({asio::ip::address_v4::loopback(), 0});
            number = door.local_endpoint().port();
        }
        operator int() const { return number; }  // also in a server's process, where the door is shut

        asio::io_context        io;
        asio::ip::tcp::acceptor door{io};
        int                     number;
    };
    void StartServer() {
        server.reset();
        server = std::make_unique<Process>([this] { return RunLocalServer(gamePort, webPort, 1); });
    }
    static Values Stored() {
        Database database(Books());
        return *Values::Read(database, 1);
    }

    const OwnPort            gamePort, webPort;
    std::unique_ptr<Process> server;
    std::string              uid;
};

/// Buys as fast as he can; at the end he only waits for what is open.
int Shop(int webPort, const std::string& uid, bool isLast) {
    constexpr size_t Most = 400;  // the book forgets old orders, which a quick machine would come to
    std::vector      products{111, 112, 121, 122, 131};
    SetPace(10);
    Random::Seed(static_cast<uint64_t>(getpid()));
    OVApi::Instance()->SetBaseUrl("http://127.0.0.1:" + std::to_string(webPort) + "/");
    // Without a session he would wait for balances in vain.
    AccountManager& account = *AccountManager::Instance();
    account.UID             = uid;
    account.PID             = 1;
    account.Chip            = std::numeric_limits<int64_t>::max();
    account.Diamond = account.Ticket = std::numeric_limits<int>::max();

    LocalStore store;
    store.shortestWait = 0;
    store.Restore();
    for (;;) {
        const auto orders = OrderBook::All();
        const bool isOpen = std::ranges::any_of(orders, [](const auto& one) { return one.state == OrderState::Open; });
        if (!isOpen && isLast) return 0;
        if (!isOpen && orders.size() < Most)
            store.Buy({.account = account.GameID(), .row = Random::Pick(std::span<int>(products))});
        RunFrames(1);
    }
}

TEST_F(SurvivalDeathTest, WhatIsPaidForArrivesOnceWhoeverDies) {
    Wire       wire(static_cast<uint16_t>(webPort));
    const auto wait = [&](int milliseconds) {
        for (int i = 0; i < milliseconds; ++i) wire.Move(), usleep(1000);
    };
    const auto start = [&](bool isLast) {
        return std::make_unique<Process>([&, port = wire.Port()] { return Shop(port, uid, isLast); });
    };
    auto client = start(false);
    wait(300);
    for (int i = 0; i < 24 || (OrderBook::All().size() <= 10 && i < 100); ++i) {
        wait(Random::Range(20, 250 + 20 * std::max(i - 24, 0)));  // a slow machine has longer lives
        switch (i % 3) {
            case 0: client.reset(), client = start(false); break;
            case 1: StartServer(); break;
            case 2: wire.Cut(); break;
        }
    }
    client.reset();
    client = start(true);
    for (int i = 0; i < 200 && !client->HasEnded(); ++i) wait(100);
    ASSERT_TRUE(client->HasEnded()) << "something is still open";
    server.reset();

    std::map<int, int64_t> bought;
    int64_t                chips = Values::FirstChips, diamonds = 0, tickets = 3;
    for (const OrderBook::Order& order : OrderBook::All()) {
        ASSERT_EQ(order.state, OrderState::Given);
        ++bought[order.product];
        const auto item = ShopInfoManager::Instance()->GetPackageItemInfo(order.product);
        (order.product < 120 ? chips : order.product < 130 ? diamonds : tickets) += item->amount;
    }
    const Values values = Stored();
    EXPECT_GT(OrderBook::All().size(), 10u);
    EXPECT_EQ(values.Of(Value::Purchase), bought);
    EXPECT_EQ(values.Get(Value::Chips), chips);
    EXPECT_EQ(values.Get(Value::Diamonds), diamonds);
    EXPECT_EQ(values.Get(Value::Tickets), tickets);
}

TEST_F(SurvivalDeathTest, AServerThatIsAskedToEndDoesSoWhilePagesWaitForTheGame) {
    std::atomic<bool>         hasEnded = false;
    std::vector<std::jthread> askers;
    for (int i = 0; i < 8; ++i)
        askers.emplace_back([&] {
            while (!hasEnded)
                if (!httplib::Client("127.0.0.1", webPort).Post("/give", httplib::Params{{"player", "000010000"}, {"cash", "1"}}))
                    usleep(1000);
        });
    usleep(300'000);
    const auto asked = std::chrono::steady_clock::now();
    server->End();
    hasEnded = true;
    EXPECT_LT(std::chrono::steady_clock::now() - asked, std::chrono::seconds(10));
}

TEST_F(SurvivalDeathTest, WhatWasConfirmedIsStored) {
    constexpr int End  = 1000;
    const auto    give = [&](int cash) {
        const auto reply = httplib::Client("127.0.0.1", webPort)
                               .Post("/give", httplib::Params{{"player", "000010000"}, {"cash", std::to_string(cash)}});
        return reply && reply->status == 200;
    };
    for (int confirmed = 0; confirmed < End;) {
        for (int tries = 0; tries < 1000 && !give(confirmed); ++tries) usleep(10'000);
        std::jthread fate([&, time = Random::Range(20, 300)] { usleep(static_cast<unsigned>(time) * 1000), server->Kill(); });
        while (confirmed < End && give(confirmed + 1)) ++confirmed;
        fate.join();
        const int64_t stored = Stored().Get(Value::Cash);
        ASSERT_TRUE(stored == confirmed || stored == confirmed + 1) << stored << " after " << confirmed;
        StartServer();
    }
}

}  // namespace
}  // namespace bowling
