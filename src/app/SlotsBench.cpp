/*
 * Measures the slot machine's frame rate twice in an offscreen window, first at rest and then
 * after a spin has been started. The resting rate has to be taken before PlaySlot, as both
 * measurements use the same panel.
 */
#include "app/SlotsBench.h"

#include "app/Game.h"
#include "app/Measures.h"
#include "engine/draw/Window.h"
#include "engine/loop/Loop.h"
#include "engine/storage/Files.h"
#include "minigames/slots/PanelSlotMachine.h"
#include "startup/title/TitleTables.h"
#include "ui/Doors.h"

#include <GLES3/gl3.h>

namespace bowling {

/// Others use the machine too: of several stretches the best one counts.
static double FramesASecond() {
    constexpr int Stretches = 30, Frames = 15;
    double        best = 1e9;
    for (int i = 0; i < Stretches; ++i) {
        const double start = Milliseconds(CLOCK_MONOTONIC);
        // The fixed step moves the game by 15 / 60 = 0.25 s a stretch, however long drawing takes,
        // so a slow machine plays through the same 7.5 s as a fast one.
        for (int frame = 0; frame < Frames; ++frame) RunFrame(1 / 60.f);
        glFinish();
        best = std::min(best, Milliseconds(CLOCK_MONOTONIC) - start);
    }
    return Frames * 1e3 / best;
}

int BenchSlots() {
    Files::UseScratchFolders();
    if (!Window::Open(Window::Kind::Offscreen)) return 1;
    StartGame();
    if (!RunUntil([] { return FindObject("PanelTitle") != nullptr; }, 10)) return 1;
    LoadTitleTables();
    const auto machine = Prefabs().panelSlotMachine();
    UIPopupPanelManager::CloseAll();
    UIPopupPanelManager::Play(machine);
    RunFor(1);
    machine->PlayReady({});
    RunFor(1);
    const double rest = FramesASecond();
    machine->PlaySlot(0);
    RunFor(1);
    std::printf("{\"fps\": %.0f, \"spinning_fps\": %.0f}\n", rest, FramesASecond());
    return 0;
}

}  // namespace bowling
