#include "server/rooms/Counter.h"

#include "engine/log/Log.h"
#include "net/web/WebCommon.h"

namespace bowling {

Counter::Counter(House& house, Accounts& accounts, const std::vector<std::unique_ptr<Room>>& rooms)
    : house(house),
      accounts(accounts),
      rooms(rooms) {
    orders["give"] = Doing([this](const Wishes& wishes) { Give(wishes); });
}

Counter::Order Counter::Doing(std::function<void(const Wishes&)> change) {
    return [this, change = std::move(change)](const Wishes& wishes) {
        std::string trouble;
        const bool  isDone = house.DoFromOutside([&] {
            try {
                change(wishes);
            } catch (const std::exception& error) {
                trouble = error.what();
                throw;
            }
        });
        return isDone || !trouble.empty() ? trouble : "the server cannot do it now";
    };
}

/// The value of that name, however it is written.
static std::optional<Value> ValueNamed(std::string_view name) {
    for (int i = 0; IsMember(Value(i)); ++i)
        if (const std::string known = NameOf(Value(i));
            std::ranges::equal(known, name, [](char a, char b) { return std::tolower(a) == std::tolower(b); }))
            return Value(i);
    return {};
}

/// Sets what a player has, for whoever tries things out: "player" names him by his game id, all others are values:
/// "chips=15000", "ball=1003", "item=4:2".
void Counter::Give(const Wishes& wishes) {
    const auto whom   = wishes.find("player");
    const auto found  = whom == wishes.end() ? Accounts::Found(std::nullopt) : accounts.ByAlias(whom->second);
    Player*    player = found && *found ? house.players.Find((*found)->pid) : nullptr;
    if (!player) throw std::runtime_error("there is no such player");
    for (const auto& [name, text] : wishes) {
        if (name == "player") continue;
        const auto value = ValueNamed(name);
        if (!value) throw std::runtime_error("nobody has any " + name);
        const size_t colon   = text.find(':');
        const bool   isThing = *value == Value::Ball || *value == Value::Pin || *value == Value::Lane || *value == Value::Alley;
        const int    id      = isThing || colon != text.npos ? std::atoi(text.c_str()) : 0;
        const auto   number  = colon != text.npos ? std::atoll(text.c_str() + colon + 1) : isThing ? 1 : std::atoll(text.c_str());
        player->Set(*value, id, number);
    }
    if (player->Get(Value::Ban) && player->IsIn()) house.EndSession(house.players.HostOf(*player));
}

Json Counter::TakeOrder(const Json& order) {
    Json       answer;
    const bool isStored = house.DoFromOutside([&] {
        const auto found  = accounts.ByUid(order[OVPacketKey::UID].Text());
        Player*    player = found && *found ? house.players.Find((*found)->pid) : nullptr;
        if (player) answer = sell(*player, order);
    });
    return isStored ? answer : Json();
}

Json Counter::Greet(int pid) {
    Json       greeting;
    const bool isStored = house.DoFromOutside([&] {
        Player* player = house.players.Find(pid);
        if (!player) return;
        const int64_t last = player->Get(Value::AttendanceDate);
        if (Json book = attendance.Stamp(*player); !book.IsNull()) greeting.Set(OVPacketKey::AttendanceBookInfo, std::move(book));
        const bool isFirstToday = player->Get(Value::AttendanceDate) != last;
        if (Json event = isFirstToday ? promotions.EventFor(*player) : Json(); !event.IsNull())
            greeting.Set(OVPacketKey::MainEvent, std::move(event));
    });
    return isStored ? greeting : Json();
}

bool Counter::Withdraw(const Account& account) {
    return house.DoFromOutside([&] {
        Player* player = house.players.Find(account.pid);
        if (!player) return;  // he has asked twice
        const std::vector<int> friends = knownBy(account.pid);
        for (const auto& room : rooms) room->OnSignOut(*player);
        if (!house.players.Withdraw(*player)) throw std::runtime_error("the account cannot be deleted");
        for (const int pid : friends) tellTable(pid);
        engine::LogInfo(player->Alias(), " has withdrawn his account");
    });
}

}  // namespace bowling
