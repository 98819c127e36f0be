/*
 * Brings the game up in an offscreen window, times the switch to the list of owned balls, then
 * measures the frame rate while that list scrolls and while an alley is previewed. The title panel
 * and the tables come first, and the run ends with 1 if the window does not open or the panel does
 * not appear in time. The results go out together once the last measurement is done.
 */
#include "app/ShopBench.h"

#include "app/Game.h"
#include "core/DownloadAssetManager.h"
#include "data/equipment/EquipmentManager.h"
#include "data/shop/ShopInfoManager.h"
#include "engine/draw/Window.h"
#include "engine/loop/Loop.h"
#include "engine/storage/Files.h"
#include "engine/widgets/ScrollView.h"
#include "shop/equipment/PanelShopEquipMent.h"
#include "shop/frame/ShopUI.h"
#include "startup/title/TitleTables.h"

#include <GLES3/gl3.h>

#include <chrono>

namespace bowling {

template <class Work>
static double Milliseconds(const Work& work) {
    const auto start = std::chrono::steady_clock::now();
    work();
    // Waits until GL has carried out what was submitted, so the time covers the drawing itself and
    // not just the issuing of commands.
    glFinish();
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
}

/// Others use the machine too: the best of several stretches counts.
template <class Work>
static double FramesASecond(const Work& eachFrame) {
    constexpr int Stretches = 12, Frames = 20;
    double        best = 1e9;
    for (int i = 0; i < Stretches; ++i)
        best = std::min(best, Milliseconds([&] {
                            for (int frame = 0; frame < Frames; ++frame) eachFrame(), RunFrames(1);
                        }));
    // The shortest stretch gives the rate: 20 frames in 100 ms make 20 * 1000 / 100 = 200.
    return Frames * 1e3 / best;
}

int BenchShop() {
    using Title = CommonDefine::EquipTitleType;
    Files::UseScratchFolders();
    if (!Window::Open(Window::Kind::Offscreen)) return 1;
    StartGame();
    if (!RunUntil([] { return FindObject("PanelTitle") != nullptr; }, 10)) return 1;
    LoadTitleTables();
    DownloadAssetManager::Instance()->Preload();
    for (const auto& ball : ShopInfoManager::Instance()->GetBallProductInfos())
        EquipmentManager::Instance()->AddBall(ball->ballId);

    // Opening on pins leaves the switch to the owned balls for the timed click below.
    ShopUI::OpenEquipmentShop(Title::Pin, false);
    RunFor(1);
    auto* const gear = FindObject("PanelShopEquipment")->GetBelow<EquipmentBrowser>();
    double      open = Milliseconds([&] {
        gear->TitleClickButton(Title::Ball, EquipmentBrowser::Sub::Owned);
        RunFrames(1);
    });
    RunFor(1);  // until its pictures are there

    auto* const  list   = FindObject("m_UIDraggablePanel")->Get<ScrollView>();
    const double scroll = FramesASecond([=] {
        // 12 stretches of 20 frames move the list 240 times by 23, which is 5520 units, so it is
        // reset whenever Restrict returns true.
        list->MoveBy({0, 23, 0});
        if (list->Restrict()) list->ResetPosition();
    });
    gear->TitleClickButton(Title::BowlingAlley);
    RunFor(2);
    const double preview = FramesASecond([] {});
    std::printf("{\"open_ms\": %.1f, \"scroll_fps\": %.0f, \"preview_fps\": %.0f}\n", open, scroll, preview);
    return 0;
}

}  // namespace bowling
