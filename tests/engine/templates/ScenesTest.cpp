/*
 * Checks when a change of scene takes effect and what outlives it. Load and Reload just note the
 * wish, and a later frame carries it out. A background load given false also waits for Allow.
 */
#include "engine/templates/Scenes.h"

#include "engine/loop/Loop.h"
#include "engine/storage/Files.h"
#include "engine/templates/Resources.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

std::string RootNames() {
    std::string names;
    for (const Object* root : Roots()) names += root->Name() + " ";
    return names;
}

TEST(Scenes, FollowOneAnotherAndLeaveWhatIsKept) {
    Files::UseScratchFolders();
    for (const std::string name : {"Hall", "Street"})
        ASSERT_TRUE(Files::WriteAtomic(Files::DataFolder() + "/scenes/" + name + ".xml", "<object name=\"" + name + "\"/>"));
    const std::string before = Resources::Folder();
    Resources::SetFolder(Files::DataFolder());

    Scenes::Keep(*Object::Create("music"));
    Scenes::Load("Hall");
    EXPECT_EQ(RootNames(), "music ");
    RunFrames(1);
    EXPECT_EQ(RootNames(), "music Hall ");
    // The new name marks the old object. Finding "Hall" again shows that the scene was built
    // afresh from its file.
    Roots()[1]->SetName("changed");
    Scenes::Reload();
    RunFrames(1);
    EXPECT_EQ(RootNames(), "music Hall ");

    Scenes::LoadInBackground("Street", false);
    RunFrames(3);
    EXPECT_EQ(Scenes::Current(), "Hall");
    // Loading stops at 0.9 until Allow is called. The last step is the change itself.
    EXPECT_FLOAT_EQ(Scenes::Progress(), 0.9f);
    Scenes::Allow();
    RunFrames(1);
    EXPECT_EQ(RootNames(), "music Street ");
    // A scene without a file leaves the current one standing.
    Scenes::Load("Nowhere");
    RunFrames(1);
    EXPECT_EQ(RootNames(), "music Street ");
    ResetEngine();
    Resources::SetFolder(before);
}

}  // namespace
}  // namespace engine
