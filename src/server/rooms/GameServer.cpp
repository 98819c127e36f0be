#include "server/rooms/GameServer.h"

#include "engine/log/Log.h"
#include "engine/time/WallClock.h"
#include "net/session/ServerKey.h"
#include "protocol/AccountRecords.h"

namespace bowling {

using engine::LogInfo;

GameServer::GameServer(uint16_t port, Accounts& accounts)
    : accounts(accounts),
      sessions({.port = port, .privateKey = ServerPrivateKey()}) {
    sessions.Attach(proxy, stub);
    sessions.OnSessionBegin = [](HostId host) { LogInfo("host ", host, " has come"); };
    sessions.OnSessionEnd   = [this](HostId host) {
        players.erase(host);
        LogInfo("host ", host, " has gone");
    };
    stub.RequestLoginVer2.Bind(this, &GameServer::OnRequestLoginVer2);
    stub.SendChat.Bind(this, &GameServer::OnSendChat);
}

bool GameServer::OnRequestLoginVer2(HostId host, const RmiContext& context, const std::string& strUserName, int32_t nToken,
                                    bool) {
    const auto found = accounts.ByToken(strUserName, nToken);
    if (!found || !*found || (*found)->ban) {
        LogInfo("host ", host, " is not let in: ", found ? "no valid sign-in" : "the accounts cannot be read");
        return proxy.RequestLoginAck(host, context, false, {}, {}, engine::WallClock::Now(), false, {});
    }
    for (const auto& [other, player] : players)  // nobody plays twice: he has moved, or his game has crashed
        if (other != host && player.pid == (*found)->pid) sessions.EndSession(other);
    const Account& account = players[host] = **found;
    CActorInfo     actor;
    actor.m_i32PID = actor.m_i32ActorID = account.pid;
    actor.m_i32Level                    = account.level;
    actor.m_strName                     = account.Alias();
    actor.m_strCountryCode              = "kr";
    actor.m_i32CurLevelMaxExp           = 100;
    actor.m_i64Chip                     = account.chips;
    CActorInfo_Extra extra;
    extra.i32Stamina = 5;
    LogInfo("host ", host, " signs in as ", account.Alias());
    return proxy.RequestLoginAck(host, context, true, actor, {}, engine::WallClock::Now(), false, extra);
}

bool GameServer::OnSendChat(HostId host, const RmiContext& context, int32_t nPID, const std::string& strMessage) {
    return !players.contains(host) || proxy.NotifySendChat(host, context, nPID, strMessage);
}

}  // namespace bowling
