// The local game server.
#pragma once

#include "server/rooms/Room.h"
#include "server/sessions/SessionServer.h"

namespace bowling {

/// Lets in who has signed in on the web, and opens the rooms.
class GameServer {
public:
    GameServer(uint16_t port, Accounts& accounts);
    ~GameServer();

    /// 0 if it could not start.
    uint16_t Port() const { return sessions.Port(); }
    void     FrameMove();

    /// Sets what a player has, for whoever tries things out: "player" names him by his game id, all others are values:
    /// "chips=15000", "ball=1003", "item=4:2". Any thread. Empty, or what was wrong.
    std::string Give(const std::multimap<std::string, std::string>& wishes);

private:
    void OnSignIn(HostId host, const std::string& uid, int32_t token);
    void OnSignOut(HostId host);

    Accounts&                          accounts;
    House                              house;
    SessionServer                      sessions;
    std::vector<std::unique_ptr<Room>> rooms;
};

/// Signs in as a guest, says each line of the standard input and prints what is answered: a look at sessions from the shell.
/// The server must be one of this machine, for the guest writes himself into its list of accounts.
int RunGuest(const std::string& address, uint16_t port);

}  // namespace bowling
