/*
 * Lets several headless games, each a process of its own, do errands on one server, and breaks
 * into that at random times. A loop looks ten times a second, starts whoever is missing or has
 * ended, and now and then draws what dies or changes next. When the time is up everybody who ever
 * played is started once more, and the result depends on whether they all end and whether a file
 * of faults lies in the shared folder. All draws come from one generator, in which the seed
 * decides the sequence.
 */
#include "app/Hour.h"

#include "app/OwnProcess.h"
#include "engine/log/Log.h"
#include "engine/loop/Loop.h"
#include "engine/storage/Files.h"
#include "engine/storage/Settings.h"
#include "engine/time/Pace.h"
#include "engine/workshop/Script.h"

#include <filesystem>
#include <map>
#include <memory>
#include <random>
#include <sstream>

#include <unistd.h>

namespace bowling {

using namespace engine;
using Clock = std::chrono::steady_clock;

namespace {

using Game = std::unique_ptr<OwnProcess>;

/// Does errands until then, should it live so long.
Game StartGame(const std::string& player, unsigned seed, Clock::time_point end) {
    const std::filesystem::path shared = Files::SharedFolder();
    const std::string           script = shared / (player + ".txt");
    // In whole seconds, and nothing is left for those who are started after the end: they get 0 or
    // less.
    const auto                  left   = std::chrono::duration_cast<std::chrono::seconds>(end - Clock::now()).count();
    Files::WriteAtomic(script, "errands tests/scripts/guests/errands.txt " + std::to_string(seed) + " " + std::to_string(left));
    return std::make_unique<OwnProcess>(
        std::vector<std::string>{"--headless", "--player", player, "--pace", std::to_string(Pace()), "--script", script,
                                 "VersionCheckUrl=" + Settings::Text("VersionCheckUrl")},
        shared.parent_path());
}

bool Do(const std::string& lines) {
    std::istringstream text(lines);
    return RunScript(text, "hour");
}
bool StartServer() { return Do("server Awards=1 FriendsLife=1"); }

}  // namespace

int SpendAnHour(unsigned seed, double minutes) {
    if (!StartServer()) return 1;
    std::mt19937                chance(seed);
    const auto                  end = Clock::now() + std::chrono::seconds(std::lround(minutes * 60));
    const std::vector           visitors{"Cleo", "Dan", "Eve"};  // one at a time; the two others are always there
    // At least 1, because the waiting time below is divided by it.
    const auto                  pace = static_cast<unsigned>(std::max(Pace(), 1));
    std::map<std::string, Game> games;
    std::string                 visitor = "Cleo";

    const auto come = [&](const std::string& name) {
        games[name] = nullptr;  // the old one dies first
        games[name] = StartGame(name, static_cast<unsigned>(chance()), end);
    };
    // From 60 to 459 seconds of the game's time: at pace 10 that is 6 to 45.9 seconds on the real
    // clock.
    const auto nextDeath = [&] { return Clock::now() + std::chrono::milliseconds((60 + chance() % 400) * 1000 / pace); };
    for (auto death = nextDeath(); Clock::now() < end && !IsQuitting(); usleep(100'000)) {
        // On the first turn nobody is there yet, so this also starts all three.
        for (const auto& name : {std::string("Ann"), std::string("Ben"), visitor})
            if (!games[name] || games[name]->Answer()) come(name);
        if (Clock::now() < death) continue;
        death = nextDeath();
        // Of nine cases two fall to each of Ann, Ben, the visitor and the server, and one to the
        // new week and season.
        switch (chance() % 9) {
            case 0:
            case 1: come("Ann"); break;
            case 2:
            case 3: come("Ben"); break;
            case 4:
            // Only the old visitor is ended here; the next turn of the loop starts the new one,
            // who may be the same. The name stays in the map, so he is also asked at the end.
            case 5: games[visitor] = nullptr, visitor = visitors[chance() % visitors.size()]; break;
            case 6: Do("week\nseason"); break;
            default: StartServer();
        }
    }
    if (IsQuitting()) return 1;
    // Whoever was here comes once more, to look at what he has.
    constexpr auto Patience = std::chrono::minutes(2);
    const auto     areDone  = [&] {
        return std::ranges::all_of(games, [](const auto& one) { return one.second->Answer().has_value(); });
    };
    // This also fills the empty places that visitors left behind, which areDone() relies on: it
    // looks into every game without asking whether there is one.
    for (const auto& [name, game] : games) come(name);
    while (Clock::now() < end + Patience && !areDone() && !IsQuitting()) usleep(100'000);
    if (!areDone()) return LogError("somebody does not get in any more"), 1;
    const auto faults = Files::Read(Files::SharedFolder() + "/faults");
    if (faults) std::fputs(faults->c_str(), stdout);
    return faults ? 1 : 0;
}

}  // namespace bowling
