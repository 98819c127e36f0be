#include "app/AlleyBench.h"

#include "engine/draw/Window.h"
#include "engine/loop/Loop.h"
#include "engine/templates/Template.h"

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
    return static_cast<double>(now.tv_sec) * 1e3 + static_cast<double>(now.tv_nsec) * 1e-6 - std::stod(word) * 1e3 / static_cast<double>(sysconf(_SC_CLK_TCK));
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

}  // namespace bowling
