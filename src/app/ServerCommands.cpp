// What scripts can say about servers and accounts. Whenever one runs, it is noon of a Thursday, UTC, as it begins:
//
//     server [FOLDER]           a server of one's own; the folder keeps what both sides know from one run to the next. A
//                               second one kills the first. Settings may follow: CupPeople=2
//     beside FILE               a second player, called as the file, plays that script there, with a game of his own
//     together                  waits until he has come to its end
//     account                   waits until the title has let the player in, wherever that leads him
//     signin                    the same, also from elsewhere in the game, and ends in the lobby
//     give chips 15000          sets what the player has; `ball 1003` and `item 4:2` are things
//     give gift Ball:1003       a present from the house, which he finds in his box
//     visit 1005 [20]           that friend of the house comes online, for so many minutes; with 0 he goes
//     moved -50 90 besides 100   since the last such line, or `give`, his chips have moved in these two steps, and
//                               perhaps by 100 besides
//     announce We close at nine.  the operator says it to all players
//     offer 113 60              the server sells the product 113 as on offer, for a minute
//     patch WCClearScore ClearScore 1     between two servers: the second offers a table in which each row has that, besides
//                               what was patched before
//     patch ShardConfig Value 0 Collecting_OnOff   the same for the rows that have the last word in a cell
//     cut 2                     the line to the server is cut, for two real seconds
//     late 3                    from now on the game hears what the server says so many seconds later; with 0 at once
//     week                      the week of the challenges ends
//     season                    and the jackpot's season
//     gift 3                    takes that challenge's gift from the map, if it is still there, and asks once more, in vain
//     use ball 1003             puts it in use
//     veteran                   he needs no first steps any more: all halls are open
//     adult                     he has told his age
//     has hearts 3              waits until he has so many, or so much chips or cash
//     player                    prints who he is and what he has, as the client knows it
#include "app/OwnProcess.h"
#include "core/CommonDefine.h"
#include "core/Drav_Xts.h"
#include "core/PhaseManager.h"
#include "core/ResourceManager.h"
#include "core/define/Preferences.h"
#include "data/AccountManager.h"
#include "data/equipment/EquipmentManager.h"
#include "engine/http/Transfer.h"
#include "engine/input/Input.h"
#include "engine/loop/Loop.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "engine/storage/Settings.h"
#include "engine/time/Pace.h"
#include "engine/workshop/Script.h"
#include "net/game/OVNetwork.h"
#include "net/session/Cable.h"
#include "protocol/Reward.h"
#include "ui/UIPopupPanel.h"

#include <filesystem>
#include <regex>
#include <sstream>

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

namespace bowling {

namespace {

using Line = std::vector<std::string>;
using CommonDefine::Phase;

/// One for servers of this script alone. The socket stays: as long as it is bound the system gives the port to nobody who takes
/// any free one, and a server that names it may listen there, for both allow to share it.
int FreePort() {
    const int   holder = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0), yes = 1;
    sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    socklen_t   size = sizeof address;
    setsockopt(holder, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    bind(holder, reinterpret_cast<sockaddr*>(&address), size);
    getsockname(holder, reinterpret_cast<sockaddr*>(&address), &size);
    return ntohs(address.sin_port);
}
bool Answers(int port) {
    const int         probe = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
    const sockaddr_in address{
        .sin_family = AF_INET, .sin_port = htons(static_cast<uint16_t>(port)), .sin_addr = {htonl(INADDR_LOOPBACK)}};
    const bool isThere = connect(probe, reinterpret_cast<const sockaddr*>(&address), sizeof address) == 0;
    close(probe);
    return isThere;
}

int WebPort() {
    static const int port = FreePort();
    return port;
}

/// The setting that makes it the same time there.
std::string Clock() { return "SecondsAhead=" + Settings::Text("SecondsAhead"); }

std::string StartServer(const Line& words) {
    static const int                   gamePort = FreePort(), webPort = WebPort();
    static std::unique_ptr<OwnProcess> server;
    static const std::string           scratch  = Files::DataFolder();  // gone with this run
    std::vector<std::string>           settings = {words.begin() + 1, words.end()};
    std::string                        folder   = scratch + "/server";
    if (!settings.empty() && settings[0].find('=') == std::string::npos) {
        folder = std::filesystem::absolute(settings[0]).string();
        settings.erase(settings.begin());
    }
    Files::SetFolders(folder + "/cache/bowling", folder + "/bowling");
    Settings::Override("VersionCheckUrl", "http://127.0.0.1:" + std::to_string(webPort) + "/VersionCheck.aspx");
    server = nullptr;
    // Scripts count chips, and tap what awards would cover: who wants those says Awards=1. On a busy machine they take their
    // time.
    std::vector<std::string> arguments = {
        "server",   std::to_string(gamePort), std::to_string(webPort), std::to_string(std::max(Pace(), 1)),
        "Awards=0", "PlayerPatience=20",      "FriendsLife=0",         Clock()};
    arguments.insert(arguments.end(), settings.begin(), settings.end());
    server = std::make_unique<OwnProcess>(arguments, folder);
    for (int tries = 0; tries < 6000; ++tries) {
        if (Answers(webPort)) return {};
        usleep(10'000);  // not a frame may pass: the title asks only once
    }
    return "the server does not answer";
}

std::unique_ptr<OwnProcess> guest;

/// He finds the secrets that his game and the server share where the server has them.
std::string InviteGuest(const Line& words) {
    const std::filesystem::path file = words.at(1), shared = Files::SharedFolder();
    guest = std::make_unique<OwnProcess>(Line{"--headless", "--player", file.stem(), "--pace", std::to_string(Pace()), "--script",
                                              file, "VersionCheckUrl=" + Settings::Text("VersionCheckUrl"), Clock()},
                                         shared.parent_path());
    return {};
}
std::string WaitForGuest(const Line&) {
    constexpr float    LongestWait = 300;
    std::optional<int> answer;
    RunUntil([&] { return (answer = guest->Answer()).has_value(); }, LongestWait);
    if (answer == 0) return {};
    guest->Stop();
    return "the second player has not come to the end";
}

bool IsInTitle() {
    const Phase phase = PhaseManager::Instance()->CurrentPhase();
    return phase == Phase::None || phase == Phase::Initialize || phase == Phase::Title;
}

/// Out of the title, past whatever it advertises.
std::string PassTitle() {
    bool hasFailed = false;
    RunUntil(
        [&] {
            const Object* advert = FindObject("PanelFacebookLoginAd");
            if (UIPopupPanel* panel = advert && advert->IsActive() ? advert->Get<UIPopupPanel>() : nullptr;
                panel && !panel->IsLeaving())
                panel->Out();
            hasFailed = FindObject("btnPlayOffline") && FindObject("btnPlayOffline")->IsActive();
            return hasFailed || !IsInTitle();
        },
        40);
    return hasFailed || IsInTitle() ? "the title does not let the player in" : "";
}

std::string ComeToAccount(const Line&) {
    std::string fault = PassTitle();
    if (fault.empty()) std::printf("account %s\n", AccountManager::Instance()->GameID().c_str());
    return fault;
}

std::string SignIn(const Line&) {
    if (!IsInTitle()) AccountManager::Instance()->Logout();
    std::string fault = PassTitle();
    if (fault.empty() && PhaseManager::Instance()->CurrentPhase() != Phase::Mainmenu) {
        OVNetwork::Instance()->LeaveLane();  // a new player may be on his way into his first game
        PhaseManager::Instance()->ChangePhase(Phase::Mainmenu);
    }
    RunFor(0.5f);
    return fault;
}

std::string Order(const std::string& page, const HttpRequest::Fields& form) {
    const std::string server = Settings::Text("VersionCheckUrl");
    const Transfer    transfer({.address = server.substr(0, server.rfind('/')) + page, .form = form});
    while (!transfer.IsDone()) RunFrames(1);
    RunFor(0.2f);  // the server tells the client too
    const auto& reply = transfer.Reply();
    return reply.error.empty() || reply.bytes.empty() ? reply.error : reply.bytes;
}
/// The steps in which the player's chips move.
class Purse {
public:
    static Purse& Instance() {
        static Purse purse;
        return purse;
    }
    void Count() {
        steps.clear();
        last = AccountManager::Instance()->Chip;
    }
    const std::vector<int64_t>& Steps() const { return steps; }

private:
    Purse() { AccountManager::Changed += Bind<&Purse::OnChanged>(this); }
    void OnChanged() {
        const int64_t now = AccountManager::Instance()->Chip;
        if (now != last) steps.push_back(now - last);
        last = now;
    }
    std::vector<int64_t> steps;
    int64_t              last = 0;
};

std::string Visit(const Line& words) {
    return Order("/visit", {{"person", words.at(1)}, {"minutes", words.size() > 2 ? words[2] : "30"}});
}

std::string Give(const Line& words) {
    if (words.at(1) == "gift") return Order("/gift", {{"player", AccountManager::Instance()->GameID()}, {"gift", words.at(2)}});
    std::string wrong = Order("/give", {{"player", AccountManager::Instance()->GameID()}, {words.at(1), words.at(2)}});
    if (wrong.empty() && words[1] == "chips" &&
        !RunUntil([&] { return *AccountManager::Instance()->Chip == std::stoll(words[2]); }, 60))
        wrong = "the player does not hear of his chips";
    Purse::Instance().Count();
    return wrong;
}

std::string Moved(const Line& words) {
    std::vector<int64_t> wanted, besides;
    for (auto word = words.begin() + 1, end = std::find(word, words.end(), "besides"); word != words.end(); ++word)
        if (word != end) (word < end ? wanted : besides).push_back(std::stoll(*word));
    Purse&     purse   = Purse::Instance();
    const bool isRight = RunUntil(
        [&] {
            auto steps = purse.Steps();
            std::erase_if(steps, [&](int64_t step) { return std::ranges::count(besides, step) > 0; });
            return steps == wanted;
        },
        10);
    std::string steps;
    for (const int64_t step : purse.Steps()) steps += " " + std::to_string(step);
    purse.Count();
    return isRight ? "" : "the chips have moved by" + (steps.empty() ? " nothing" : steps);
}

std::string TellAll(const Line& words) {
    std::string text;
    for (size_t i = 1; i < words.size(); ++i) text += (i > 1 ? " " : "") + words[i];
    return Order("/notice", {{"title", "News"}, {"text", text}});
}

std::string Offer(const Line& words) { return Order("/offer", {{"product", words.at(1)}, {"seconds", words.at(2)}}); }

std::string CutLine(const Line& words) {
    PullCable(std::chrono::milliseconds(std::lround(std::stof(words.at(1)) * 1000)));
    return {};
}

std::string DelayLine(const Line& words) { return lineDelay = std::stof(words.at(1)), ""; }

std::string EndWeek(const Line&) { return Order("/week", {}); }
std::string EndSeason(const Line&) { return Order("/season", {}); }

/// The server looks for it when it starts.
std::string PatchTable(const Line& words) {
    const std::string name = "New_Ref" + words.at(1) + ".xts", &column = words.at(2);
    const std::string file  = Files::DataFolder() + "/server/files/patch/999/" + name;
    auto              table = Files::Read(file);
    if (!table) table = ResourceManager::Instance()->GetBuiltInData(name);
    if (!table) return "there is no such table";
    const std::regex   cell("<" + column + ">[^<]*<");
    const std::string  only = words.size() > 4 ? ">" + words[4] + "<" : "";
    std::istringstream rows(Drav_Xts::Decrypt(*table));  // each on its line
    std::string        patched;
    for (std::string row; std::getline(rows, row); patched += row + "\n")
        if (row.find(only) != row.npos) row = std::regex_replace(row, cell, "<" + column + ">" + words.at(3) + "<");
    return Files::WriteAtomic(file, Drav_Xts::Decrypt(patched)) ? "" : "cannot write it";
}

/// By touching it on the map, if it is still there. Then he asks for it once more.
std::string TakeGift(const Line& words) {
    static std::optional<size_t> paid;
    struct Listener {
        void Hear(const std::vector<CReward>& rewards) { paid = rewards.size(); }
    };
    static Listener   listener;
    const std::string gift = "gift" + words.at(1);
    if (FindObject(gift)) {
        if (!Input::Tap(gift) || !RunUntil([] { return FindObject("btnOK") != nullptr; }, 20)) return gift + " stays closed";
        RunFor(0.5f);
        Input::Tap("btnOK");
        if (!RunUntil([] { return FindObject("PanelPopupSingleReward") == nullptr; }, 10)) return "its popup stays";
    }
    paid.reset();
    OVNetwork::Instance()->SetNotifyWeeklyChallengeReward(Bind<&Listener::Hear>(&listener));
    OVNetwork::Instance()->WeeklyChallengeRewardReq(std::stoi(words.at(1)));
    if (!RunUntil([] { return paid.has_value(); }, 20)) return "the server does not answer";
    return *paid == 0 ? "" : gift + " is paid twice";
}

std::string Use(const Line& words) {
    const int id = std::stoi(words.at(2));
    if (words.at(1) != "ball") return "only balls can be put in use here";
    OVNetwork::Instance()->ChangeInGameEquipBallReq(AccountManager::Instance()->PID, id);
    return RunUntil([=] { return EquipmentManager::Instance()->CurrentBallId() == id; }, 5) ? "" : "the server does not allow it";
}

std::string HasComeTo(const Line& words) {
    const AccountManager& account = *AccountManager::Instance();
    const auto            amount  = [&]() -> int64_t {
        return words.at(1) == "hearts" ? *account.Stamina : words[1] == "cash" ? *account.Cash : *account.Chip;
    };
    return RunUntil([&] { return amount() == std::stoll(words.at(2)); }, 20) ? "" : "he has " + std::to_string(amount());
}

std::string PrintPlayer(const Line&) {
    const AccountManager&   account = *AccountManager::Instance();
    const EquipmentManager& mine    = *EquipmentManager::Instance();
    std::printf("player %s level %d chips %lld cash %lld gems %d tickets %d hearts %d ball %d pins %d lane %d alley %d\n",
                account.GameID().c_str(), *account.Level, static_cast<long long>(*account.Chip),
                static_cast<long long>(*account.Cash), *account.Diamond, *account.Ticket, *account.Stamina, mine.CurrentBallId(),
                mine.CurrentPinId(), mine.CurrentLaneId(), mine.CurrentInteriorID());
    return {};
}

/// Somebody who needs no first steps any more: he finds all halls and has his items.
std::string GrowUp(const Line&) {
    AccountManager::Instance()->SetOldInstaller();
    return {};
}

std::string TellAge(const Line&) {
    Preferences::Set(CommonDefine::playerpref_CheckAdultUser, 1);
    return {};
}

const ScriptCommand server("server", StartServer);
const ScriptCommand beside("beside", InviteGuest);
const ScriptCommand together("together", WaitForGuest);
const ScriptCommand account("account", ComeToAccount);
const ScriptCommand signin("signin", SignIn);
const ScriptCommand give("give", Give);
const ScriptCommand visit("visit", Visit);
const ScriptCommand moved("moved", Moved);
const ScriptCommand announce("announce", TellAll);
const ScriptCommand offer("offer", Offer);
const ScriptCommand patch("patch", PatchTable);
const ScriptCommand cut("cut", CutLine);
const ScriptCommand late("late", DelayLine);
const ScriptCommand week("week", EndWeek);
const ScriptCommand season("season", EndSeason);
const ScriptCommand gift("gift", TakeGift);
const ScriptCommand use("use", Use);
const ScriptCommand has("has", HasComeTo);
const ScriptCommand player("player", PrintPlayer);
const ScriptCommand veteran("veteran", GrowUp);
const ScriptCommand adult("adult", TellAge);

}  // namespace

}  // namespace bowling
