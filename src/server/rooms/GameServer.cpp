/*
 * Ties the network sessions to the house and its rooms, and drives them all frame by frame. A new
 * session is a stranger until its login is accepted; then the house has a Player for it, and every
 * room hears of his sign-in, absence and sign-out. Rooms do not look for each other: they get
 * references when they are opened, and hooks for what has to flow the other way. The web's
 * requests enter through the counter, which is wired up here as well.
 */
#include "server/rooms/GameServer.h"

#include "core/ShardConfigInfo.h"
#include "engine/log/Log.h"
#include "engine/storage/Settings.h"
#include "engine/time/WallClock.h"
#include "net/session/ServerKey.h"
#include "net/web/WebCommon.h"
#include "server/cups/Tournaments.h"
#include "server/friends/HouseFriends.h"
#include "server/friends/Invitations.h"
#include "server/friends/PlayerSearch.h"
#include "server/matches/HouseRivals.h"
#include "server/minigames/HiLo.h"
#include "server/minigames/Jackpot.h"
#include "server/minigames/LuckyWheel.h"
#include "server/minigames/SlotMachine.h"
#include "server/rooms/Awards.h"
#include "server/rooms/Members.h"
#include "server/rooms/OperatorOrders.h"
#include "server/rooms/Records.h"
#include "server/rooms/Shop.h"
#include "server/rooms/Tables.h"
#include "server/rooms/Thanks.h"
#include "server/rooms/Till.h"
#include "server/rooms/Wardrobe.h"
#include "server/rush/RushRuns.h"
#include "server/week/Challenges.h"
#include "server/week/Rankings.h"

namespace bowling {

using engine::LogInfo;
using GS2C = OrventoGS2C::Proxy;

constexpr double SignInWithin = 20, MessagesASecond = 100;  // a game that is thrown sends twenty

// The tables are loaded within the initializer, because the reconnection delay is the first value
// read from them. The rooms, opened in the body, rely on them too.
GameServer::GameServer(uint16_t port, Accounts& accounts)
    : accounts(accounts),
      house(accounts),
      sessions({.address           = engine::Settings::Text("ServerAddress"),
                .port              = port,
                .privateKey        = ServerPrivateKey(),
                .reConnectionDelay = (LoadTables(), static_cast<double>(ShardConfigInfo::Instance()->NetworkUnhappyTime()))}) {
    sessions.Attach(house.proxy, house.stub);
    house.Connect(sessions, [this](HostId host) { sessions.EndSession(host); });
    house.Ping                  = [this](HostId host) { return sessions.PingOf(host); };
    // Starts the time within which he has to sign in.
    sessions.OnSessionBegin     = [this](HostId host) { strangers[host] = house.Now(); };
    sessions.OnSessionEnd       = [this](HostId host) { OnSignOut(host); };
    sessions.OnSessionAway      = [this](HostId host, bool isAway) { OnAway(host, isAway); };
    house.stub.RequestLoginVer2 = [this](HostId host, const RmiContext&, const std::string& uid, int32_t token, bool) {
        OnSignIn(host, uid, token);
        return true;
    };
    OpenRooms();
    // Must follow OpenRooms, since it fills whatever handlers are still empty.
    TakeTheRest();
    SetPace(1);
}

// A room must be opened after those it refers to. The locals here are references to the rooms, so
// the lambdas may capture them and outlive this method; a local held by value could not be
// captured by reference like that.
void GameServer::OpenRooms() {
    auto& thanks   = Open<Thanks>(accounts);
    auto& shop     = Open<Shop>();
    auto& members  = Open<Members>();
    auto& till     = Open<Till>(shop.offers, members);
    auto& wardrobe = Open<Wardrobe>();
    auto  rivals   = std::make_unique<HouseRivals>(house);
    // Taken before the pointer is moved into Matches, after which rivals is empty.
    auto& guests   = *rivals;
    auto& matches  = Open<Matches>(std::move(rivals));
    auto& friends  = Open<Friends>(matches);
    auto& gifts    = Open<Gifts>(friends);
    auto& battles  = Open<FriendBattles>(matches, friends);
    auto& hosts    = Open<HouseFriends>(friends, gifts, battles);
    Open<PlayerSearch>(accounts);
    Open<Invitations>(friends);
    auto& cups    = Open<Tournaments>(matches);
    auto& jackpot = Open<Jackpot>(cups, gifts);
    auto& runs    = Open<RushRuns>();
    Open<SlotMachine>();
    Open<LuckyWheel>();
    Open<HiLo>();
    auto& challenges   = Open<Challenges>(matches);
    auto& rankings     = Open<Rankings>(challenges, gifts);
    runs.OnRun         = [&rankings](Player& player, int64_t score) { rankings.OnRun(player, score); };
    awards             = &Open<Awards>();  // the last one: what others pay counts, too
    rankings.FriendsOf = [&friends](const Player& player) {
        std::vector<int> result;
        for (const Bond& bond : friends.BondsOf(player.Pid()))
            if (bond.isFriend && !bond.isBlocked) result.push_back(bond.pid);
        return result;
    };
    challenges.OnClimb    = [&rankings](const Player& player) { rankings.OnClimb(player); };
    challenges.OnWeekEnd  = [&rankings] { rankings.CloseWeek(); };
    challenges.OnNextWeek = [&](const Player& player) { rankings.Tell(player), friends.TellPlaces(player); };
    matches.OnLeave       = [&jackpot](Player& player) { jackpot.Leave(player); };
    matches.OnWon         = [&shop](Player& player, int stage) { shop.OnWon(player, stage); };
    // A match among friends goes into their mutual record, any other to the house's friends.
    matches.OnPairEnd     = [&](const LaneGame& game, int one, int other, int winner) {
        game.isAmongFriends ? friends.Count(one, other, winner) : hosts.OnMatch(one, other);
    };
    guests.AreFriends       = [&friends](int pid, int other) { return friends.AreFriends(pid, other); };
    battles.PlaysForJackpot = [&jackpot](int pid) { return jackpot.IsPlaying(pid); };
    battles.IsInCup         = [&cups](int pid) { return cups.Has(pid); };

    friends.ClearedBy = [&rankings](int pid) { return rankings.ClearedBy(pid); };
    wardrobe.OnShown  = [&friends](const Player& player) { friends.TellFriends(player, true); };
    thanks.OnPerson   = [&](Player& player) { friends.OnConnected(player), hosts.Greet(player, false); };
    wardrobe.OnWorn   = [&matches](Player& player, CommonDefine::EquipTitleType type) { matches.OnWorn(player, type); };

    house.OnChange = [this](Player& player) {
        for (const auto& room : rooms) room->OnChange(player);
    };
    house.OnUndone = [this] {
        for (const auto& room : rooms) room->OnUndone();
    };

    counter.sell      = [&till](Player& player, const Json& order) { return till.Take(player, order); };
    // Only a duel is lost by a new sign-in; somebody on a lane alone keeps his row of wins.
    counter.plays     = [&matches](int pid) { return matches.LaneOf(pid) && matches.LaneOf(pid)->IsDuel(); };
    counter.knownBy   = [&friends](int pid) { return friends.KnownBy(pid); };
    counter.tellTable = [&friends](int pid) { friends.TellTable(pid); };
    OperatorOrders{house, accounts, shop, friends, gifts, jackpot, challenges}.ServeAt(counter);
}

/// Takes a request that no room serves, and says so once.
static auto Unserved(const char* name) {
    // Each handler made here has its own flag, so every unserved message is logged once. The
    // generic parameters fit any message's signature.
    return [name, isTold = false](HostId, const RmiContext&, const auto&...) mutable {
        if (!std::exchange(isTold, true)) engine::LogWarning("no room serves ", name);
        return false;
    };
}

void GameServer::TakeTheRest() {
// The included list expands this once for each message. Handlers that a room or the constructor
// has set are left alone.
#define MESSAGE(id, name, ...) \
    if (!house.stub.name) house.stub.name = Unserved(#name);
#include "protocol/OrventoC2GS.inc"
}

GameServer::~GameServer() = default;

void GameServer::SetPace(double pace) {
    house.pace = pace;
    // A faster game may send more, a slower one no less: pace 4 allows 400 messages a second, pace
    // 0.5 still 100.
    sessions.LimitMessages(MessagesASecond * std::max(pace, 1.0));
}

// Messages come first, so that the house and the rooms act on them within the same frame.
void GameServer::FrameMove() {
    sessions.FrameMove();
    house.Move();
    for (const auto& room : rooms) room->Move();
    SendStrangersAway();
}

// How long the loop may sleep: not at all with work left, else at most 0.1 seconds. Rooms name
// their next time by the house's clock, hence the division: 0.2 seconds ahead at pace 4 are 50,000
// microseconds. What is overdue gives 0.
std::chrono::microseconds GameServer::Pause() {
    double seconds = sessions.HasMore() || house.HasErrands() ? 0 : 0.1;
    for (const auto& room : rooms) seconds = std::min(seconds, (room->NextDue() - house.Now()) / house.pace);
    return std::chrono::microseconds(static_cast<int64_t>(std::max(0.0, seconds) * 1e6));
}

void GameServer::SendStrangersAway() {
    for (const auto& [host, since] : strangers)
        if (house.Now() - since > SignInWithin * house.pace) sessions.EndSession(host);  // which takes him out of the list
}

void GameServer::OnSignIn(HostId host, const std::string& uid, int32_t token) {
    const auto found = accounts.ByToken(uid, token);
    // An unreadable database, a wrong token and a ban all end the same way, as does work that the
    // house could not complete.
    const bool isIn  = found && *found && !(*found)->ban && house.Do([&] {
        // Nobody plays twice: he has moved, or his game has crashed. And no session is two players.
        for (const Player* other : house.players.In()) {
            const HostId old = house.players.HostOf(*other);
            // Passes over everybody who has neither this pid nor this session. The same player on
            // another host loses that session; another player on this host is signed out, but the
            // session goes on.
            if (other->Pid() != (*found)->pid && old != host) continue;
            OnSignOut(old);
            if (old != host) sessions.EndForAnother(old);
        }
        Player& player = house.players.SignIn(host, **found);
        // Sent before the rooms hear of him, so that the login's answer precedes whatever they
        // tell him.
        player.Tell(&GS2C::RequestLoginAck, true, ActorInfoOf(player), awards->OpenOf(player), engine::WallClock::UtcNow(),
                     player.Get(Value::JackpotAdvert) > 0, ActorExtraOf(player));
        for (const auto& room : rooms) room->OnSignIn(player);
        LogInfo("host ", host, " signs in as ", player.Alias());
    });
    if (isIn) {
        // Only now: after a refusal the time to sign in keeps running.
        strangers.erase(host);
        return;
    }
    if (house.players.At(host)) {  // until now he was: the rooms have to know that he has gone
        OnSignOut(host);
        // After OnSignOut, which removes the host from the strangers. He gets the full time again.
        strangers[host] = house.Now();
    }
    LogInfo("host ", host, " is not let in: ", found ? "no valid sign-in" : "the accounts cannot be read");
    house.proxy.RequestLoginAck(host, RmiContext::SecureReliable(), false, {}, {}, engine::WallClock::UtcNow(), false, {});
}

// A stranger has no player, and the rooms do not know him.
void GameServer::OnAway(HostId host, bool isAway) {
    Player* player = house.players.At(host);
    if (!player) return;
    house.Do([&] {
        for (const auto& room : rooms) room->OnAway(*player, isAway);
    });
}

// May be called twice for one host, as when a replaced session ends later: the second call finds
// no player and stops. Strangers leave here too, so the list is cleared before that check.
void GameServer::OnSignOut(HostId host) {
    strangers.erase(host);
    Player* player = house.players.At(host);
    if (!player) return;
    house.Do([&] {
        for (const auto& room : rooms) room->OnSignOut(*player);
    });
    // After the rooms, which still need the player to take leave of him.
    house.players.SignOut(host);
    LogInfo("host ", host, " has gone");
}

}  // namespace bowling
