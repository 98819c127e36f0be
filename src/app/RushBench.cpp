/*
 * Lets a driver play the rush with several sets of habits, then prints how often layouts stop it,
 * how long runs last and how fast frames are drawn. PlayAll forks one child for each kind; it
 * plays all its runs and sends a Result back through a pipe. The frame rate is measured afterwards
 * in the parent, when the children have been read. The return value judges layouts, cuts and the
 * usual player's time, but not the frame rate.
 */
#include "app/RushBench.h"

#include "app/Game.h"
#include "app/Measures.h"
#include "core/ShardConfigInfo.h"
#include "engine/draw/Window.h"
#include "engine/loop/Loop.h"
#include "engine/math/Random.h"
#include "engine/storage/Files.h"
#include "minigames/rush/MinigameRolltheBallLaneController.h"
#include "minigames/rush/RolltheBallHurdleInfoManager.h"
#include "minigames/rush/RushCourse.h"
#include "ui/PrefabManager.h"
#include "workshop/RushDriver.h"

#include <GLES3/gl3.h>
#include <sys/wait.h>
#include <unistd.h>

namespace bowling {

using namespace engine;

namespace {

constexpr int Runs = 20, MostLayouts = 100;

struct Kind {
    const char* name;
    RushHabits  habits;
};
// BenchRush takes the first as the good player and the second as the usual one, so these two must
// keep their places.
const Kind Kinds[] = {{"good", {}},
                      {"usual", {0.25f, 0.06f, 0.15f, 0.16f, 2}},
                      {"keys", {.delay = 0.25f, .eye = 0.06f, .hand = 0.15f, .pause = 0.16f, .ahead = 2, .hasKeys = true}},
                      {"novice", {0.33f, 0.1f, 0.3f, 0.25f, 1.4f}}};

/// What the runs of one kind of player were like.
struct Result {
    // Plain arrays without pointers, as the whole struct crosses a pipe as bytes. Where a child
    // fails it stays zero, and a usual player's middle of 0 fails the bench.
    float seconds[Runs]        = {};
    int   passed[MostLayouts]  = {};  // by layout, how often somebody came to its end
    int   stopped[MostLayouts] = {};
    int   cut                  = 0;  // runs of which the server would not believe all

    float Middle() const {
        std::vector<float> sorted(std::begin(seconds), std::end(seconds));
        std::ranges::sort(sorted);
        // The mean of the 10th and 11th of 20 sorted runs, which takes an even number of runs.
        return (sorted[Runs / 2 - 1] + sorted[Runs / 2]) / 2;
    }
};

bool Begin() {
    StartGame();
    return RunUntil([] { return FindObject("PanelTitle") != nullptr; }, 10);
}

/// Would the server take something off what the run that has just ended has brought?
bool IsCut(float seconds) {
    // Reads the lane as the run has left it, so it has to be called before the next BeginRun.
    // Exactly the most is not yet a cut.
    const auto&            lane   = *Prefabs().minigameRolltheBallLaneController();
    const ShardConfigInfo& config = *ShardConfigInfo::Instance();
    const auto             most   = RushScore::Most(seconds, lane.GetDistance());
    return lane.GetDistance() > most.distance || lane.GetPins() > most.pins * config.BowlingRush_object_score() ||
           lane.GetChips() > most.chips * config.BowlingRush_object_chip();
}

Result Play(const Kind& kind) {
    constexpr float LongestRun = 600;
    Result          result;
    if (!Begin()) return result;
    for (int i = 0; i < Runs; ++i) {
        // Run i starts from the same seeds for each kind, which makes the kinds comparable and a
        // run repeatable.
        Random::Seed(static_cast<unsigned>(i));
        RushDriver::BeginRun();
        RushDriver driver(kind.habits, static_cast<unsigned>(i));
        driver.onLayout = [&](int layout, bool isPassed) {
            // Layout 0 and numbers beyond the arrays are not counted.
            if (layout > 0 && layout < MostLayouts) ++(isPassed ? result.passed : result.stopped)[layout];
        };
        result.seconds[i] = driver.Drive(LongestRun);
        result.cut += IsCut(result.seconds[i]);
    }
    return result;
}

/// Each kind in a process of its own: there are several processors.
std::vector<Result> PlayAll() {
    std::vector<std::pair<pid_t, int>> players;
    for (const Kind& kind : Kinds) {
        int        ends[2];
        const bool isOpen = pipe(ends) == 0;
        const auto player = isOpen ? fork() : -1;
        if (player == 0) {
            const Result result = Play(kind);
            // Leaves at once, so the child neither goes on with the loop nor runs the exit
            // handlers it has from its parent. A Result of under 1 KB fits into the pipe, so no
            // child waits to be read.
            _exit(write(ends[1], &result, sizeof result) == sizeof result ? 0 : 1);
        }
        // While the parent held this end open, a child that died early would never bring the read
        // below to an end.
        if (isOpen) close(ends[1]);
        players.emplace_back(player, ends[0]);
    }
    std::vector<Result> results(players.size());
    for (size_t i = 0; i < players.size(); ++i) {
        char* place = reinterpret_cast<char*>(&results[i]);
        // A read may bring only a part, so it goes on until the struct is full or the pipe ends.
        for (size_t left = sizeof(Result); left > 0;) {
            const ssize_t count = read(players[i].second, place, left);
            if (count <= 0) break;
            place += count, left -= static_cast<size_t>(count);
        }
        waitpid(players[i].first, nullptr, 0);
    }
    return results;
}

/// Frames a second on the first stretches of a run. Others use the machine too: of each stretch the best of several times counts.
double MeasureFrames() {
    constexpr int   Times = 4, Stretches = 14, Frames = 15;
    constexpr float Steered = 0.3f;  // in between: what the machine at the wheel thinks is not the game's work
    if (!Window::Open(Window::Kind::Offscreen) || !Begin()) return 0;
    std::vector<double> best(Stretches, 1e9);
    for (int i = 0; i < Times; ++i) {
        // The same seeds each time, so that a stretch is compared with itself.
        Random::Seed(7);
        RushDriver::BeginRun();
        RushDriver driver({}, 1);
        for (double& time : best) {
            // Less than was asked for means that the run has ended early, and there is nothing to
            // measure.
            if (driver.Drive(Steered) < Steered) return 0;
            // Waits until earlier drawing is done, so that it is not counted; the second call
            // includes the drawing of these frames.
            glFinish();
            const double start = Milliseconds(CLOCK_MONOTONIC);
            RunFrames(Frames);
            glFinish();
            time = std::min(time, Milliseconds(CLOCK_MONOTONIC) - start);
        }
    }
    // 14 stretches of 15 frames are 210; if their best times add up to 3500 ms, that makes 60 a
    // second.
    return Stretches * Frames * 1e3 / std::accumulate(best.begin(), best.end(), 0.0);
}

}  // namespace

int BenchRush() {
    Files::UseScratchFolders();
    const std::vector<Result> results = PlayAll();

    // What the children have loaded stayed in their own memory.
    RolltheBallHurdleInfoManager::Instance()->Load();
    bool isFair = true;
    for (const auto& [layout, places] : RolltheBallHurdleInfoManager::Instance()->Layouts()) {
        const int stopped = results[0].stopped[layout], all = stopped + results[0].passed[layout];
        // Fewer than four meetings prove nothing. Otherwise 2 stops of 4 still pass, while 3 of 5
        // do not, since 6 > 5.
        isFair &= all < 4 || 2 * stopped <= all;
        std::printf("layout %2d stops %2d of %3d\n", layout, stopped, all);
    }
    for (size_t i = 0; i < results.size(); ++i) std::printf("%s\"%s\": %.0f", i ? ", " : "{", Kinds[i].name, results[i].Middle());
    int cut = 0;
    for (const Result& result : results) cut += result.cut;
    std::printf(", \"cut\": %d, \"fps\": %.0f}\n", cut, MeasureFrames());
    const float usual = results[1].Middle();
    return isFair && cut == 0 && usual >= 45 && usual <= 120 ? 0 : 1;
}

}  // namespace bowling
