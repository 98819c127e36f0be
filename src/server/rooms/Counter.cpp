/*
 * Carries requests of the web server's threads into the house, where the game's state may be
 * touched. Each call hands over a piece of work that fills local variables by reference, which is
 * sound because the call waits for it. An answer counts only if the house reports the work as
 * done; otherwise it is dropped. The function members must be set before the first request, which
 * GameServer::OpenRooms does.
 */
#include "server/rooms/Counter.h"

#include "engine/log/Log.h"
#include "net/web/WebCommon.h"

namespace bowling {

// The rooms are held by reference, so those that are opened later are seen too.
Counter::Counter(House& house, Accounts& accounts, const std::vector<std::unique_ptr<Room>>& rooms)
    : house(house),
      accounts(accounts),
      rooms(rooms) {}

Counter::Order Counter::Doing(std::function<void(const Wishes&)> change) {
    return [this, change = std::move(change)](const Wishes& wishes) {
        std::string trouble;
        const bool  isDone = house.DoFromOutside([&] {
            try {
                change(wishes);
            } catch (const std::exception& error) {
                // The text is saved for the web page, and the exception goes on so that the house
                // learns of the failure. Without a text the caller gets the general answer.
                trouble = error.what();
                throw;
            }
        });
        return isDone || !trouble.empty() ? trouble : "the server cannot do it now";
    };
}

Json Counter::TakeOrder(const Json& order) {
    Json       answer;
    const bool isStored = house.DoFromOutside([&] {
        const auto found  = accounts.ByUid(order[OVPacketKey::UID].Text());
        // Two questions: could the accounts be read, and is there such a uid. Either way without a
        // player the answer stays null.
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
        greeting.Set(OVPacketKey::WinsInARow, plays(pid) ? 0 : player->Get(Value::WinStreak));
        // Read before the stamp overwrites it. With an empty reward table the date never moves,
        // and so no event is sent.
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
        // Asked while the bonds still exist; after the withdrawal nobody could say whom to tell.
        const std::vector<int> friends = knownBy(account.pid);
        for (const auto& room : rooms) room->OnSignOut(*player);
        // Throwing makes the whole work fail, so that the caller gets false.
        if (!house.players.Withdraw(*player)) throw std::runtime_error("the account cannot be deleted");
        for (const int pid : friends) tellTable(pid);
        engine::LogInfo(player->Alias(), " has withdrawn his account");
    });
}

}  // namespace bowling
