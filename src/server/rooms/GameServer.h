// The local game server.
#pragma once

#include "server/rooms/Attendance.h"
#include "server/rooms/Room.h"
#include "server/sessions/SessionServer.h"

namespace bowling {

class Challenges;
class Shop;
class Till;

/// Lets in who has signed in on the web, and opens the rooms.
class GameServer {
public:
    GameServer(uint16_t port, Accounts& accounts);
    ~GameServer();

    /// 0 if it could not start.
    uint16_t Port() const { return sessions.Port(); }
    void     FrameMove();
    /// So many times as fast as real time do matches run: for whoever tries them out.
    void SetPace(double pace) { house.pace = pace; }
    /// How long the next turn may wait if nothing comes.
    std::chrono::microseconds Pause() const;

    /// Sets what a player has, for whoever tries things out: "player" names him by his game id, all others are values:
    /// "chips=15000", "ball=1003", "item=4:2". Any thread. Empty, or what was wrong.
    std::string Give(const std::multimap<std::string, std::string>& wishes);

    /// Begins an offer of the store, for so many seconds from now. Any thread. Empty, or what was wrong.
    std::string StartOffer(const std::multimap<std::string, std::string>& wishes);

    /// Ends the week of the challenges now. Any thread. Empty, or what was wrong.
    std::string EndWeek();

    /// Gives what an order at the platform's store has paid for. Any thread. Its answer; null if it must be reported again.
    Json TakeOrder(const Json& order);

    /// The book of daily rewards for a player who signs in; null if today has its stamp. Any thread.
    Json StampAttendance(int pid);

    /// Forgets the player and all that he has. His session stays, or his game would make him a new account at once. Any thread.
    bool Withdraw(const Account& account);

private:
    /// A room's place in the list is its turn: of two that serve one request the later one does.
    template <class Kind, class... Args>
    Kind& Open(Args&&... args) {
        rooms.push_back(std::make_unique<Kind>(house, std::forward<Args>(args)...));
        return static_cast<Kind&>(*rooms.back());
    }
    void OpenRooms();
    void TakeTheRest();
    void OnSignIn(HostId host, const std::string& uid, int32_t token);
    void OnSignOut(HostId host);
    void OnAway(HostId host, bool isAway);
    void SendStrangersAway();

    Accounts&                          accounts;
    House                              house;
    SessionServer                      sessions;
    Attendance                         attendance;
    std::vector<std::unique_ptr<Room>> rooms;
    Shop*                              shop       = nullptr;
    Challenges*                        challenges = nullptr;
    Till*                              till       = nullptr;
    std::map<HostId, double>           strangers;  // since when they are here without having signed in
};

}  // namespace bowling
