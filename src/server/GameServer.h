// The local game server.
#pragma once

#include "protocol/ServerRmi.h"
#include "server/SessionServer.h"

namespace bowling {

/// Lets every player in with a fresh account and repeats what is said.
class GameServer {
public:
    explicit GameServer(uint16_t port);

    /// 0 if it could not start.
    uint16_t Port() const { return sessions.Port(); }
    void     FrameMove() { sessions.FrameMove(); }

private:
    bool OnRequestLoginVer2(HostId host, const RmiContext& context, const std::string& strUserName, int32_t nToken, bool bIsReTurn);
    bool OnSendChat(HostId host, const RmiContext& context, int32_t nPID, const std::string& strMessage);

    OrventoGS2C::Proxy proxy;
    OrventoC2GS::Stub  stub;
    SessionServer      sessions;
};

/// Signs in as a guest, says each line of the standard input and prints what is answered: a look at sessions from the shell.
int RunGuest(const std::string& address, uint16_t port);

}  // namespace bowling
