// The local game server.
#pragma once

#include "protocol/ServerRmi.h"
#include "server/sessions/SessionServer.h"
#include "server/store/Accounts.h"

namespace bowling {

/// Lets in who has signed in on the web, and repeats what is said.
class GameServer {
public:
    GameServer(uint16_t port, Accounts& accounts);

    /// 0 if it could not start.
    uint16_t Port() const { return sessions.Port(); }
    void     FrameMove() { sessions.FrameMove(); }

private:
    bool OnRequestLoginVer2(HostId host, const RmiContext& context, const std::string& strUserName, int32_t nToken,
                            bool bIsReTurn);
    bool OnSendChat(HostId host, const RmiContext& context, int32_t nPID, const std::string& strMessage);

    Accounts&                 accounts;
    std::map<HostId, Account> players;  // who is behind each session
    OrventoGS2C::Proxy        proxy;
    OrventoC2GS::Stub         stub;
    SessionServer             sessions;
};

/// Signs in as a guest, says each line of the standard input and prints what is answered: a look at sessions from the shell.
/// The server must be one of this machine, for the guest writes himself into its list of accounts.
int RunGuest(const std::string& address, uint16_t port);

}  // namespace bowling
