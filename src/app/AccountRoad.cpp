// The script line `account FOLDER`: from a start to a signed-in account, against a server of its own. The folder keeps what both
// sides know, so the next run comes to the same account.
#include "engine/loop/Loop.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "engine/storage/Settings.h"
#include "engine/workshop/Script.h"
#include "net/web/OVApi.h"
#include "server/store/Accounts.h"

#include <filesystem>

#include <arpa/inet.h>
#include <sys/prctl.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>
#include <csignal>

namespace bowling {

namespace {

// The address leaves its port at zero, so bind lets the system pick an unused one and getsockname
// reads back which. The probe is closed before returning because the server has to bind the same
// number itself.
int FreePort() {
    const int   probe = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
    sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    socklen_t   size = sizeof address;
    bind(probe, reinterpret_cast<sockaddr*>(&address), size);
    getsockname(probe, reinterpret_cast<sockaddr*>(&address), &size);
    close(probe);
    return ntohs(address.sin_port);
}

/// The local server in a process of its own, killed without a warning at the end.
class ServerProcess {
public:
    ServerProcess(const std::string& dataHome, int port) {
        const std::string web = std::to_string(port);
        // Set before the fork, so that the child inherits it and execl passes it on.
        setenv("XDG_DATA_HOME", dataHome.c_str(), 1);
        process = fork();
        if (process != 0) return;
        // The destructor does not run if this process is itself killed; the kernel then ends the
        // child.
        prctl(PR_SET_PDEATHSIG, SIGKILL);
        execl("/proc/self/exe", "bowling", "server", "0", web.c_str(), nullptr);
        // Reached only if execl fails. _exit skips the exit handlers and stream buffers that the
        // child has copied from its parent.
        _exit(1);
    }
    ~ServerProcess() {
        // A failed fork leaves -1 here, and kill with -1 would signal every process that this user
        // may signal.
        if (process <= 0) return;
        kill(process, SIGKILL);
        // Collects the dead child, so that no zombie stays behind.
        waitpid(process, nullptr, 0);
    }

private:
    pid_t process;
};

struct Answer {
    bool isThere = false, isSuccess = false;
    Json reply;

    void Take(bool success, int, const std::string& text) {
        isThere   = true;
        isSuccess = success;
        // Text that is no JSON becomes null, which GoTheRoad takes for a failure just like a
        // request without success.
        reply     = Json::Parse(text).value_or(Json());
    }
};

/// Waits for the reply to one request; null if it failed.
template <class Request>
Json Ask(Request request) {
    Answer answer;
    request(OVApi::Instance(), Bind<&Answer::Take>(&answer));
    // The callback holds the address of the local answer, so after 60 seconds without a reply the
    // requests are stopped before that goes out of scope.
    if (!RunUntil([&] { return answer.isThere; }, 60)) OVApi::Instance()->StopAll();
    return answer.isSuccess ? answer.reply : Json();
}

std::string GoTheRoad(const std::vector<std::string>& words) {
    const std::string folder = std::filesystem::absolute(words.at(1));
    Files::SetFolders(folder + "/cache", folder + "/bowling");
    SetPaceReal(true);
    const int           port = FreePort();
    // A local object, so each return below also ends the server.
    const ServerProcess server(folder, port);
    const std::string   address = "http://127.0.0.1:" + std::to_string(port) + "/";
    Settings::Override("VersionCheckUrl", address + "VersionCheck.aspx");

    constexpr auto UidKey = "atunity5";
    std::string    uid    = Preferences::Get(UidKey, "");
    Json           reply;
    for (int tries = 0; reply.IsNull() && tries < 50; ++tries) {
        RunFor(0.1f);  // the server is just starting
        reply = Ask([&](OVApi* api, auto answer) { api->VersionCheck(ClientVersion::webServerVersion, {}, uid, answer); });
    }
    if (reply.IsNull()) return "the version check fails";
    // From here on requests go to the address that the version check has named.
    OVApi::Instance()->SetBaseUrl(reply["loginserverurl"].Text());

    if (!uid.empty()) {
        reply = Ask([&](OVApi* api, auto answer) { api->CheckUserType(uid, answer); });
        if (reply.IsNull()) return "the user check fails";
        // A stored id that this server answers with zero is dropped, and the next step registers a
        // new one.
        if (reply["c02"].To<int>() == 0) uid.clear();
    }
    if (uid.empty()) {
        uid = Ask([](OVApi* api, auto answer) { api->Registration(answer); })["UID"].Text();
        Preferences::Set(UidKey, uid);
    }
    reply = Ask([&](OVApi* api, auto answer) { api->Login(uid, answer); });
    if (reply.IsNull()) return "the sign-in fails";
    std::printf("account %s\n", Account{.pid = reply["a02"].To<int>()}.Alias().c_str());
    // An empty text means success; the earlier returns say what failed.
    return {};
}

const ScriptCommand command("account", GoTheRoad);

}  // namespace

}  // namespace bowling
