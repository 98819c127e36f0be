/*
 * Plays one client by hand from a terminal. Building a Guest registers an account in the database
 * under the data folder and makes a token for it; Run then connects, and the join handler signs in
 * with both. From then on the loop alternates between network events and typed lines, until the
 * client is closed and the account is withdrawn.
 */
#include "engine/log/Log.h"
#include "engine/storage/Files.h"
#include "net/session/Client.h"
#include "net/session/Link.h"
#include "net/session/ServerKey.h"
#include "protocol/AccountRecords.h"
#include "protocol/ClientRmi.h"
#include "server/rooms/GameServer.h"

#include <iostream>
#include <sstream>

#include <poll.h>
#include <unistd.h>

namespace bowling {

namespace {

/// Speaks with a game server by hand. "/move PORT" goes to another one, the end of the input ends the session.
class Guest {
public:
    Guest(const std::string& address, uint16_t port) {
        param.attachProxy = proxy;
        param.attachStub  = stub;
        param.param       = {address, port, ServerFingerprint()};
        client.OnJoinServerComplete += engine::Bind<&Guest::OnJoin>(this);
        client.OnDebugLog += engine::Bind<&Guest::OnDebugLog>(this);
        stub->NotifySendChat.Bind(this, &Guest::OnNotifySendChat);
        stub->RequestLoginAck = [this](HostId, const RmiContext&, bool isIn, const CActorInfo& actor, auto&, DateTime time, bool,
                                       auto&) {
            // A refusal closes the client, which ends the loop in Run; the comma expression still
            // returns true, as the other branch does.
            if (!isIn) return std::cout << "not let in" << std::endl, client.Close(), true;
            std::cout << "signed in as " << actor.m_strName << " with " << actor.m_i64Chip << " chips, server time "
                      << time.ToText() << std::endl;
            return true;
        };
    }

    int Run() {
        client.Connection(param);
        while (client.CurrentState() != TethraSocket::State::Closed) {
            client.FrameMove();
            pollfd input{STDIN_FILENO, POLLIN, 0};
            // Input is left unread until the login has been sent. The zero timeout keeps an idle
            // keyboard from holding up FrameMove.
            if (isSignedIn && poll(&input, 1, 0) > 0) Say();
            Link::WaitForTraffic(std::chrono::milliseconds(20));
        }
        accounts.Withdraw(uid);
        return 0;
    }

private:
    void Say() {
        std::string line, word;
        if (!std::getline(std::cin, line)) return client.Close();
        std::istringstream words(line);
        uint16_t           port;
        // "/move 9001" changes the port and keeps the address. "/move" alone, or with 70000, which
        // no uint16_t holds, fails to parse and goes out as chat.
        if (words >> word >> port && word == "/move")
            client.ChangeServer(param.param.serverIP, port);
        else
            proxy->SendChat(ServerHost, RmiContext::SecureReliable(), 0, line);
    }

    void OnJoin(const ErrorInfo&) {
        proxy->RequestLoginVer2(ServerHost, RmiContext::SecureReliable(), uid, token, false);
        isSignedIn = true;
    }
    void OnDebugLog(const std::string& text) { engine::LogInfo(text); }
    void OnNotifySendChat(int32_t, const std::string& text) { std::cout << "> " << text << std::endl; }

    // The order of these members matters: accounts needs database, uid needs accounts, token needs
    // uid, and proxy and stub need client.
    Database                          database{engine::Files::DataFolder() + "/server/accounts.db"};
    Accounts                          accounts{database};
    std::string                       uid   = accounts.Register().value_or("");
    int32_t                           token = accounts.MakeToken(uid).value_or(0);
    TethraSocket::Client              client;
    std::shared_ptr<OrventoC2GSProxy> proxy = std::make_shared<OrventoC2GSProxy>(client);
    std::shared_ptr<OrventoGS2CStub>  stub  = std::make_shared<OrventoGS2CStub>(client);
    TethraSocket::ConnectionParam     param;
    bool                              isSignedIn = false;
};

}  // namespace

int RunGuest(const std::string& address, uint16_t port) { return Guest(address, port).Run(); }

}  // namespace bowling
