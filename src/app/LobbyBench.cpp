#include "app/LobbyBench.h"

#include "app/Game.h"
#include "app/Measures.h"
#include "engine/draw/Window.h"
#include "engine/loop/Loop.h"
#include "engine/objects/Object.h"
#include "engine/storage/Files.h"
#include "engine/storage/Settings.h"
#include "engine/workshop/Script.h"

#include <GLES3/gl3.h>
#include <spawn.h>
#include <sys/wait.h>

namespace bowling {

using namespace engine;

/// Names the folder of an account to the start that is measured.
static constexpr const char* FolderKey = "LOBBY_BENCH_FOLDER";

static int Measure(const std::string& folder) {
    Files::SetFolders(folder + "/cache", folder + "/bowling");
    if (!Window::Open(Window::Kind::Offscreen)) return 1;
    StartGame();
    RunLoop([] { return FindObject("PanelMainMenu") != nullptr || MillisecondsSinceStart() > 60'000; });
    if (!FindObject("PanelMainMenu")) return 1;
    glFinish();
    const double lobby = MillisecondsSinceStart();
    RunFor(3);  // until its pictures are there and it has come to rest

    // Others use the machine too: of several stretches, which together see all that the hall does, the best one counts. The
    // pictures are painted by other threads, so what this one works is the game's own.
    constexpr int Stretches = 40, Frames = 15;
    double        shortest = 1e9, own = 1e9;
    for (int i = 0; i < Stretches; ++i) {
        const double start = Milliseconds(CLOCK_MONOTONIC), ownStart = Milliseconds(CLOCK_THREAD_CPUTIME_ID);
        for (int frame = 0; frame < Frames; ++frame) RunFrame(0.02f);
        own = std::min(own, Milliseconds(CLOCK_THREAD_CPUTIME_ID) - ownStart);
        glFinish();
        shortest = std::min(shortest, Milliseconds(CLOCK_MONOTONIC) - start);
    }
    std::printf("{\"lobby_ms\": %.0f, \"fps\": %.0f, \"own_work_ms\": %.2f, \"resident_mb\": %.0f}\n", lobby,
                Frames * 1e3 / shortest, own / Frames, ResidentMegabytes());
    return 0;
}

int BenchLobby() {
    if (const char* folder = std::getenv(FolderKey)) return Measure(folder);

    // The first start makes the account and leads into the first match; the second one leads to the lobby.
    Files::UseScratchFolders();
    const std::string folder = Files::DataFolder() + "/account", script = Files::DataFolder() + "/first.script";
    if (!Files::WriteAtomic(script, "server " + folder + "\naccount\n")) return 1;
    StartGame();
    if (!RunScript(script)) return 1;

    setenv(FolderKey, folder.c_str(), 1);
    std::string server = "VersionCheckUrl=" + Settings::Text("VersionCheckUrl"), words[] = {"bowling", "--bench", "lobby"};
    char* const arguments[] = {words[0].data(), words[1].data(), words[2].data(), server.data(), nullptr};
    pid_t       process     = 0;
    int         state       = 1;
    if (posix_spawn(&process, "/proc/self/exe", nullptr, nullptr, arguments, environ) == 0) waitpid(process, &state, 0);
    return state == 0 ? 0 : 1;
}

}  // namespace bowling
