#include "server/rooms/GameServer.h"

#include "core/ShardConfigInfo.h"
#include "core/define/Shop.h"
#include "data/shop/ShopInfoManager.h"
#include "engine/log/Log.h"
#include "engine/storage/Settings.h"
#include "engine/time/WallClock.h"
#include "net/session/ServerKey.h"
#include "net/web/WebCommon.h"
#include "server/cups/Tournaments.h"
#include "server/matches/FriendBattles.h"
#include "server/matches/HouseRivals.h"
#include "server/rooms/Lobby.h"
#include "server/rooms/Members.h"
#include "server/rooms/Records.h"
#include "server/rooms/Shop.h"
#include "server/rooms/Tables.h"
#include "server/rooms/Thanks.h"
#include "server/rooms/Till.h"
#include "server/rooms/Wardrobe.h"
#include "server/week/Challenges.h"
#include "server/week/Rankings.h"

namespace bowling {

using engine::LogInfo;
using GS2C = OrventoGS2C::Proxy;

constexpr double SignInWithin = 20;

/// The value of that name, however it is written.
static std::optional<Value> ValueNamed(std::string_view name) {
    for (int i = 0; IsMember(Value(i)); ++i)
        if (const std::string known = NameOf(Value(i));
            std::ranges::equal(known, name, [](char a, char b) { return std::tolower(a) == std::tolower(b); }))
            return Value(i);
    return {};
}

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
    sessions.OnSessionBegin     = [this](HostId host) { strangers[host] = house.Now(); };
    sessions.OnSessionEnd       = [this](HostId host) { OnSignOut(host); };
    sessions.OnSessionAway      = [this](HostId host, bool isAway) { OnAway(host, isAway); };
    house.stub.RequestLoginVer2 = [this](HostId host, const RmiContext&, const std::string& uid, int32_t token, bool) {
        OnSignIn(host, uid, token);
        return true;
    };
    OpenRooms();
    TakeTheRest();
}

void GameServer::OpenRooms() {
    Open<Lobby>();
    Open<Thanks>(accounts);
    shop           = &Open<Shop>();
    auto& members  = Open<Members>();
    till           = &Open<Till>(shop->offers, members);
    auto& wardrobe = Open<Wardrobe>();
    auto& matches  = Open<Matches>(std::make_unique<HouseRivals>(house));
    Open<FriendBattles>(matches);
    Open<Tournaments>(matches);
    challenges             = &Open<Challenges>(matches);
    auto& rankings         = Open<Rankings>(*challenges);
    challenges->OnClimb    = [&rankings](const Player& player) { rankings.TellChanges(player); };
    challenges->OnWeekEnd  = [&rankings] { rankings.CloseWeek(); };
    challenges->OnNextWeek = [&rankings](const Player& player) { rankings.Tell(player); };
    matches.OnWon          = [this](Player& player, int stage) { shop->OnWon(player, stage); };
    wardrobe.OnWorn        = [&matches](Player& player, CommonDefine::EquipTitleType type) { matches.OnWorn(player, type); };
}

/// Takes a request that no room serves, and says so once.
static auto Unserved(const char* name) {
    return [name, isTold = false](HostId, const RmiContext&, const auto&...) mutable {
        if (!std::exchange(isTold, true)) engine::LogWarning("no room serves ", name);
        return false;
    };
}

void GameServer::TakeTheRest() {
#define MESSAGE(id, name, ...) \
    if (!house.stub.name) house.stub.name = Unserved(#name);
#include "protocol/OrventoC2GS.inc"
}

GameServer::~GameServer() = default;

void GameServer::FrameMove() {
    sessions.FrameMove();
    house.Move();
    for (const auto& room : rooms) room->Move();
    SendStrangersAway();
}

std::chrono::microseconds GameServer::Pause() const {
    double seconds = sessions.HasMore() ? 0 : 0.1;
    for (const auto& room : rooms) seconds = std::min(seconds, (room->NextDue() - house.Now()) / house.pace);
    return std::chrono::microseconds(static_cast<int64_t>(std::max(0.0, seconds) * 1e6));
}

void GameServer::SendStrangersAway() {
    for (const auto& [host, since] : strangers)
        if (house.Now() - since > SignInWithin * house.pace) sessions.EndSession(host);  // which takes him out of the list
}

void GameServer::OnSignIn(HostId host, const std::string& uid, int32_t token) {
    const auto found = accounts.ByToken(uid, token);
    const bool isIn  = found && *found && !(*found)->ban && house.Do([&] {
        // Nobody plays twice: he has moved, or his game has crashed. And no session is two players.
        for (const Player* other : house.players.In()) {
            const HostId old = house.players.HostOf(*other);
            if (other->Pid() != (*found)->pid && old != host) continue;
            OnSignOut(old);
            if (old != host) house.EndSession(old);
        }
        Player& player = house.players.SignIn(host, **found);
        player.Tell(&GS2C::RequestLoginAck, true, ActorInfoOf(player), {}, engine::WallClock::UtcNow(),
                     player.Get(Value::JackpotAdvert) > 0, ActorExtraOf(player));
        for (const auto& room : rooms) room->OnSignIn(player);
        LogInfo("host ", host, " signs in as ", player.Alias());
    });
    if (isIn) {
        strangers.erase(host);
        return;
    }
    house.players.SignOut(host);
    LogInfo("host ", host, " is not let in: ", found ? "no valid sign-in" : "the accounts cannot be read");
    house.proxy.RequestLoginAck(host, RmiContext::SecureReliable(), false, {}, {}, engine::WallClock::UtcNow(), false, {});
}

void GameServer::OnAway(HostId host, bool isAway) {
    Player* player = house.players.At(host);
    if (!player) return;
    house.Do([&] {
        for (const auto& room : rooms) room->OnAway(*player, isAway);
    });
}

void GameServer::OnSignOut(HostId host) {
    strangers.erase(host);
    Player* player = house.players.At(host);
    if (!player) return;
    house.Do([&] {
        for (const auto& room : rooms) room->OnSignOut(*player);
    });
    house.players.SignOut(host);
    LogInfo("host ", host, " has gone");
}

std::string GameServer::Give(const std::multimap<std::string, std::string>& wishes) {
    std::string trouble;
    const bool  isDone = house.DoFromOutside([&] {
        const auto whom   = wishes.find("player");
        const auto found  = whom == wishes.end() ? Accounts::Found(std::nullopt) : accounts.ByAlias(whom->second);
        Player*    player = found && *found ? house.players.Find((*found)->pid) : nullptr;
        if (!player) throw std::runtime_error(trouble = "there is no such player");
        for (const auto& [name, text] : wishes) {
            if (name == "player") continue;
            const auto value = ValueNamed(name);
            if (!value) throw std::runtime_error(trouble = "nobody has any " + name);
            const size_t colon = text.find(':');
            const bool isThing = *value == Value::Ball || *value == Value::Pin || *value == Value::Lane || *value == Value::Alley;
            const int  id      = isThing || colon != text.npos ? std::atoi(text.c_str()) : 0;
            const auto number  = colon != text.npos ? std::atoll(text.c_str() + colon + 1)
                                  : isThing          ? 1
                                                     : std::atoll(text.c_str());
            player->Set(*value, id, number);
        }
        if (player->Get(Value::Ban) && player->IsIn()) house.EndSession(house.players.HostOf(*player));
    });
    return isDone || !trouble.empty() ? trouble : "the server cannot do it now";
}

std::string GameServer::StartOffer(const std::multimap<std::string, std::string>& wishes) {
    const auto number = [&](const char* name) {
        return wishes.contains(name) ? std::atoi(wishes.find(name)->second.c_str()) : 0;
    };
    const int product = number("product"), seconds = number("seconds");
    if (!ShopInfoManager::Instance()->GetCashShopInfo(product)) return "the shop has no such product";
    return house.DoFromOutside([&] { shop->StartOffer(product, seconds); }) ? "" : "the server cannot do it now";
}

std::string GameServer::EndWeek() {
    return house.DoFromOutside([&] { challenges->EndWeek(); }) ? "" : "the server cannot do it now";
}

Json GameServer::TakeOrder(const Json& order) {
    Json       answer;
    const bool isStored = house.DoFromOutside([&] {
        const auto found  = accounts.ByAlias(order[OVPacketKey::GameID].Text());
        Player*    player = found && *found ? house.players.Find((*found)->pid) : nullptr;
        if (player) answer = till->Take(*player, order);
    });
    return isStored ? answer : Json();
}

bool GameServer::Withdraw(const Account& account) {
    return house.DoFromOutside([&] {
        Player* player = house.players.Find(account.pid);
        if (!player) return;  // he has asked twice
        for (const auto& room : rooms) room->OnSignOut(*player);
        if (!house.players.Withdraw(*player)) throw std::runtime_error("the account cannot be deleted");
        LogInfo(player->Alias(), " has withdrawn his account");
    });
}

Json GameServer::StampAttendance(int pid) {
    Json       book;
    const bool isStored = house.DoFromOutside([&] {
        if (Player* player = house.players.Find(pid)) book = attendance.Stamp(*player);
    });
    return isStored ? book : Json();
}

}  // namespace bowling
