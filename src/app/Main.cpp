// The one program: the game, and the workshop around it.
#include "app/AlleyBench.h"
#include "app/Game.h"
#include "app/Hour.h"
#include "app/LobbyBench.h"
#include "app/RankingsBench.h"
#include "app/RushBench.h"
#include "app/ShopBench.h"
#include "app/SlotsBench.h"
#include "app/ThrowRecorder.h"
#include "core/UILocalizationManager.h"
#include "engine/draw/Window.h"
#include "engine/input/Input.h"
#include "engine/log/Log.h"
#include "engine/loop/Loop.h"
#include "engine/sound/Sound.h"
#include "engine/storage/Files.h"
#include "engine/storage/Settings.h"
#include "engine/templates/Template.h"
#include "engine/time/ClockShift.h"
#include "engine/time/Pace.h"
#include "engine/time/WallClock.h"
#include "engine/workshop/Script.h"
#include "server/LocalServer.h"
#include "server/matches/LaneBench.h"
#include "server/rooms/CrowdBench.h"
#include "simulation/throw/StrikeMap.h"
#include "workshop/EconomyBench.h"
#include "workshop/TableCheck.h"

#include <benchmark/benchmark.h>

#include <fstream>

using namespace engine;

namespace {

using Arguments = std::vector<std::string>;

constexpr const char* Help = R"(bowling                            play
bowling --script FILE              play by a script
bowling --headless [--script FILE] the same, or a minute alone: no window, no sound, as fast as it goes
bowling --shot TEMPLATE FILE.png [LANGUAGE]
                                   draw a screen, by its path below res/; or all finished ones, as thumbnails
bowling --check-templates          load every template and list what is wrong
bowling --check-tables             list every id, text and price in the tables that leads nowhere
bowling --bench NAME               measure: alley, lobby, shop, slots, rush, rankings, strikes, economy, lanes, crowd, or those whose names hold NAME
bowling --record-throws FILE       throw on every kind of lane: the house's people play from that file
bowling --hour [SEED [MINUTES]]    two play on a server of their own while others come and go, and whatever dies in between:
                                   in the end everybody must have what he was told
    --size 540x1200                with any of them: the window's shape
bowling server [PORT [WEB PORT [PACE]]]
                                   the servers that the game talks to; with PACE 20 matches run twenty times as fast
    --pace N                       with any of them: the game's time runs N times as fast
    --player NAME                  with any of them: somebody else on this machine, with folders of his own
    KEY=VALUE                      with any of them: a setting of res/settings.txt, for this run
)";

/// Two games in one folder would overwrite each other's account.
bool HasFolderForItself() {
    // Only a folder that cannot be locked is reported here. Once it is locked, the settings
    // decide.
    if (Files::LockDataFolder()) return Settings::AreUsable();
    LogError("the game ends: another one uses ", Files::DataFolder(),
             ", or it cannot be written. With --player NAME a second player has a folder of his own");
    return false;
}

/// Who sees the game: somebody who plays, somebody who watches a script play, or nobody.
enum class Audience { Player, Watcher, Nobody };

/// Or a new day would come up in the middle of some scripts, and the shop sell other amounts on other days: it is a Thursday.
/// Servers and players whom one starts are told its clock.
void BeginAtNoon() {
    // The added week keeps the days from becoming negative. On a Friday at 15:00 it is (4 - 5 + 7)
    // % 7 = 6 days and 12 hours, less 15 hours: 5 days and 21 hours ahead. On a Thursday at 15:00
    // it comes to 3 hours back.
    constexpr int  Thursday = 4, Week = 7;
    const DateTime now   = WallClock::UtcNow();
    const TimeSpan ahead = TimeSpan((Thursday - now.DayOfWeek() + Week) % Week, 12, 0, 0) - now.TimeOfDay();
    // A number that was given for this run stays as it is; 0 counts as none.
    if (!Settings::Number("SecondsAhead"))
        Settings::Override("SecondsAhead", std::to_string(static_cast<int>(ahead.TotalSeconds())));
    WallClock::Shift(TimeSpan::FromSeconds(Settings::Number("SecondsAhead")));
}

/// Folders, window, sound and clock, and then the game. Scripts have nothing of this machine's own, unless a player was named.
bool Begin(Audience audience) {
    // The two folders are the same as long as no player was named. A script then gets scratch
    // folders and needs no lock; somebody who plays, or a named player, keeps his real folder and
    // must have it for himself.
    if (audience != Audience::Player && Files::SharedFolder() == Files::DataFolder())
        Files::UseScratchFolders();
    else if (!HasFolderForItself())
        return false;
    if (audience != Audience::Nobody) {
        if (!Window::Open(Window::Kind::Shown, "Pin Parade")) {
            std::fputs("There is no display to open a window on.\n", stderr);
            return false;
        }
        SoundDevice::Open();
    }
    // A script that somebody watches runs at the usual speed unless a pace was given. For the
    // other audiences a pace of 0 is left alone.
    if (audience == Audience::Watcher && Pace() == 0) SetPace(1);
    // Before the game starts, so that its first scene already sees the shifted clock.
    if (audience != Audience::Player) BeginAtNoon();
    bowling::StartGame();
    return true;
}

// Ends with 1 only if the game could not begin; closing the game is a success.
int Play() {
    if (!Begin(Audience::Player)) return 1;
    RunLoop();
    SoundDevice::Close();
    return 0;
}

// The script is not even read if the beginning failed. Both must succeed for a 0.
int PlayByScript(const std::string& file, bool isHeadless) {
    return Begin(isHeadless ? Audience::Nobody : Audience::Watcher) && RunScript(file) ? 0 : 1;
}

/// A while without anybody touching it.
int PlayAlone() {
    // There is no script here that could find a fault, so the errors logged in these 60 seconds
    // decide about the result.
    if (!Begin(Audience::Nobody)) return 1;
    RunFor(60);
    return LoggedErrors() == 0 ? 0 : 1;
}

// Draws a single template with theme and language only: the game itself is not started, so there
// is no server and nobody has signed in. What needs a player belongs to ShootAll().
int Shoot(const std::string& path, const std::string& file, const std::string& language) {
    Files::UseScratchFolders();
    if (!Window::Open(Window::Kind::Offscreen)) return 1;
    LoadTheme();
    bowling::UILocalizationManager::Instance()->OnLocalize(language);
    const auto screen = Template::Load(path);
    if (!screen || !screen->Original()) {
        LogError("there is no template ", path);
        return 1;
    }
    // The screen gets a second of frames before its pixels are read, or the picture would show it
    // as it is in its very first moment.
    screen->Copy()->SetActive(true);
    RunFor(1);
    return Files::WriteAtomic(file, EncodePng(Window::Read())) ? 0 : 1;
}

/// All finished screens on one sheet, as somebody finds them who has signed in.
int ShootAll(const std::string& file, const std::string& language) {
    // The order matters: there must be a server before somebody signs in, and the player gets his
    // past, level and language before the sheet is drawn.
    std::istringstream lines("pace 20\nserver\nsignin\nveteran\ngive level 20\nlanguage " + language + "\nsheet " + file);
    return Begin(Audience::Nobody) && RunScript(lines, "--shot all") ? 0 : 1;
}

// Needs the theme but no window, folders or game, so it does not go through Begin(). Any fault
// makes the result 1, which lets a build stop at it.
int Check() {
    LoadTheme();
    const auto faults = CheckTemplates();
    std::printf("%zu faults in templates\n", faults.size());
    return faults.empty() ? 0 : 1;
}

// The names listed here have functions of their own. Any other goes to Google Benchmark as its
// filter, a regular expression, so one word can pick several measurements.
int Bench(const std::string& name) {
    if (name == "alley") return bowling::BenchAlley();
    if (name == "lobby") return bowling::BenchLobby();
    if (name == "shop") return bowling::BenchShop();
    if (name == "rush") return bowling::BenchRush();
    if (name == "slots") return bowling::BenchSlots();
    if (name == "strikes") return bowling::BenchStrikes();
    if (name == "economy") return bowling::BenchEconomy();
    if (name == "lanes") return bowling::BenchLanes();
    if (name == "crowd") return bowling::BenchCrowd();
    if (name == "rankings") return bowling::BenchRankings();
    // The library wants the arguments of a program, with its name first, and keeps to pointers:
    // these strings must live as long as the array is in use.
    std::string filter = "--benchmark_filter=" + name, format = "--benchmark_format=json", program = "bowling";
    char*       arguments[] = {program.data(), filter.data(), format.data()};
    int         count       = 3;
    benchmark::Initialize(&count, arguments);
    // This is the number of benchmarks that matched, so a name that fits none ends with 1.
    return benchmark::RunSpecifiedBenchmarks() > 0 ? 0 : 1;
}

// The minutes are those of the real clock. At the pace of 10 that is set if none was given, 60 of
// them hold ten hours of the game's time.
int SpendAnHour(unsigned seed, double minutes) {
    Files::UseScratchFolders();
    if (Pace() == 0) SetPace(10);
    return bowling::SpendAnHour(seed, minutes);
}

/// Takes out the option and the word behind it.
std::optional<std::string> Take(Arguments& arguments, const char* option) {
    // From "--pace 20 server" it returns "20" and leaves "server". Nothing comes back if the
    // option is missing, but an empty text if it is the last word. Only its first appearance is
    // taken.
    const auto found = std::find(arguments.begin(), arguments.end(), option);
    if (found == arguments.end()) return {};
    const std::string value = std::next(found) == arguments.end() ? "" : *std::next(found);
    arguments.erase(found, std::min(found + 2, arguments.end()));
    return value;
}

}  // namespace

// First takes out the options that go with any command, wherever they stand, then the settings,
// and reads the command from what is left. So the commands below can count on their own words
// being at 0, 1 and so on. A line that cannot be understood ends with 2, a failed run mostly with
// 1.
int main(int argc, char** argv) {
    Arguments arguments(argv + 1, argv + argc);
    if (const auto size = Take(arguments, "--size")) {
        int width = 0, height = 0;
        // Both numbers are needed and must be at least 1: "540x1200" passes, while "540" alone or
        // "0x1200" gets the help text.
        if (std::sscanf(size->c_str(), "%dx%d", &width, &height) != 2 || width < 1 || height < 1)
            return std::fputs(Help, stderr), 2;
        Input::SetScreenSize({static_cast<float>(width), static_cast<float>(height)});
        RunFrames(1);  // it counts from the next frame on
    }
    // Must come before any command begins, because Begin() tells by the folders whether a player
    // was named.
    if (const auto name = Take(arguments, "--player"); name && !Files::UsePlayer(*name)) return std::fputs(Help, stderr), 2;
    const auto headless = std::find(arguments.begin(), arguments.end(), "--headless");
    const bool isAlone  = headless != arguments.end();
    if (isAlone) arguments.erase(headless);
    if (const auto pace = Take(arguments, "--pace")) SetPace(std::atoi(pace->c_str()));
    // The options are out by now, so --script is the first word even in "--player Ann --script
    // FILE".
    if (isAlone || (!arguments.empty() && arguments[0] == "--script"))
        Settings::Override("VersionCheckUrl",
                           "http://127.0.0.1:1/");  // no server, unless a script starts one or a setting names it
    // Comes after the override above, so that an address given on the command line wins over it;
    // the games that Hour.cpp starts headless get to their server that way. The first equals sign
    // divides: "A=b=c" sets A to "b=c". Every word with such a sign is taken as a setting, so a
    // file name must not have one.
    std::erase_if(arguments, [](const std::string& one) {
        const size_t equals = one.find('=');
        if (equals == one.npos) return false;
        Settings::Override(one.substr(0, equals), one.substr(equals + 1));
        return true;
    });
    // Stands in for words at the end that were left out, so the commands need not look at the
    // count for those.
    const auto word = [&](size_t index, const char* otherwise = "") {
        return index < arguments.size() ? arguments[index] : otherwise;
    };

    const std::string what = word(0);
    // With nothing left, --headless alone decides between the minute without anybody and the real
    // game.
    if (what.empty()) return isAlone ? PlayAlone() : Play();
    if (what == "--script" && arguments.size() == 2) return PlayByScript(arguments[1], isAlone);
    // Must be asked before the next line, which would look for a template of the name "all".
    if (what == "--shot" && arguments.size() >= 3 && arguments[1] == "all") return ShootAll(arguments[2], word(3, "English"));
    if (what == "--shot" && arguments.size() >= 3) return Shoot(arguments[1], arguments[2], word(3, "English"));
    if (what == "--check-templates") return Check();
    if (what == "--check-tables") return bowling::PrintTableFaults();
    if (what == "--bench" && arguments.size() == 2) return Bench(arguments[1]);
    if (what == "--record-throws" && arguments.size() == 2) return bowling::RecordThrows(arguments[1]) ? 0 : 1;
    // Without further words it is seed 1 and 60 minutes.
    if (what == "--hour")
        return SpendAnHour(static_cast<unsigned>(std::atoi(word(1, "1").c_str())), std::atof(word(2, "60").c_str()));
    if (what == "server")
        return bowling::RunLocalServer(std::atoi(word(1, "32100").c_str()), std::atoi(word(2).c_str()),
                                       std::atof(word(3, "1").c_str()));
    // Known commands with the wrong number of words arrive here too, such as --bench without a
    // name. Help that was asked for is a success and goes to stdout.
    std::fputs(Help, what == "--help" ? stdout : stderr);
    return what == "--help" ? 0 : 2;
}
