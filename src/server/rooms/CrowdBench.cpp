/*
 * Measures the game server under load, with two processes. The parent fills a scratch database,
 * runs the server on a thread of its own and plays one honest client; the forked child plays the
 * crowd. A socket pair connects them: sign-in tickets go to the child, and one byte comes back
 * when all are in, which starts the two timed phases on both sides. Processor time of the server's
 * thread gives the cost of single requests, and the honest client's round trips give the waiting.
 * The results leave as one JSON object, printed piece by piece.
 */
#include "server/rooms/CrowdBench.h"

#include "engine/storage/Files.h"
#include "net/session/Client.h"
#include "net/session/Link.h"
#include "net/session/ServerKey.h"
#include "protocol/AllRecords.h"
#include "protocol/ClientRmi.h"
#include "server/rooms/GameServer.h"

#include <atomic>
#include <thread>

#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>
#include <ctime>

namespace bowling {

namespace {

using Clock = std::chrono::steady_clock;
using namespace std::literals;

// These hang together with the requests below: pid 70 must be among the first 200, who are bound
// to the crowd, pid 4000 must exist, and the places from 4900 on must reach past the last player.
constexpr int  CrowdSize = 60, Players = 5000, Friends = 200, Gifts = 50;
constexpr auto PhaseTime = 6s;

double Milliseconds(Clock::duration time) { return std::chrono::duration<double, std::milli>(time).count(); }

/// Somebody's client, without a game around it.
struct Visitor {
    // The handlers keep the address of this object, so a Visitor must not move. That is why they
    // are held by unique_ptr everywhere.
    explicit Visitor(uint16_t port) {
        stub->RequestLoginAck = [this](HostId, const RmiContext&, bool isIn, auto&, auto&, auto, bool, auto&) {
            return isSignedIn = isIn;
        };
        stub->RefreshActorDataAck = [this](HostId, const RmiContext&, bool) { return ++answers > 0; };
        client.Connection({.accRecvPacketCount     = 100,
                           .accRecvPacketOverCount = 30'000,
                           .attachProxy            = proxy,
                           .attachStub             = stub,
                           .param                  = {"127.0.0.1", port, ServerFingerprint()}});
    }
    bool IsCertified() const { return client.CurrentState() == TethraSocket::State::Certified; }

    // Declared before the proxy and the stub, which are built on it.
    TethraSocket::Client              client;
    std::shared_ptr<OrventoC2GSProxy> proxy      = std::make_shared<OrventoC2GSProxy>(client);
    std::shared_ptr<OrventoGS2CStub>  stub       = std::make_shared<OrventoGS2CStub>(client);
    bool                              isSignedIn = false;
    int                               answers    = 0;
};

// Goes through the socket as raw bytes, so it may hold no pointers or strings. The uid has 32
// characters and its closing zero.
struct Ticket {
    uint16_t port;
    char     uid[33];
    int32_t  token;
};

// Visitors send and receive only while this runs, so all waiting has to pass through here. There
// is no time limit.
template <class Condition>
void Until(std::span<const std::unique_ptr<Visitor>> visitors, const Condition& condition) {
    while (!condition()) {
        for (const auto& visitor : visitors) visitor->client.FrameMove();
        Link::WaitForTraffic(200us);
    }
}

// The connection must be certified before the login is sent. The vector is there only because
// Until takes a span.
std::unique_ptr<Visitor> Enter(const Ticket& ticket) {
    std::vector<std::unique_ptr<Visitor>> one;
    one.push_back(std::make_unique<Visitor>(ticket.port));
    Until(one, [&] { return one[0]->IsCertified(); });
    one[0]->proxy->RequestLoginVer2(ServerHost, RmiContext::SecureReliable(), ticket.uid, ticket.token, false);
    Until(one, [&] { return one[0]->isSignedIn; });
    return std::move(one[0]);
}

struct Request {
    const char*                            name;
    std::function<void(OrventoC2GSProxy&)> send;
};
const std::vector<Request>& Requests() {
    // Static, so that the lambdas can use it without a capture.
    static const RmiContext&          context  = RmiContext::SecureReliable();
    // The order matters: the crowd sends only the first eleven, up to "ask". The others are
    // measured singly, and "unblock" has to follow "block" to restore the friendship.
    static const std::vector<Request> requests = {
        {"league", [](auto& to) { to.RequestRankingList(ServerHost, context, RankingType::League, 1, 100); }},
        {"map", [](auto& to) { to.RequestRankingList(ServerHost, context, RankingType::Single, 1, 100); }},
        {"country", [](auto& to) { to.RequestRankingList(ServerHost, context, RankingType::Country, 1, 100); }},
        {"friendsRanking", [](auto& to) { to.RequestRankingList(ServerHost, context, RankingType::Friend, 1, 100); }},
        {"lastPlaces", [](auto& to) { to.RequestRankingList(ServerHost, context, RankingType::Global, 4900, 9999); }},
        {"lastSeason", [](auto& to) { to.RequestRankingReward(ServerHost, context); }},
        {"search", [](auto& to) { to.ReqeuestSearchPlayer(ServerHost, context, "a"); }},
        {"gifts", [](auto& to) { to.GiftBoxInfoReq(ServerHost, context); }},
        {"friends", [](auto& to) { to.RequestFriendsInfo(ServerHost, context, {}); }},
        {"online", [](auto& to) { to.RequestOnlineFriendStageInfo(ServerHost, context); }},
        {"ask", [](auto& to) { to.InviteInGameFriendReq(ServerHost, context, 4000); }},
        {"send", [](auto& to) { to.GiftBoxSendReq(ServerHost, context, {Account::AliasOf(70)}, RewardType::Chip); }},
        {"block", [](auto& to) { to.BlockFriendReq(ServerHost, context, {Account::AliasOf(70)}); }},
        {"unblock", [](auto& to) { to.UnBlockFriendReq(ServerHost, context, {Account::AliasOf(70)}); }},
        {"option", [](auto& to) { to.ChangeActorOption(ServerHost, context, 1, "1"); }},
        {"jackpot", [](auto& to) { to.RequestJackpotKingTopRankingReq(ServerHost, context); }},
        {"shop", [](auto& to) { to.CashShopEventInfoReq(ServerHost, context); }},
        {"slots", [](auto& to) { to.PlaySlotMachineReq(ServerHost, context, 0); }},
        {"awards", [](auto& to) { to.NotifyAchievement(ServerHost, context, 1); }},
        {"stages", [](auto& to) { to.StageUserCntReq(ServerHost, context); }},
    };
    return requests;
}

/// A process of its own, so that only the server's work is measured. First all of them ask once a second at the same moment,
/// then each as often as he may.
[[noreturn]] void PlayCrowd(int tickets) {
    std::vector<std::unique_ptr<Visitor>> crowd;
    // Ends when the parent shuts down its sending side.
    for (Ticket ticket; read(tickets, &ticket, sizeof ticket) == sizeof ticket;) crowd.push_back(Enter(ticket));
    // One byte of any value: it tells Measure that the whole crowd is signed in.
    if (write(tickets, "", 1) != 1) _exit(1);
    const auto start = Clock::now();
    size_t     next  = 0;
    for (auto due = start; Clock::now() < start + 2 * PhaseTime;) {
        const bool isFlood = Clock::now() > start + PhaseTime;
        // In a wave everybody sends the same request, and the step of 4 makes the six waves
        // league, lastPlaces, friends, map, lastSeason and online. In the flood each sends nine
        // different ones every 100 ms, 90 a second, which stays below the server's limit of 100.
        for (const auto& one : crowd)
            for (int i = 0; i < (isFlood ? 9 : 1); ++i) Requests()[isFlood ? next++ % 11 : next % 11].send(*one->proxy);
        next += 4;
        // Counted from the last due time and not from now, so that slow sending does not stretch
        // the rhythm.
        due += isFlood ? 100ms : 1000ms;
        Until(crowd, [&] { return Clock::now() > due; });
    }
    // Leaves without destructors and without flushing output buffers that were copied from the
    // parent by the fork.
    _exit(0);
}

class Crowd {
public:
    explicit Crowd(int tickets) : tickets(tickets) {
        // Fill reads the current week and writes to the rooms' tables, so a server is opened
        // before it. Port 0 lets the system choose a free one.
        server = std::make_unique<GameServer>(0, accounts);
        Fill();
        // An assignment alone would build the second server while the first still lives.
        server.reset();
        server = std::make_unique<GameServer>(0, accounts);  // which reads the rankings
        // Started last: from here on the server is moved by that thread alone.
        thread = std::thread([this] { Serve(); });
    }
    ~Crowd() {
        // The flag first, then the wake-up, or the thread could go back to waiting without having
        // seen it.
        mustEnd = true;
        Link::Wake();
        thread.join();
    }

    void Measure() {
        std::vector<std::unique_ptr<Visitor>> honest;
        honest.push_back(Enter(TicketOf(CrowdSize + 1)));
        std::this_thread::sleep_for(1s);  // the server reads its rankings
        std::printf("{");
        for (const Request& request : Requests()) {
            // Measured is the processor time of twenty rounds, divided by 20: if busy grows from
            // 100 to 110 ms, the request costs 0.5 ms. The small request inside Ask is part of it.
            request.send(*honest[0]->proxy);  // the first one finds nothing ready
            Ask(honest);
            const double before = busy;
            for (int i = 0; i < 20; ++i) {
                request.send(*honest[0]->proxy);
                Ask(honest);
            }
            std::printf("\"%s_ms\": %.3f, ", request.name, (busy - before) / 20);
        }
        honest[0] = Enter(TicketOf(CrowdSize + 2));  // somebody who has not asked for all that
        for (int pid = 1; pid <= CrowdSize; ++pid) {
            const Ticket ticket = TicketOf(pid);
            if (write(tickets, &ticket, sizeof ticket) < 0) return;
        }
        // Closes one direction only: the crowd sees the end of the tickets and can still send its
        // byte back.
        shutdown(tickets, SHUT_WR);
        char isThere;
        if (read(tickets, &isThere, 1) != 1) return;
        // Each call lasts one PhaseTime, as the crowd's phases do, so the names fit only in this
        // order.
        Listen(honest, "waves");
        Listen(honest, "flood");
        // The pieces before end in a comma, so one without it has to close the object.
        std::printf("\"players\": %d}\n", Players);
    }

private:
    // Sends a cheap request behind whatever was sent before and waits for its answer. The time
    // returned is what a player would wait, in milliseconds.
    double Ask(std::span<const std::unique_ptr<Visitor>> honest) {
        const auto start = Clock::now();
        const int  next  = honest[0]->answers + 1;
        honest[0]->proxy->RefreshActorDataReq(ServerHost, RmiContext::SecureReliable(), {});
        Until(honest, [&] { return honest[0]->answers == next; });
        return Milliseconds(Clock::now() - start);
    }
    void Listen(std::span<const std::unique_ptr<Visitor>> honest, const char* name) {
        longest = 0;
        std::vector<double> waits;
        for (const auto end = Clock::now() + PhaseTime; Clock::now() < end; std::this_thread::sleep_for(5ms))
            waits.push_back(Ask(honest));
        // Sorted, so that positions are percentiles: of 200 waits, number 100 is the median, 198
        // the 99th percentile and 199 the worst. The turn is processor time of the server's
        // longest frame.
        std::ranges::sort(waits);
        std::printf("\"%s_ms\": %.1f, \"%s_99_ms\": %.1f, \"%s_worst_ms\": %.1f, \"%s_turn_ms\": %.1f, ", name,
                    waits[waits.size() / 2], name, waits[waits.size() * 99 / 100], name, waits.back(), name, longest.load());
    }

    Ticket TicketOf(int pid) {
        Ticket     ticket{.port = server->Port(), .token = 0};
        const auto account = **accounts.ByPid(pid);
        std::copy_n(account.uid.c_str(), std::size(ticket.uid), ticket.uid);
        ticket.token = *accounts.MakeToken(account.uid);
        return ticket;
    }

    void Fill() {
        // One transaction for everything, as thousands of single commits would take far longer.
        Database::Transaction transaction(database);
        // All names begin with "a", so the search for "a" has the most to find. The rest of Fill
        // counts on pids that run from 1, as in a fresh database.
        for (int pid = 1; pid <= Players; ++pid) accounts.SetName(*accounts.Register(), "a" + std::to_string(pid));
        const int week = (*database.Query("SELECT number FROM week"))[0]["number"].To<int>();
        database.Query("INSERT INTO climbs SELECT pid, 1, 1 + pid % 150, pid, 1 FROM accounts");
        for (int pid = 1; pid <= Players; ++pid)
            for (const auto& [type, part, group] :
                 {std::tuple(RankingType::League, 1, 1 + pid / 20), {RankingType::Single, 1, 0}, {RankingType::Single, 2, 0}})
                database.Query("INSERT INTO standings VALUES (?, ?, ?, ?, ?, 1, 1, ?, ?, '')",
                               {week, static_cast<int>(type), part, group, pid, 1 + pid % 150, pid});
        // The crowd and both honest visitors get full lists, so that their requests are dear ones.
        for (int pid = 1; pid <= CrowdSize + 2; ++pid) {
            for (int other = 1; other <= Friends; ++other)
                if (other != pid)
                    database.Query("INSERT OR IGNORE INTO bonds (pid, other, asked) VALUES (?1, ?2, 1), (?2, ?1, 1)",
                                   {pid, other});
            for (int other = 1; other <= Gifts; ++other)
                database.Query(
                    "INSERT INTO gifts (pid, other, kind, type, item, amount, text, since, until) "
                    "VALUES (?, ?, 1, 1, 0, 100, '', 1, ?)",
                    {pid, pid == other ? 100 : other, UnixNow() + 100'000});
        }
        transaction.Commit();
    }

    void Serve() {
        // Counts the calling thread only, so it has to be asked on this one. Time spent waiting
        // for traffic does not count.
        const auto cpu = [] {
            timespec time;
            clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
            return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) * 1e-6;
        };
        while (!mustEnd) {
            const double start = cpu();
            server->FrameMove();
            busy    = cpu();
            longest = std::max(longest.load(), busy - start);
            Link::WaitForTraffic(server->Pause());
        }
    }

    int                         tickets;
    // The order of these three is needed: the server uses the accounts and they use the database,
    // and destruction runs backwards.
    Database                    database{engine::Files::DataFolder() + "/accounts.db"};
    Accounts                    accounts{database};
    std::unique_ptr<GameServer> server;
    std::atomic<bool>           mustEnd = false;
    std::atomic<double>         busy = 0, longest = 0;  // milliseconds of the game's thread
    std::thread                 thread;
};

}  // namespace

int BenchCrowd() {
    // Comes first, so that the database below is made in the scratch folder.
    engine::Files::UseScratchFolders();
    ServerFingerprint();  // makes the key that both processes know
    int tickets[2];
    if (socketpair(AF_UNIX, SOCK_STREAM, 0, tickets) != 0) return 1;
    // Forked before Crowd starts its thread, because a child keeps only the thread that called
    // fork.
    const pid_t crowd = fork();
    if (crowd == 0) close(tickets[1]), PlayCrowd(tickets[0]);
    close(tickets[0]);
    Crowd(tickets[1]).Measure();
    // Closed before the wait: if Measure gave up early, the child would otherwise read on forever
    // and never exit.
    close(tickets[1]);
    waitpid(crowd, nullptr, 0);
    return 0;
}

}  // namespace bowling
