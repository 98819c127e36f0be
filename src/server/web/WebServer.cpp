/*
 * Runs the web server on a thread of its own and turns HTTP requests into calls of WebApi, Reports
 * and Accounts. The constructor sets up limits, routes and folders first, then binds the port and
 * starts the thread; the destructor takes this down in a fixed order. Each request passes a
 * handler that refuses what is too open-ended and lets the mood answer in its own way, before a
 * route sees it. Pages of the API are deciphered, answered and enciphered again in AnswerPage. The
 * mood is shared by all requests and can be changed by the operator while they run.
 */
#include "server/web/WebServer.h"

#include "engine/log/Log.h"
#include "engine/objects/Fields.h"
#include "engine/templates/Resources.h"
#include "net/web/TextEncryptor.h"
#include "net/web/WebCommon.h"

#include <filesystem>

#include <httplib.h>

namespace bowling {

using httplib::Request;
using httplib::Response;

constexpr int MostAtTheDoor = 512;  // connections that come at once

static bool IsThisMachine(const std::string& address) {
    // Compares text only and resolves no names. The prefix covers the whole IPv4 loopback range,
    // not just its first address.
    return address.starts_with("127.") || address == "::1" || address == "localhost";
}

/// Who calls the address at which the server listens for others comes from there, too.
static bool IsFromHere(const Request& request) {
    return IsThisMachine(request.remote_addr) || request.remote_addr == request.local_addr;
}

/// Somebody at this machine himself: no page in his browser, and nobody from outside behind a server that passes requests on.
static bool IsOperator(const Request& request) {
    constexpr const char* PassedOn[] = {"Origin", "Forwarded", "X-Forwarded-For", "X-Real-IP", "Via"};
    return IsFromHere(request) && std::ranges::none_of(PassedOn, [&](const char* header) { return request.has_header(header); });
}

/// The limit of the payload holds only for a body whose length stands before it, and packed ones may unfold to anything.
static bool IsOpenEnded(const Request& request) {
    return request.has_header("Transfer-Encoding") || request.has_header("Content-Encoding") ||
           (request.method == "POST" && !request.has_header("Content-Length"));
}

WebServer::WebServer(Accounts& accounts, const Param& param)
    : accounts(accounts),
      api(accounts, param.patch ? *param.patch : WebApi::PatchIn(param.files)),
      reports(accounts),
      gamePort(param.gamePort),
      scheme(param.certificate.empty() ? "http://" : "https://") {
    // Unencrypted HTTP is allowed only where the traffic stays on this machine. Returning here
    // starts no thread, and the destructor goes by that.
    if (param.certificate.empty() && !IsThisMachine(param.address)) {
        engine::LogError("the web server needs a certificate to listen on ", param.address,
                         ": account ids must not cross the net readable");
        return;
    }
    // Each function is taken over only if it is set, so that the defaults of WebApi stay in force
    // otherwise.
    if (param.greeting) api.greeting = param.greeting;
    if (param.isAsked) api.isAsked = param.isAsked;
    if (param.takeOrder) api.order = param.takeOrder;
    if (param.withdraw) api.withdraw = param.withdraw;
    server = guests.MakeServer(param.certificate);
    if (!server->is_valid()) {
        engine::LogError("the web server cannot use the certificate ", param.certificate, ": it takes a PEM file with its key");
        return;
    }
    // Called while binding, which is why the socket is known when the queue is widened below.
    // SO_REUSEADDR allows a restart while old connections still linger.
    server->set_socket_options([this](int socket) {  // a second server must not share the port
        const int yes = 1;
        setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
        door = socket;
    });
    server->set_payload_max_length(1 << 16);
    server->set_tcp_nodelay(true);
    // Runs before the routes and before a body is read, so these checks can rest on the headers
    // alone.
    server->set_pre_routing_handler([this](const Request& request, Response& response) {
        if (IsOpenEnded(request)) return response.status = 411, httplib::Server::HandlerResponse::Handled;
        // Thousands of overlapping parts would be put together in memory.
        if (request.ranges.size() > 1) return response.status = 416, httplib::Server::HandlerResponse::Handled;
        // Orders that change the mood are let through, or nobody could bring a silent or slow
        // server back.
        const bool isHandled = !request.path.starts_with("/mood/") && IsMoody(response);
        return isHandled ? httplib::Server::HandlerResponse::Handled : httplib::Server::HandlerResponse::Unhandled;
    });
    // Routes are tried in the order in which they were added. /pushReg.aspx also fits the general
    // pattern for pages, so it has to be added first.
    ServeReports();
    server->Post(R"(/(\w+)\.aspx)", [this](const Request& request, Response& response) { AnswerPage(request, response); });
    server->Post("/people/SignIn", [this](const Request& request, Response& response) { SignIn(request, response); });
    server->Post(R"(/mood/(\w+))", [this](const Request& request, Response& response) {
        // The number of the word is cast to Mood, so this list must keep the order of that enum.
        constexpr std::string_view moods = "Well, Slow, Silent, Broken, Maintenance, Outdated, Confused";
        int                        number;
        if (!IsOperator(request) || !engine::ReadEnum(request.matches[1].str(), moods, number))
            response.status = 403;
        else
            mood = static_cast<Mood>(number);
    });
    // The order is copied into the handler, since the parameters may be gone when a request comes.
    // An empty answer means done, with status 200; a text means 400, or 403 for a caller who is no
    // operator.
    for (const auto& [page, order] : param.orders)
        server->Post("/" + page, [order = order](const Request& request, Response& response) {
            const bool        isAllowed = IsOperator(request);
            const std::string trouble   = isAllowed ? order(request.params) : "not from here";
            if (trouble.empty()) return;
            response.status = isAllowed ? 400 : 403;
            response.set_content(trouble + "\n", "text/plain");
        });
    // An order that is done answers nothing. So whatever is not done has to say something.
    server->set_error_handler([](const Request& request, Response& response) {
        // A handler's own text stays as it is, and callers from elsewhere get the bare status.
        if (!response.body.empty() || !IsFromHere(request)) return;
        const bool isNoPage = response.status == 404, hasNoLength = response.status == 411;  // of curl -X POST
        response.set_content(isNoPage      ? "there is no such page; an order takes curl -d\n"
                             : hasNoLength ? "an order takes curl -d, if only with ''\n"
                                           : "refused: " + std::to_string(response.status) + "\n",
                             "text/plain");
    });
    std::error_code ignored;
    // The folder has to exist before it is mounted, for httplib refuses to mount one that is
    // missing.
    std::filesystem::create_directories(param.files, ignored);
    // Folders are searched in the order in which they were mounted: the tables of a given patch
    // come before the files, and a file there hides one of the same name among the resources.
    if (param.patch) server->set_mount_point("/patch/" + std::to_string(param.patch->version), param.tables);
    server->set_mount_point("/", param.files);
    server->set_mount_point("/", engine::Resources::Folder() + "/web");

    // Port 0 asks for any free one. Binding reports failure as a negative number there, which
    // becomes 0, so that 0 means failure in both cases.
    port = param.port ? (server->bind_to_port(param.address, param.port) ? param.port : 0)
                      : std::max(server->bind_to_any_port(param.address), 0);
    if (port) {
        // The socket listens already since it was bound; calling this again only widens its queue,
        // as far as the system allows.
        listen(door, MostAtTheDoor);
        thread = std::thread([this] {
            server->listen_after_bind();
            // If listening ends by itself, the destructor must not wait for a server that will
            // never run.
            isEnding = true;
        });
    } else {
        engine::LogError("the web server cannot listen on port ", param.port, ": does another one run already?");
    }
}

WebServer::~WebServer() {
    if (!thread.joinable()) return;
    while (!server->is_running() && !isEnding) std::this_thread::yield();  // or it would miss the word to stop
    // The flag comes first, so that handlers waiting in StayFor give up. Then the connections are
    // shut, which has to happen before the stop, and only then can the thread be joined.
    isEnding = true;
    guests.ShutAll();
    server->stop();
    thread.join();
}

/// Ends sooner if the mood changes.
bool WebServer::StayFor(Mood one, std::chrono::milliseconds time) const {
    // Sleeps in small steps, so a new mood or the end is noticed within about 50 milliseconds,
    // even in the two minutes of the silent mood.
    constexpr std::chrono::milliseconds Step(50);
    for (; time.count() > 0 && mood == one && !isEnding; time -= Step) std::this_thread::sleep_for(Step);
    return mood == one && !isEnding;
}

/// True if the mood has answered in its own way.
bool WebServer::IsMoody(Response& response) {
    using namespace std::chrono_literals;
    // The first four moods let the request go on: Answer turns three of them into refusals that
    // the client can read.
    switch (mood) {
        case Mood::Well:
        case Mood::Maintenance:
        case Mood::Outdated:
        case Mood::Confused: return false;
        case Mood::Broken: response.set_content("<html>It works!", "text/html"); break;
        case Mood::Silent: StayFor(Mood::Silent, 2min); break;
        // Sends one byte a second. The provider returns false when the mood changes, the server
        // ends or the client no longer takes the byte, and that ends the answer.
        case Mood::Slow:
            response.set_chunked_content_provider(
                "text/plain", [this](size_t, httplib::DataSink& sink) { return StayFor(Mood::Slow, 1s) && sink.write("x", 1); });
    }
    return true;
}

/// The address by which the client has found us is good for everything else.
WebApi::Place WebServer::PlaceSeenBy(const Request& request) const {
    const std::string host = request.get_header_value("Host");
    const size_t      end  = host.find_last_not_of("0123456789");
    return {scheme + host + "/", end < host.size() && host[end] == ':' ? host.substr(0, end) : host, gamePort};
}

Json WebServer::Answer(const std::string& page, const Json& message, const Request& request) {
    switch (mood) {
        case Mood::Maintenance: return api.Refuse(page, eVersionCheckErrorCode::Failed_ClosedServer);
        case Mood::Outdated: return api.Refuse(page, eVersionCheckErrorCode::Failed_LowClientVersion);
        case Mood::Confused: return api.Refuse(page, eVersionCheckErrorCode::Failed_Unknow);
        // Also reached by the other moods if they were set after the request had passed IsMoody.
        default: return api.Answer(page, message, PlaceSeenBy(request));
    }
}

void WebServer::AnswerPage(const Request& request, Response& response) {
    const std::string    page      = request.matches[1];
    // The version check has an encryptor of its own, and the reply must use the same one as the
    // request.
    const TextEncryptor& encryptor = page == "VersionCheck" ? VersionEncryptor : OVPacketEncryptor;
    const auto           text      = encryptor.Decrypt(request.get_param_value(OVPacketKey::MSG));
    // What cannot be deciphered or parsed becomes null, which WebApi refuses, so the client still
    // gets an enciphered reply.
    const Json           message   = Json::Parse(text.value_or("")).value_or(Json());
    const Json           reply     = Answer(page, message, request);
    if (!text) engine::LogWarning("web: a request for ", page, " could not be deciphered: do both sides have the same settings?");
    response.set_content(encryptor.Encrypt(reply.Write()), "text/plain");
}

/// What games tell about how they are played. Whatever the answer is, it is an object: by that clients know their service.
void WebServer::ServeReports() {
    server->Post("/analytics", [this](const Request& request, Response& response) {
        response.status = reports.Take(request.body, request.get_header_value("checksum"));
        response.set_content("{}", "application/json");
    });
    server->Get("/trials", [this](const Request& request, Response& response) {
        // The result is not looked at: the answer is the same whether the player is known or not.
        reports.Note(request.get_param_value("userid"), "trials", Json(Json::Object()));
        response.set_content("{}", "application/json");
    });
    server->Post("/pushReg.aspx", [this](const Request& request, Response& response) {
        Json device = Json::Parse(QS_APIEncryptor::Decrypt(request.get_param_value("data")).value_or("")).value_or(Json());
        const std::string player = device["guid"].Text();
        // The account id is taken out before the rest is stored, because Print shows the fields;
        // the row knows the player by his PID.
        device.Erase("guid");
        const bool isTaken = !player.empty() && reports.Note(player, "push", device);
        response.set_content(QS_APIEncryptor::Encrypt(Json().Set("result", isTaken ? 0 : 1).Write()), "text/plain");
    });
    server->Get("/reports", [this](const Request& request, Response& response) {
        if (!IsOperator(request)) return void(response.status = 403);
        response.set_content(reports.Print(request.get_param_value("player"), request.get_param_value("event")), "text/plain");
    });
}

/// Where the people of other networks prove who they are.
void WebServer::SignIn(const Request& request, Response& response) {
    // Whatever is not "apple" counts as the social network, a missing parameter included.
    const auto network    = request.get_param_value("network") == "apple" ? Accounts::Network::Apple : Accounts::Network::Social;
    const bool isSignedIn = accounts.SignIn(request.get_param_value("uid"), network, request.get_param_value("person"),
                                            request.get_param_value("secret"));
    if (!isSignedIn) response.status = 403;
}

}  // namespace bowling
