// The local game server.
#pragma once

#include "server/rooms/Counter.h"
#include "server/sessions/SessionServer.h"

namespace bowling {

class Awards;

/// Lets in who has signed in on the web, and opens the rooms.
class GameServer {
public:
    GameServer(uint16_t port, Accounts& accounts);
    ~GameServer();

    /// 0 if it could not start.
    uint16_t Port() const { return sessions.Port(); }
    void     FrameMove();
    /// So many times as fast as real time do matches run: for whoever tries them out.
    void SetPace(double pace);
    /// How long the next turn may wait if nothing comes.
    std::chrono::microseconds Pause();

    /// After the last FrameMove: the web server's threads no longer wait for one.
    void Close() { house.Close(); }

    /// For what comes from the web server.
    Counter& AtCounter() { return counter; }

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
    std::vector<std::unique_ptr<Room>> rooms;
    Counter                            counter{house, accounts, rooms};
    Awards*                            awards = nullptr;
    std::map<HostId, double>           strangers;  // since when they are here without having signed in
};

}  // namespace bowling
