#include "server/LocalServer.h"

#include "core/ResourceManager.h"
#include "engine/formats/Cipher.h"
#include "engine/log/Log.h"
#include "engine/storage/Files.h"
#include "engine/storage/Settings.h"
#include "engine/time/ClockShift.h"
#include "net/session/Link.h"
#include "net/session/ServerKey.h"
#include "server/friends/Friends.h"
#include "server/rooms/GameServer.h"
#include "server/web/WebServer.h"
#include "workshop/TableCheck.h"

#include <atomic>
#include <csignal>
#include <filesystem>
#include <sstream>
#include <thread>

#include <fcntl.h>
#include <sys/file.h>
#include <sys/resource.h>

namespace bowling {

using namespace engine;

/// Of an address like http://host:32000/, or the usual one of its kind if it names none.
static int PortOf(const std::string& address) {
    const size_t slashes = address.find("//"), start = slashes == address.npos ? 0 : slashes + 2;
    const auto   host  = address.substr(start, address.find('/', start) - start);
    const size_t colon = host.find_last_of(":]");
    if (colon != host.npos && host[colon] == ':') return std::atoi(host.c_str() + colon + 1);
    return address.starts_with("https:") ? 443 : 80;
}

/// Two servers on one database would pay each other's stakes back. The lock lasts as long as the process.
static bool IsAlone(const std::string& folder) {
    std::error_code ignored;
    std::filesystem::create_directories(folder, ignored);
    const int lock = open((folder + "/lock").c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0600);
    return lock >= 0 && flock(lock, LOCK_EX | LOCK_NB) == 0;
}

/// Games keep the tables that they have got under a number. So when one was corrected where it lies, or taken back, all of them
/// get another one: players would see other prices than those that they pay.
static int NumberOf(const WebApi::Patch& patch, const std::string& contents, const std::string& folder) {
    const std::string  path = folder + "/offered", now = ToHex(Sha256(contents));
    std::istringstream last(Files::Read(path).value_or(""));
    int                number = 0;
    std::string        then;
    last >> number >> then;
    number = std::max(patch.version, then == now ? number : number + 1);
    Files::WriteAtomic(path, std::to_string(number) + " " + now + "\n", Files::Care::SurvivesPowerCut);
    return number;
}

/// The server reads the tables that it offers: they are where a client would have stored them, and from there clients get them,
/// whatever is edited meanwhile. None if one of them is damaged: no player's game would get past it.
static std::optional<WebApi::Patch> PlayByNewestPatch(const std::string& folder, const std::string& tables) {
    std::error_code ignored;
    std::filesystem::remove_all(tables, ignored);
    Files::SetFolders(tables, Files::SharedFolder());
    WebApi::Patch patch = WebApi::PatchIn(folder + "/files");
    std::string   contents;
    for (const auto& [name, version] : patch.tables) {
        const std::string path  = folder + "/files/patch/" + std::to_string(version) + "/" + name;
        const auto        table = Files::Read(path);
        if (!table || !ResourceManager::IsWholeTable(*table))
            return LogError("the server ends: ", path, " is no whole table, and no player could come in"), std::nullopt;
        if (!Files::WriteAtomic(tables + "/" + name, *table))
            return LogError("the server ends: it cannot write ", tables, "/", name), std::nullopt;
        contents += name + " " + std::to_string(table->size()) + " " + *table;
    }
    if (patch.tables.empty()) return patch;
    patch.version = NumberOf(patch, contents, folder);
    for (auto& [name, version] : patch.tables) version = patch.version;
    LogInfo("players get ", patch.tables.size(), " tables of patch ", patch.version);
    return patch;
}

/// A price of 0 or a product without contents is met by players. The operator, who has edited the tables, should hear of it
/// first.
static void WarnOfTables() {
    for (const std::string& fault : CheckTables(false).links) LogWarning(fault);
}

/// Works the database's journal in beside the game, for that takes the disk's time.
class Bookkeeper {
public:
    Bookkeeper(Database& database, const std::string& path) {
        database.Query(ByItself);
        thread = std::jthread([path](std::stop_token stop) {
            Database own(path);
            own.Query(ByItself);
            for (int i = 1; !stop.stop_requested(); ++i) {
                std::this_thread::sleep_for(std::chrono::milliseconds(100));
                if (i % 50 == 0) WorkIn(own);
            }
        });
    }

private:
    /// While somebody always writes, the journal only grows. So it begins anew before it fills the disk. For that moment nobody
    /// else writes, so that as little as possible must be left to do.
    static void WorkIn(Database& own) {
        constexpr int         Longest = 32'000;  // pages of 4 KB
        constexpr const char* Aside   = "PRAGMA wal_checkpoint(PASSIVE)";
        const auto            journal = own.Query(Aside);
        if (!journal || journal->empty() || journal->front()["log"].To<int>() < Longest) return;
        own.Query(Aside);
        own.Query("PRAGMA wal_checkpoint(RESTART)");
    }

    static constexpr const char* ByItself = "PRAGMA wal_autocheckpoint = 0";

    std::jthread thread;
};

static int Serve(int gamePort, int webPort, double pace) {
    static std::atomic<bool> mustEnd = false;
    for (const int signal : {SIGINT, SIGTERM, SIGHUP})
        if (std::signal(signal, [](int) { mustEnd = true; }) == SIG_IGN && signal == SIGHUP)
            std::signal(signal, SIG_IGN);  // nohup: it goes on when its operator logs out

    engine::WallClock::Shift(engine::TimeSpan(Settings::Number("DaysAhead"), 0, 0, Settings::Number("SecondsAhead")));

    rlimit handles{};  // each player takes one
    if (getrlimit(RLIMIT_NOFILE, &handles) == 0) handles.rlim_cur = handles.rlim_max, setrlimit(RLIMIT_NOFILE, &handles);

    const std::string folder = Files::SharedFolder() + "/server";
    if (!Settings::AreUsable()) return 1;
    if (!IsAlone(folder)) return LogError("the server ends: another one uses ", folder, ", or it cannot be written"), 1;
    const std::string tables = folder + "/tables";
    const auto        patch  = PlayByNewestPatch(folder, tables);
    if (!patch) return 1;
    if (!ResourceManager::Instance()->GetBuiltInData("New_RefCashShop.xts"))  // it would refuse what players have paid for
        return LogError("the server ends: it has no tables, so build them first"), 1;
    WarnOfTables();
    const std::string books = folder + "/accounts.db";
    Database          database(books);
    if (!database.IsUsable()) return LogError("the server ends: its database ", books, " cannot be used"), 1;
    const Bookkeeper keeper(database, books);
    Accounts         accounts(database);
    const auto       known = database.Query("SELECT COUNT(*) AS count FROM accounts");
    GameServer       game(static_cast<uint16_t>(gamePort), accounts);
    Counter&         counter = game.AtCounter();
    const WebServer  web(accounts, {.address     = Settings::Text("ServerAddress"),
                                    .port        = webPort ? webPort : PortOf(Settings::Text("WebApiUrl")),
                                    .certificate = Settings::Text("ServerCertificate"),
                                    .files       = folder + "/files",
                                    .gamePort    = game.Port(),
                                    .patch       = patch,
                                    .tables      = tables,
                                    .orders      = counter.orders,
                                    .greeting    = [&](int pid) { return counter.Greet(pid); },
                                    .isAsked     = [&](int pid) { return Friends::IsAsked(database, pid); },
                                    .takeOrder   = [&](const Json& order) { return counter.TakeOrder(order); },
                                    .withdraw    = [&](const Account& account) { return counter.Withdraw(account); }});
    if (!game.Port() || !web.Port()) return 1;
    LogInfo("the server listens on port ", web.Port(), " for the web and on ", game.Port(), " for games");
    LogInfo("its database ", books, " knows ", known ? known->front()["count"].To<int>() : 0, " players");
    if (Settings::Text("ServerAddress") != "127.0.0.1")
        LogInfo("clients on other machines need GameServerFingerprint = ", ServerFingerprint());
    game.SetPace(pace);
    while (!mustEnd) {
        game.FrameMove();
        Link::WaitForTraffic(game.Pause());
    }
    game.Close();
    LogInfo("the server ends, as it was asked to");
    return 0;
}

/// What is damaged inside the database shows only when it is read.
int RunLocalServer(int gamePort, int webPort, double pace) {
    DateLog();
    try {
        return Serve(gamePort, webPort, pace);
    } catch (const std::exception& error) { return LogError("the server ends: ", error.what()), 1; }
}

}  // namespace bowling
