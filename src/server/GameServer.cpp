/*
 * Answers two calls of a client: a login gets a newly made account, and a chat line goes back to
 * the host that sent it. The constructor ties proxy and stub to the sessions and binds the
 * handlers; nothing about a player is kept between calls.
 */
#include "server/GameServer.h"

#include "engine/log/Log.h"
#include "engine/time/WallClock.h"
#include "net/ServerKey.h"
#include "protocol/AccountRecords.h"

namespace bowling {

using engine::LogInfo;

GameServer::GameServer(uint16_t port)
    : sessions({.port = port, .privateKey = ServerPrivateKey()}) {
    sessions.Attach(proxy, stub);
    sessions.OnSessionBegin = [](HostId host) { LogInfo("host ", host, " has come"); };
    sessions.OnSessionEnd = [](HostId host) { LogInfo("host ", host, " has gone"); };
    stub.RequestLoginVer2.Bind(this, &GameServer::OnRequestLoginVer2);
    stub.SendChat.Bind(this, &GameServer::OnSendChat);
}

bool GameServer::OnRequestLoginVer2(HostId host, const RmiContext& context, const std::string& strUserName, int32_t, bool) {
    CActorInfo actor;
    // The connection's number serves as both ids, so the same name gets another id when it comes
    // through another host number.
    actor.m_i32PID = actor.m_i32ActorID = host;
    actor.m_i32Level = 1;
    actor.m_strName = strUserName;
    actor.m_strCountryCode = "kr";
    actor.m_i32CurLevelMaxExp = 100;
    actor.m_i64Chip = 10'000;
    CActorInfo_Extra extra;
    extra.i32Stamina = 5;
    LogInfo("host ", host, " signs in as ", strUserName);
    return proxy.RequestLoginAck(host, context, true, actor, {}, engine::WallClock::Now(), false, extra);
}

bool GameServer::OnSendChat(HostId host, const RmiContext& context, int32_t nPID, const std::string& strMessage) {
    return proxy.NotifySendChat(host, context, nPID, strMessage);
}

}  // namespace bowling
