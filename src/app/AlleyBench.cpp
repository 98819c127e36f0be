#include "app/AlleyBench.h"

#include "app/Game.h"
#include "app/Measures.h"
#include "engine/draw/Window.h"
#include "engine/input/Input.h"
#include "engine/loop/Loop.h"
#include "engine/math/Random.h"
#include "engine/storage/Files.h"
#include "match/phases/PhaseOfflineGame.h"
#include "ui/UIPopupPanelManager.h"

#include <GLES3/gl3.h>

namespace bowling {

using namespace engine;

/// A new offline game up to the moment in which its first ball leaves the hand.
static bool ThrowFirstBall() {
    Random::Seed(7);
    PhaseOfflineGame::StartOffline();
    if (!RunUntil([] { return FindObject("PanelSingleGameT") != nullptr; }, 10)) return false;
    RunFor(1);
    const Vec2  middle = Input::ScreenSize() / 2;
    const float pixel  = Input::ScreenSize().y / 960;
    Input::Swipe(middle + Vec2(0, -300) * pixel, middle + Vec2(0, 40) * pixel, 0.16f);
    while (Input::IsBusy()) RunFrames(1);
    return true;
}

int BenchAlley() {
    Files::UseScratchFolders();
    if (!Window::Open(Window::Kind::Offscreen)) return 1;
    StartGame();
    if (!RunUntil([] { return FindObject("PanelTitle") != nullptr; }, 10)) return 1;
    glFinish();
    const double first = MillisecondsSinceStart();

    // The same throw several times, from the hand to the last falling pin. Others use the machine too: of each stretch of it,
    // the best time counts.
    constexpr int Throws = 10, Stretches = 14, Frames = 12;
    struct Time {
        double wall = 1e9, processor = 1e9, own = 1e9;
    } best[Stretches];
    double resident = 0;
    for (int i = 0; i <= Throws; ++i) {
        if (i == Throws) {
            resident = ResidentMegabytes();
            Window::Close();  // what is left is the game's own work
        }
        if (!ThrowFirstBall()) return 1;
        for (Time& time : best) {
            const double wall = Milliseconds(CLOCK_MONOTONIC), processor = Milliseconds(CLOCK_PROCESS_CPUTIME_ID),
                         own = Milliseconds(CLOCK_THREAD_CPUTIME_ID);
            RunFrames(Frames);
            if (i == Throws) {
                time.own = Milliseconds(CLOCK_THREAD_CPUTIME_ID) - own;
                continue;
            }
            glFinish();
            time.wall      = std::min(time.wall, Milliseconds(CLOCK_MONOTONIC) - wall);
            time.processor = std::min(time.processor, Milliseconds(CLOCK_PROCESS_CPUTIME_ID) - processor);
        }
    }
    Time all{0, 0, 0};
    for (const Time& time : best) all = {all.wall + time.wall, all.processor + time.processor, all.own + time.own};
    constexpr double Count = Stretches * Frames;
    std::printf(
        "{\"fps\": %.0f, \"first_picture_ms\": %.0f, \"resident_mb\": %.0f, \"processor_ms\": %.2f, \"own_work_ms\": %.2f}\n",
        Count * 1e3 / all.wall, first, resident, all.processor / Count, all.own / Count);
    return 0;
}

}  // namespace bowling
