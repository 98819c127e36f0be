// Players who say anything at all, to all rooms at once.
#include "engine/storage/Files.h"
#include "engine/time/WallClock.h"
#include "net/session/Client.h"
#include "net/session/ServerKey.h"
#include "protocol/ClientRmi.h"
#include "protocol/Random.h"
#include "server/rooms/GameServer.h"
#include "server/rooms/Tables.h"

#include <gtest/gtest.h>

#include <set>

namespace bowling {
namespace {

using TethraSocket::State;

/// Mostly repeats numbers that he has heard, for pure chance would seldom get past a room's first look.
class Liar final : public OrventoGS2C::Stub {
public:
    Liar(Random& random, uint16_t port, std::string uid, std::set<std::string>& answers)
        : uid(std::move(uid)),
          random(random),
          answers(answers) {
        // The reply to the login request alone decides whether he may talk: the main loop lets him
        // speak only while isSignedIn is true, and a refusal sets it back to false.
        enableProfiling = enableCallTrace = true;
        BeforeRmiInvocation.push_back([this](const RmiSummary& summary) { client.NotifyRecvByStub(summary); });
        RequestLoginAck = [this](HostId, const RmiContext&, bool isIn, auto&, auto&, auto, bool, auto&) {
            return isSignedIn = isIn;
        };
        // The stub pointer is built from an empty owner and this, so it points at the liar without
        // owning him and never deletes him. The unique_ptr in the test stays his sole owner, and
        // the client that uses the pointer is his own member and goes with him.
        client.Connection({.accRecvPacketOverCount = 30'000,
                           .attachProxy            = ask,
                           .attachStub             = std::shared_ptr<RmiStub>(std::shared_ptr<void>(), this),
                           .param                  = {"127.0.0.1", port, ServerFingerprint()}});
    }

    void SignIn(int32_t token) {
        // Set before any reply arrives, so that the main loop asks just once in each session.
        hasAsked = true;
        ask->RequestLoginVer2(ServerHost, RmiContext::SecureReliable(), uid, token, false);
    }
    void SayAnything() {
        // Every entry of the message list becomes one test that counts down. With which = 2 the
        // tests see 2, 1 and 0, so the third message is said; after that the number is negative
        // and no later test can match.
        int which = random.Below(Messages);
#define MESSAGE(id, name, ...) \
    if (which-- == 0) Say(#name, ask->name);
#include "protocol/OrventoC2GS.inc"
    }
    bool Is(State state) const { return client.CurrentState() == state; }

    const std::string                 uid;
    TethraSocket::Client              client;
    std::shared_ptr<OrventoC2GSProxy> ask      = std::make_shared<OrventoC2GSProxy>(client);
    bool                              hasAsked = false, isSignedIn = false;
    bool                              mayEnd = false;  // he has said something that ends his session
    std::vector<std::string>          secrets;         // the others' account ids

private:
    // Adds one for each entry of the same list that SayAnything walks, so the number drawn there
    // always hits a message, also when the list grows.
    static constexpr int Messages = 0
#define MESSAGE(id, name, ...) +1
#include "protocol/OrventoC2GS.inc"
        ;

    template <RmiId id, class... Args>
    void Say(std::string_view name, const Request<id, void(Args...)>& request) {
        // A login with an invented token may end the session, so 19 out of 20 are dropped;
        // otherwise the liars would spend their time coming back instead of talking. The main loop
        // counts a dropped one as said all the same.
        const bool isEnd = name == "RequestLoginVer2";  // with a wrong number
        if (isEnd && random.Below(20)) return;
        mayEnd |= isEnd;
        // The types come from the request's own signature, so a new message needs no code here
        // unless Invent should treat one of its types specially.
        std::tuple<Args...> args;
        std::apply([&](auto&... arg) { (Invent(arg), ...); }, args);
        std::apply([&](auto&... arg) { request(ServerHost, RmiContext::SecureReliable(), arg...); }, args);
    }
    template <class T>
    void Invent(T& value) {
        // The random filling stays as it is one time in eight, and always for types not named
        // below, such as bool. Otherwise integers become 0 to 15 or a number heard before, cut to
        // their width, and texts and ids become something heard.
        random.Fill(value);
        if (random.Below(8) == 0) return;
        if constexpr (std::is_integral_v<T> && !std::is_same_v<T, bool>)
            value = static_cast<T>(random.Below(2) ? random.Below(16) : std::atoll(Heard().c_str()));
        else if constexpr (std::is_same_v<T, std::string>)
            value = Heard();
        else if constexpr (std::is_same_v<T, WireUID>)
            value.text = Heard();
    }
    // Gives a reference to a random slot: Invent reads from it, and NotifyCall writes through it
    // over what stood there.
    std::string& Heard() { return heard[static_cast<size_t>(random.Below(static_cast<int>(heard.size())))]; }

    void NotifyCall(RmiId, std::string_view name, std::string_view arguments) override {
        answers.emplace(name);
        for (const std::string& secret : secrets) EXPECT_EQ(arguments.find(secret), arguments.npos) << name;
        constexpr std::string_view Digits = "0123456789";
        // Takes each run of digits out of the printed arguments: "a=12,b=7" yields 12 and then 7.
        // A run that reaches the end of the text has no following character, so min turns npos
        // into the text's size, and the next search from there finds nothing.
        for (size_t at = 0; (at = arguments.find_first_of(Digits, at)) != arguments.npos;) {
            const size_t end = std::min(arguments.find_first_not_of(Digits, at), arguments.size());
            Heard()          = arguments.substr(at, end - at);
            at               = end;
        }
    }

    Random&                  random;
    std::set<std::string>&   answers;
    // Full from the start and never resized, so Heard has something to pick before the first
    // answer has come.
    std::vector<std::string> heard = std::vector<std::string>(500, "1");
};

class LiarsTest : public testing::Test {
protected:
    static constexpr int Count = 4, Chips = 1'000'000;

    // Registers the accounts in a fresh database and counts on pids being given from 1 upwards.
    // The house is local, so it has gone before the test opens a GameServer on the same accounts.
    LiarsTest() {
        LoadTables();
        House house(accounts);
        for (int pid = 1; pid <= Count; ++pid) {
            uids.push_back(*accounts.Register());
            house.Do([&] {
                Player& player = *house.players.Find(pid);
                player.Set(Value::Level, 40);
                for (const Value value : {Value::Cash, Value::Tickets}) player.Set(value, 1000);
                player.Set(Value::Chips, Chips);
            });
        }
    }
    // The test pushes the clock ahead, and tests that run later in this process must not inherit
    // that.
    ~LiarsTest() override { engine::WallClock::FollowMachine(); }

    std::unique_ptr<Liar> Come(const std::string& uid, uint16_t port) {
        auto liar = std::make_unique<Liar>(random, port, uid, answers);
        std::ranges::copy_if(uids, std::back_inserter(liar->secrets), [&](const std::string& other) { return other != uid; });
        return liar;
    }

    // Must stay ahead of database: members are initialized in the order of declaration, and the
    // database path is taken from the data folder that this call switches.
    const bool               isScratch = (engine::Files::UseScratchFolders(), true);
    Database                 database{engine::Files::DataFolder() + "/accounts.db"};
    Accounts                 accounts{database};
    std::vector<std::string> uids;
    Random                   random;
    std::set<std::string>    answers;
};

TEST_F(LiarsTest, GainNothingAndHurtNobody) {
    GameServer game(0, accounts);
    game.SetPace(1000);
    std::vector<std::unique_ptr<Liar>> liars;
    for (const std::string& uid : uids) liars.push_back(Come(uid, game.Port()));

    for (int said = 0; said < 30'000;) {
        for (auto& liar : liars) {
            liar->client.FrameMove();
            if (liar->isSignedIn)
                liar->SayAnything(), ++said;
            else if (liar->Is(State::Certified) && !liar->hasAsked)
                liar->SignIn(*accounts.MakeToken(liar->uid));
            // Now and then one hangs up in the middle of whatever he has begun. mayEnd is set
            // first, because the check below accepts a closed session only if the liar himself
            // gave cause for it.
            if (liar->isSignedIn && random.Below(2000) == 0) liar->mayEnd = true, liar->client.Close();
            if (!liar->Is(State::Closed)) continue;
            EXPECT_TRUE(liar->mayEnd);
            // The newcomer has the same account but a new session, so he signs in again with a
            // fresh token and meets what his predecessor left open.
            liar = Come(liar->uid, game.Port());
        }
        game.FrameMove();
        // Jumps ahead by 0 to 39 hours, so that days change while games are under way.
        if (random.Below(500) == 0)
            engine::WallClock::Set(engine::WallClock::UtcNow() + engine::TimeSpan(0, random.Below(40), 0, 0));
    }
    EXPECT_GT(answers.size(), 60u) << "they have been everywhere";

    // With a wrong number they are out, and what they have begun has ended.
    for (auto& liar : liars) liar->SignIn(0);
    const auto isOpen = [&](const char* fees) { return !database.Query("SELECT * FROM " + std::string(fees))->empty(); };
    for (const char* fees : {"stakes", "jackpotFees", "rushRuns"}) {
        // The limit on turns makes a fee that never closes fail the test instead of hanging it.
        for (int turn = 0; turn < 20'000 && isOpen(fees); ++turn) game.FrameMove();
        EXPECT_FALSE(isOpen(fees)) << fees;
    }
    // Luck moves the chips both ways, so no exact sum can be expected; the test asks only that
    // nobody has more than double the million he began with.
    EXPECT_TRUE(database.Query("SELECT * FROM holdings WHERE name = 'Chips' AND number > ?", {2 * Chips})->empty());
}

}  // namespace
}  // namespace bowling
