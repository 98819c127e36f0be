#pragma once

#include "server/web/Guests.h"
#include "server/web/Reports.h"
#include "server/web/WebApi.h"

#include <atomic>
#include <chrono>
#include <thread>

namespace httplib {
class Server;
struct Request;
struct Response;
}  // namespace httplib

namespace bowling {

/// The operator's web server: the pages of the web API, and pictures, packs and data files below the same address. Serves
/// on threads of its own while it lives.
class WebServer {
public:
    /// How it behaves. `curl -d '' ADDRESS/mood/Silent` tells it so from the same machine.
    enum class Mood {
        Well,
        Slow,         ///< a byte a second
        Silent,       ///< takes requests and says nothing
        Broken,       ///< answers nonsense
        Maintenance,  ///< closed, and says so
        Outdated,     ///< finds every client too old
        Confused      ///< finds fault with the data files of every client
    };
    struct Param {
        std::string address = "127.0.0.1";
        int         port    = 0;   ///< 0: any free one
        std::string certificate;   ///< a PEM file with certificate and key: HTTPS. Without it only this machine is served
        std::string files;         ///< the folder of what is served as files
        int         gamePort = 0;  ///< the game server stands on the same machine
        /// The newer data files that the game server plays by, and the folder where it keeps them; or those that lie there now.
        std::optional<WebApi::Patch> patch  = {};
        std::string                  tables = {};
        /// What this machine alone may do, by the page's name: "give" sets what players have. They answer what was wrong.
        std::map<std::string, std::function<std::string(const std::multimap<std::string, std::string>&)>> orders = {};

        std::function<Json(int pid)>           greeting  = {};
        std::function<bool(int pid)>           isAsked   = {};
        std::function<Json(const Json& order)> takeOrder = {};
        /// As in WebApi; without one the accounts do it.
        std::function<bool(const Account&)> withdraw = {};
    };

    WebServer(Accounts& accounts, const Param& param);
    ~WebServer();

    int         Port() const { return port; }  ///< 0 if it could not start
    std::string Address() const { return scheme + "127.0.0.1:" + std::to_string(port) + "/"; }
    void        SetMood(Mood newMood) { mood = newMood; }

private:
    bool          IsMoody(httplib::Response& response);
    bool          StayFor(Mood one, std::chrono::milliseconds time) const;
    Json          Answer(const std::string& page, const Json& message, const httplib::Request& request);
    void          AnswerPage(const httplib::Request& request, httplib::Response& response);
    void          ServeReports();
    void          SignIn(const httplib::Request& request, httplib::Response& response);
    WebApi::Place PlaceSeenBy(const httplib::Request& request) const;

    Accounts&                        accounts;
    WebApi                           api;
    Reports                          reports;
    int                              gamePort, port = 0, door = -1;
    std::string                      scheme;
    std::atomic<Mood>                mood     = Mood::Well;
    std::atomic<bool>                isEnding = false;
    Guests                           guests;
    std::unique_ptr<httplib::Server> server;
    std::thread                      thread;
};

}  // namespace bowling
