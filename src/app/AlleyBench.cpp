#include "app/AlleyBench.h"

#include "engine/draw/Camera.h"
#include "engine/draw/Model.h"
#include "engine/draw/Window.h"
#include "engine/log/Log.h"
#include "engine/loop/Loop.h"
#include "engine/templates/Template.h"

#include <GLES3/gl3.h>
#include <unistd.h>

#include <chrono>
#include <fstream>

namespace bowling {

using namespace engine;

static Object* MakeAlley(bool strike) {
    if (!Window::Open(640, 960, Window::Kind::Offscreen)) return nullptr;
    const auto alley = Template::Load("Game/Alley");
    if (!alley) return nullptr;
    Object* scene     = alley->Copy();
    auto*   camera    = Object::Create("camera")->Add<Camera>();
    camera->nearPlane  = 0.3f;
    camera->background = Color::Hex(0x03061F);
    if (strike) {
        camera->fieldOfView = 47;
        camera->Owner()->SetPosition({0, 1.7f, -32.6f});
        camera->Owner()->SetRotation(Quat::Look(Vec3(0, 1.3f, -41) - camera->Owner()->Position()));
        scene->FindBelow("ball")->SetPosition({0, 0.23f, -38});
    } else {
        camera->fieldOfView = 22;
        camera->Owner()->SetPosition({0, 2.5f, 9.6f});
        camera->Owner()->SetRotation(Quat::Look(Vec3(0, 0.13f, -20) - camera->Owner()->Position()));
    }
    return scene;
}

int DrawAlley(const std::string& pngFile, bool strike) {
    if (!MakeAlley(strike)) return 1;
    RunFrames(1);
    std::ofstream(pngFile, std::ios::binary) << EncodePng(Window::Read());
    return 0;
}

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
    if (!MakeAlley(false)) return 1;
    RunFrames(1);
    glFinish();
    const double first = MillisecondsSinceStart();

    // Others use the machine too: the best of several stretches counts.
    using Clock    = std::chrono::steady_clock;
    double fastest = 0;
    for (int stretch = 0; stretch < 12; ++stretch) {
        constexpr int Frames = 50;
        const auto    begin  = Clock::now();
        RunFrames(Frames);
        glFinish();
        fastest = std::max(fastest, Frames / std::chrono::duration<double>(Clock::now() - begin).count());
    }
    std::printf("{\"fps\": %.0f, \"first_picture_ms\": %.0f, \"resident_mb\": %.0f}\n", fastest, first, ResidentMegabytes());
    return 0;
}

}  // namespace bowling
