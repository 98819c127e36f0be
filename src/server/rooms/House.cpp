/*
 * Runs changes to the players' state as steps: a database transaction surrounds the change, and
 * messages wait in the outbox until it is known whether it was stored. Requests come in through
 * Serve, work of other threads through a guarded queue that Move empties on the game's thread.
 * Both end in Do.
 */
#include "server/rooms/House.h"

#include "engine/formats/Cipher.h"
#include "engine/log/Log.h"
#include "engine/storage/Settings.h"
#include "engine/time/WallClock.h"
#include "net/session/Link.h"

#include <numeric>

namespace bowling {

using engine::LogError;
using engine::LogInfo;

static double SteadySeconds() {
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

House::House(Accounts& accounts)
    : database(accounts.database),
      players(accounts, proxy),
      clock([this] { return SteadySeconds() * pace; }),
      chance([] {
          uint64_t number;
          std::memcpy(&number, engine::RandomBytes(sizeof number).data(), sizeof number);
          return number;
      }),
      patience(std::max(1, engine::Settings::Number("PlayerPatience"))) {
    proxy.AttachOutlet(&outbox);
    stub.NotifyABTestType = [this](HostId host, const RmiContext&, const auto& variants) {
        Serve(host, [&](Player& player) { player.SetVariants(variants); });
        return true;
    };
    stub.NotifyNorvaGroup = [](HostId, const RmiContext&, const auto&) { return true; };  // nothing here depends on trial groups
}
// The outbox is declared after the proxy and so destroyed before it; the proxy must let go of it
// first.
House::~House() { proxy.AttachOutlet(nullptr); }

void House::Connect(RmiOutlet& wire, std::function<void(HostId)> endSession) {
    outbox.wire = &wire;
    EndSession  = std::move(endSession);
    proxy.AttachOutlet(&outbox);
}

bool House::Do(const Change& change) {
    // An inner step has no transaction of its own. If it throws, the exception passes on to the
    // outer step and undoes that as a whole.
    if (isInStep) return change(), true;
    isInStep = true;
    ++step;
    outbox.Hold();
    bool isStored = false;
    try {
        Database::Transaction transaction(database);
        change();
        // Runs before the commit, so that what OnChange alters is stored in the same transaction.
        players.ForChanged(OnChange);
        isStored = transaction.Commit();
        if (!isStored) LogError("a change could not be stored; nothing of it has happened");
    } catch (const std::exception& error) { LogError("a change failed, and nothing of it has happened: ", error.what()); }
    isInStep = false;
    players.EndStep(isStored);
    // The outbox still holds here: whatever OnUndone sends is dropped with the messages of the
    // failed step.
    if (!isStored) OnUndone();
    outbox.End(isStored);
    return isStored;
}

// Must not be called on the game's thread, which would wait 15 seconds for itself.
bool House::DoFromOutside(Change change) {
    const auto errand = std::make_shared<Errand>(Errand{std::move(change), {}});
    auto       isDone = errand->isDone.get_future();
    {
        const std::lock_guard lock(guard);
        if (isClosed) return false;
        errands.push_back(errand);
    }
    Link::Wake();
    if (isDone.wait_for(std::chrono::seconds(15)) == std::future_status::ready) return isDone.get();
    const std::lock_guard lock(guard);  // it takes too long: then it must not happen behind the caller's back
    // If the errand was still queued, it is now removed and will not happen. If not, it has been
    // taken or answered, and the true result is worth waiting for.
    return std::erase(errands, errand) == 0 && isDone.get();
}

void House::Serve(HostId host, const std::function<void(Player&)>& request) {
    Player* player = players.At(host);
    // Requests of a withdrawn player are passed over without ending his session.
    if (player && player->HasWithdrawn()) return;
    if (player && Do([&] { request(*player); })) return;
    LogInfo("host ", host, player ? "'s request has failed" : " has asked before signing in");
    EndSession(host);
}

Json::List House::Query(std::string_view sql, std::initializer_list<Json> values) {
    auto rows = database.Query(sql, values);
    if (!rows) throw std::runtime_error("the storage fails");
    return std::move(*rows);
}

bool House::HasSeenVideo(const Player& player) {
    const double shortest      = Least(5);
    const auto [last, isFirst] = videos.try_emplace(player.Pid(), Now());
    // The time is noted even when the answer is no, so asking early starts the wait anew. At pace
    // 1, after a film at 100, asking at 103 fails, at 106 fails again, and at 111 succeeds.
    return isFirst || Now() - std::exchange(last->second, Now()) >= shortest;
}

// Weights must not be negative. With {5, 0, 3} the sum is 8; a drawn 6 passes the 5, leaving 1,
// passes the 0, and stops at place 2. A weight of 0 is never drawn.
size_t House::Draw(std::span<const int> weights) const {
    const uint64_t sum = std::accumulate(weights.begin(), weights.end(), uint64_t{0});
    if (sum == 0) throw std::runtime_error("nothing to draw from");
    uint64_t drawn = chance() % sum;  // out of 2^64: no weight gains by the rest
    size_t   place = 0;
    while (drawn >= static_cast<uint64_t>(weights[place])) drawn -= static_cast<uint64_t>(weights[place++]);
    return place;
}

void House::DoErrands() {
    for (const ShareOfTurn share; !share.IsOver();) {
        std::shared_ptr<Errand> next;
        {
            const std::lock_guard lock(guard);
            if (errands.empty()) return;
            next = errands.front();
            errands.pop_front();
        }
        // Nothing between taking an errand and answering it may lock the guard: a caller whose
        // time has run out holds it while waiting for this answer.
        next->isDone.set_value(Do(next->change));
    }
}

bool House::HasErrands() {
    const std::lock_guard lock(guard);
    return !errands.empty();
}

void House::Close() {
    const std::lock_guard lock(guard);
    isClosed = true;
    // An errand already taken is no longer in the queue, so no promise is answered twice.
    for (const auto& errand : errands) errand->isDone.set_value(false);
    errands.clear();
}

void House::Move() {
    DoErrands();
    const int64_t now = engine::WallClock::UtcNow().Ticks() / engine::TimeSpan::PerSecond;
    // Goes by the wall clock, whatever the pace: turns at 100.2 and 100.9 seconds bring one call.
    // Seconds missed between turns are not made up.
    if (std::exchange(second, now) != now) Do([this] { players.Move(); });
}

bool House::Outbox::SendRmi(std::span<const HostId> hosts, const RmiContext& context, const Message& message) {
    if (!wire) return false;
    if (!isHolding) return wire->SendRmi(hosts, context, message);
    // The hosts are copied because the span belongs to the caller. True means here that the
    // message is kept, not that it has gone out.
    letters.push_back({{hosts.begin(), hosts.end()}, context, message});
    return true;
}

void House::Outbox::End(bool isStored) {
    isHolding = false;
    if (isStored)
        for (const Letter& letter : letters) wire->SendRmi(letter.hosts, letter.context, letter.message);
    letters.clear();
}

}  // namespace bowling
