/*
 * Follows PhaseManager through registration, entering, leaving and repeated changes, including
 * changes asked for in the middle of another. The test phases and components write what happens to
 * them into one string, so a single comparison checks both the calls and their order. The second
 * test lets a phase change build the lanes of the bowling rush from a mounted pack and checks how
 * long they live.
 */
#include "core/AudioManager.h"
#include "core/CommonDefine.h"
#include "core/DownloadAssetManager.h"
#include "core/Drav_Xts.h"
#include "core/PhaseManager.h"
#include "engine/loop/Loop.h"
#include "engine/storage/Files.h"
#include "engine/templates/Template.h"
#include "minigames/rush/MinigameRolltheBallLaneController.h"
#include "ui/PrefabManager.h"
#include "ui/UIPopupPanelManager.h"

#include <gtest/gtest.h>

namespace bowling {

using CommonDefine::Phase;

// Shared by all helpers here and never cleared by them. The first test relies on finding it empty;
// later steps clear it themselves.
static std::string story;

template <int Number>
class TestPhase : public PhaseBase {
    void OnInit() override { story += "init" + std::to_string(Number) + " "; }
    void OnEnter() override {
        story += "enter" + std::to_string(Number) + " ";
        // Asks for the next phase while this one is still being entered, so the manager has to
        // cope with a change inside a change.
        if (Number == 0) PhaseManager::Instance()->ChangePhase(Phase::Title);
    }
    void OnLeave(Phase next) override {
        story += "leave" + std::to_string(Number) + ">" + std::to_string(static_cast<int>(next)) + " ";
    }
};

class PhaseEar final : public SceneComponent {
    void OnPhaseChange(int phase) { story += "hears" + std::to_string(phase) + " "; }
    OPERATIONS(OnPhaseChange)
};
// Registers the class by name, which lets the XML of the stage below create it.
COMPONENT(PhaseEar, Component)

/// Wants to go back to the start when it closes.
class Homesick final : public UIPopupPanel {
    // Runs when a phase change closes the popup, and then asks for a different phase while that
    // change is still under way.
    void OnOut() override { PhaseManager::Instance()->ChangePhase(Phase::Initialize); }
};
COMPONENT(Homesick, UIPopupPanel)

namespace {

TEST(PhaseManager, InitialisesAllAndKeepsOneActive) {
    PhaseManager* phases = Object::Create("phases")->Add<PhaseManager>();
    auto*         first  = Object::Create("0")->Add<TestPhase<0>>();
    auto*         title  = Object::Create("1")->Add<TestPhase<1>>();
    // Registering also switches a phase off; both are inactive before the first frame.
    phases->RegisterPhase(Phase::Initialize, first);
    phases->RegisterPhase(Phase::Initialize, title);  // the number is taken
    phases->RegisterPhase(Phase::Title, title);
    EXPECT_FALSE(first->IsActive() || title->IsActive());
    RunFrames(1);
    // Both phases are initialised before either is entered. Phase 0 then asks for the title from
    // its own OnEnter, so it is left for 1 and the title is entered, all within one frame.
    EXPECT_EQ(story, "init0 init1 enter0 leave0>1 enter1 ");
    EXPECT_EQ(phases->CurrentPhase(), Phase::Title);
    EXPECT_FALSE(first->IsActive());
    EXPECT_TRUE(title->IsActive());

    phases->ChangePhase(Phase::Title);
    // Entering the current phase again counts: the first entry made 1, this one makes 2. It also
    // turns Title into its own last phase.
    EXPECT_EQ(phases->CurrentPhaseCount(), 2);
    EXPECT_EQ(phases->LastPhase(), Phase::Title);
    story.clear();
    const auto popup = Template::Parse(R"(<panel class="Homesick"><box/></panel>)", "popup");
    UIPopupPanelManager::PlayPopup(popup->Copy<UIPopupPanel>());
    phases->ChangePhase(Phase::Title);
    // The popup's wish for Initialize would show up as a further leave or as enter0. Only the
    // change to Title is carried out.
    EXPECT_EQ(story, "leave1>1 enter1 ") << "what closes on the way changes nothing";
    phases->ChangePhase(Phase::SagaGame);  // nobody is registered for it
    // With no phase object behind it the count is 0, yet the change is real: the title is switched
    // off and IsInGamePhase answers for SagaGame.
    EXPECT_EQ(phases->CurrentPhaseCount(), 0);
    EXPECT_FALSE(title->IsActive());
    EXPECT_TRUE(phases->IsInGamePhase(true, true, false));
    EXPECT_FALSE(phases->IsInGamePhase(false, false, true));
    EXPECT_FALSE(PhaseManager::IsInGamePhase(Phase::IDFA, false, false, false));
    ResetEngine();
}

TEST(PhaseManager, TheBowlingRushHasLanesFromItsPack) {
    Files::UseScratchFolders();
    std::string list = "<T><Node><AssetId>Stage_BowlingRush</AssetId><Url>Rush</Url></Node></T>";
    Files::WriteAtomic(Files::CacheFolder() + "/New_RefDownloadAssetInfo_U5.xts", Drav_Xts::Decrypt(list));
    Files::WriteAtomic(Files::DataFolder() + "/stage.xml", R"(<object class="MinigameRolltheBallLaneController PhaseEar"/>)");
    // Makes the data folder, with the stage.xml just written, available under the address named in
    // the list.
    Resources::Mount("Rush", Files::DataFolder());
    PrefabManager& scene = *PrefabManager::Instance();
    // Before Preload the pack is unknown, so there are no lanes to hand out.
    EXPECT_FALSE(scene.minigameRolltheBallLaneController());
    DownloadAssetManager::Instance()->Preload();
    story.clear();
    PhaseManager::Instance()->ChangePhase(Phase::MinigameRolltheBall);
    // The listener sits on the same object as the lanes. That it hears phase 12 shows that the
    // lanes exist before the change is announced.
    EXPECT_EQ(story, "hears12 ");
    const auto lanes = scene.minigameRolltheBallLaneController();
    EXPECT_TRUE(lanes);
    scene.DestroyRushLanes();
    // The reference taken earlier turns empty when the lanes are destroyed, and the next request
    // builds new ones.
    EXPECT_FALSE(lanes);
    EXPECT_TRUE(scene.minigameRolltheBallLaneController());  // anew
    ResetEngine();
}

}  // namespace
}  // namespace bowling
