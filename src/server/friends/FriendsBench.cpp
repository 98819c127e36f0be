/*
 * Times one sign-in on a scratch database: 201 accounts are registered and put into the house
 * once, outside the timing. Each round then runs the sign-in handlers of the friends, battles and
 * hosts rooms for player 1, followed by his request for the friends' table.
 */
#include "engine/storage/Files.h"
#include "protocol/AllRecords.h"
#include "server/friends/HouseFriends.h"
#include "server/rooms/Tables.h"

#include <benchmark/benchmark.h>

namespace bowling {
namespace {

/// What the game's thread does when somebody with 200 friends signs in, who are all there, and asks for their table.
void SignInWithFriends(benchmark::State& state) {
    constexpr int Count = 201;
    // Has to come before DataFolder is read for the database.
    engine::Files::UseScratchFolders();
    LoadTables();
    Database      database(engine::Files::DataFolder() + "/accounts.db");
    Accounts      accounts(database);
    House         house(accounts);
    Matches       matches(house, nullptr);
    Friends       friends(house, matches);
    Gifts         gifts(house, friends);
    FriendBattles battles(house, matches, friends);
    HouseFriends  hosts(house, friends, gifts, battles);
    house.Do([&] {
        for (int pid = 1; pid <= Count; ++pid) {
            accounts.Register();
            house.players.SignIn(pid, **accounts.ByPid(pid));
            // Both directions are written, each with asked set; 201 accounts less player 1 himself
            // leave him 200 friends.
            if (pid > 1) house.Query("INSERT INTO bonds (pid, other, asked) VALUES (1, ?1, 1), (?1, 1, 1)", {pid});
        }
    });
    const std::vector<std::string> nobody;
    for (auto _ : state) {
        house.Do([&] {
            Player& player = *house.players.At(1);
            for (Room* room : std::initializer_list<Room*>{&friends, &battles, &hosts}) room->OnSignIn(player);
        });
        house.stub.RequestFriendsInfo(1, RmiContext::SecureReliable(), nobody);
    }
}
BENCHMARK(SignInWithFriends)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace bowling
