/*
 * Plays two thousand simulated clients against a real house inside one process and measures the
 * processor time this takes. Requests go through a proxy straight into the house's stub, and what
 * the house sends back lands in a queue. A simulated clock moves in small steps; in each step due
 * throws are sent, the matches move, and only then are the queued messages answered. Answers start
 * new throws or join new matches, so play keeps itself going.
 */
#include "server/matches/LaneBench.h"

#include "engine/math/Random.h"
#include "engine/storage/Files.h"
#include "protocol/ClientRmi.h"
#include "protocol/MessageIds.h"
#include "protocol/PathRecords.h"
#include "server/matches/HouseRivals.h"
#include "server/matches/Matches.h"
#include "server/rooms/Tables.h"

#include <ctime>

namespace bowling {

namespace {

constexpr int    Hall = 2, MatchCount = 1000;
constexpr double Seconds = 60, Frame = 0.02;

/// Sends what a player's client sends: samples of a throw for some seconds, then the pins that stand.
class Bowlers final : public RmiOutlet {
public:
    Bowlers() : house(accounts), matches(house, std::make_unique<HouseRivals>(house)) {
        house.clock = [this] { return now; };
        house.Connect(*this, [](HostId) {});
        ask.AttachOutlet(&requests);
        house.Do([&] {
            for (int pid = 1; pid <= 2 * MatchCount; ++pid) {
                // The loop counts on Register handing out 1, 2, 3 and so on, since the new account
                // is looked up by the loop's own number. That needs an empty database.
                accounts.Register();
                house.players.SignIn(pid, **accounts.ByPid(pid)).Set(Value::BeginnerGames, 2);
            }
        });
        for (int pid = 1; pid <= 2 * MatchCount; ++pid) Join(pid);
    }
    ~Bowlers() { ask.AttachOutlet(nullptr); }

    double Load() {
        const std::clock_t start = std::clock();
        // About 3000 steps of 0.02 s. The house reads the same clock, so nothing waits in real
        // time.
        for (double end = now + Seconds; now < end; now += Frame) {
            for (auto& [pid, since] : throwing) Throw(pid, since);
            // Finished throws carry a negative start and are removed only here, as erasing inside
            // the loop above would invalidate it.
            std::erase_if(throwing, [](const auto& one) { return one.second < 0; });
            matches.Move();
            // The queue is taken out whole first: answering can make the house send more, which
            // then waits for the next step instead of growing the list being walked.
            for (const auto& [host, what] : std::exchange(news, {})) React(host, what);
        }
        // Processor seconds per simulated second: 3 s of work for 60 s of play gives 0.05. The
        // work of the simulated clients is included.
        return static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC / Seconds;
    }

    bool SendRmi(std::span<const HostId> hosts, const RmiContext&, const Message& message) override {
        MessageReader reader(message);
        RmiId         id;
        int32_t       pid;
        reader.Read(id), reader.Read(pid);
        using Common = OrventoGS2C::Common;
        // Keeps just what a client must answer. The byte at offset 10 depends on the layout of the
        // start message; unless it is 1, a 0 is queued in place of the id, so that this host does
        // not throw.
        if (id == Common::ReadyToStartVer2Req || id == Common::NotifyStartGame || id == Common::NotifyGameResult ||
            (id == Common::NotifyNextPlayer && pid == hosts[0]))
            news.emplace_back(hosts[0], id == Common::NotifyStartGame && message.Bytes()[10] != 1 ? 0 : id);
        return true;
    }

private:
    void Join(int pid) { As(pid).JoinLaneReq(pid, context, 0, Hall, true, false, 0); }

    void React(int pid, RmiId what) {
        using Common = OrventoGS2C::Common;
        if (what == Common::ReadyToStartVer2Req) As(pid).ReadyToStartAck(pid, context, pid, true);
        // The random delay keeps the lanes from throwing in step.
        if (what == Common::NotifyStartGame || what == Common::NotifyNextPlayer)
            throwing.emplace_back(pid, now + Random::Range(1.f, 3.f));
        // Joining again at once keeps the number of running matches up.
        if (what == Common::NotifyGameResult) Join(pid);
    }

    // Called in every step until the score is sent. The ball is sampled from 0 to 4 s and the pins
    // from 2 s on, about every tenth step, so roughly twenty times each; at 6 s the score ends the
    // throw.
    void Throw(int pid, double& since) {
        constexpr double Rolls = 4, Lies = 6, Sample = 0.2;
        const double     time = now - since;
        if (time < 0) return;
        if (time < Frame) As(pid).StartRound(pid, context);
        if (std::fmod(time, Sample) < Frame && time < Rolls) As(pid).NewSendBallPath(pid, context, pid, 0, {});
        if (std::fmod(time, Sample) < Frame && time >= Rolls / 2)
            As(pid).NewSendPinPath(pid, context, pid, 0, std::vector<CBowlingVector>(10));
        if (time < Lies) return;
        std::vector<bool> standing(10);
        for (size_t pin = 0; pin < standing.size(); ++pin) standing[pin] = Random::Range(0, 3) == 0;
        As(pid).SendScore(pid, context, pid, 0, 0, 0, standing, false);
        since = -1;
    }

    // Sets the sender for the next request. All players share one proxy, so the result must be
    // used at once and not kept.
    OrventoC2GS::Proxy& As(int pid) {
        requests.host = pid;
        return ask;
    }

    /// Straight into the house.
    struct Requests final : RmiOutlet {
        explicit Requests(House& house) : house(house) {}
        bool SendRmi(std::span<const HostId>, const RmiContext&, const Message& message) override {
            MessageReader reader(message);
            return house.stub.ProcessReceivedMessage({reader, host, false, EncryptionMode::Secure}, nullptr);
        }
        House& house;
        HostId host = NoHost;
    };

    double                              now = 0;
    // The order of these members matters: each of the next ones is built on those before it.
    Database                            database{engine::Files::DataFolder() + "/accounts.db"};
    Accounts                            accounts{database};
    House                               house;
    Matches                             matches;
    Requests                            requests{house};
    OrventoC2GS::Proxy                  ask;
    const RmiContext&                   context = RmiContext::SecureReliable();
    std::vector<std::pair<int, double>> throwing;  // who throws, and from when on
    std::vector<std::pair<int, RmiId>>  news;
};

}  // namespace

// The scratch folders must come first, because the database path is taken from the data folder
// when the bowlers are built.
int BenchLanes() {
    engine::Files::UseScratchFolders();
    LoadTables();
    std::printf("{\"matches\": %d, \"load\": %.3f}\n", MatchCount, Bowlers().Load());
    return 0;
}

}  // namespace bowling
