#include "app/AlleyBench.h"

#include "app/Game.h"
#include "engine/draw/Window.h"
#include "engine/input/Input.h"
#include "engine/loop/Loop.h"
#include "engine/storage/Files.h"
#include "engine/templates/Template.h"
#include "match/PhaseOfflineGame.h"
#include "simulation/BowlingGameSystem.h"

#include <GLES3/gl3.h>
#include <unistd.h>

#include <chrono>
#include <fstream>

namespace bowling {

using namespace engine;

/// Since the program was started, with all that ran before main.
static double MillisecondsSinceStart() {
    std::ifstream stat("/proc/self/stat");
    std::string   word;
    for (int i = 0; i < 22; ++i) stat >> word;
    timespec now{};
    clock_gettime(CLOCK_BOOTTIME, &now);
    return static_cast<double>(now.tv_sec) * 1e3 + static_cast<double>(now.tv_nsec) * 1e-6 -
           std::stod(word) * 1e3 / static_cast<double>(sysconf(_SC_CLK_TCK));
}

static double ResidentMegabytes() {
    std::ifstream statm("/proc/self/statm");
    double        size = 0, resident = 0;
    statm >> size >> resident;
    return resident * static_cast<double>(sysconf(_SC_PAGESIZE)) / 1e6;
}

int BenchAlley() {
    const auto alley = Window::Open(640, 960, Window::Kind::Offscreen) ? Template::Load("scenes/AlleyAim") : nullptr;
    if (!alley || !alley->Copy()) return 1;
    RunFrames(1);
    glFinish();
    const double first = MillisecondsSinceStart();

    // Others use the machine too: the best of several stretches counts.
    using Clock    = std::chrono::steady_clock;
    double fastest = 0;
    for (int stretch = 0; stretch < 50; ++stretch) {
        constexpr int Frames = 12;
        const auto    begin  = Clock::now();
        RunFrames(Frames);
        glFinish();
        fastest = std::max(fastest, Frames / std::chrono::duration<double>(Clock::now() - begin).count());
    }
    std::printf("{\"fps\": %.0f, \"first_picture_ms\": %.0f, \"resident_mb\": %.0f}\n", fastest, first, ResidentMegabytes());
    return 0;
}

/// Seconds for each frame, from the swipe to the next throw.
static std::vector<double> TimeThrow() {
    const BowlingGameSystem& game   = *BowlingGameSystem::Instance();
    const int                thrown = game.TotalEndRoundCount();
    const Vec2               middle = Input::ScreenSize() / 2;
    std::vector<double>      frames;
    Input::Swipe(middle - Vec2(0, 300), middle + Vec2(10, 40), 0.16f);
    while (game.TotalEndRoundCount() == thrown && frames.size() < 2000) {
        const auto begin = std::chrono::steady_clock::now();
        RunFrames(1);
        if (Window::IsOpen()) glFinish();
        frames.push_back(std::chrono::duration<double>(std::chrono::steady_clock::now() - begin).count());
    }
    RunFor(1);
    return frames;
}

/// Others use the machine too: of the same moment in several throws the fastest counts. Sorted.
static std::vector<double> TimeThrows(int count) {
    std::vector<double> best = TimeThrow();
    for (int i = 1; i < count; ++i) {
        const std::vector<double> next = TimeThrow();
        best.resize(std::min(best.size(), next.size()));
        for (size_t frame = 0; frame < best.size(); ++frame) best[frame] = std::min(best[frame], next[frame]);
    }
    std::sort(best.begin(), best.end());
    return best;
}

int BenchMatch() {
    Files::UseScratchFolders();
    StartGame();
    RunFor(1);
    PhaseOfflineGame::StartOffline();
    RunFor(2);
    const std::vector<double> own = TimeThrows(1);
    if (!Window::Open(640, 960, Window::Kind::Offscreen)) return 1;
    RunFor(1);
    const std::vector<double> drawn = TimeThrows(5);
    std::printf("{\"fps\": %.0f, \"slowest_ms\": %.1f, \"own_ms\": %.2f, \"resident_mb\": %.0f}\n", 1 / drawn[drawn.size() / 2],
                drawn[drawn.size() * 99 / 100] * 1e3, own[own.size() / 2] * 1e3, ResidentMegabytes());
    return 0;
}

}  // namespace bowling
