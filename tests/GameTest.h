// The game as tests start it, and fingers that press only what can be touched.
#pragma once

#include "core/CommonDefine.h"
#include "engine/input/Input.h"
#include "engine/loop/Loop.h"
#include "engine/storage/Files.h"
#include "engine/templates/Scenes.h"
#include "engine/templates/Template.h"
#include "engine/widgets/Screen.h"
#include "engine/widgets/Widget.h"

#include <gtest/gtest.h>

namespace bowling {

class GameTest : public testing::Test {
protected:
    GameTest() {
        Files::UseScratchFolders();
        LoadTheme();
    }
    void TearDown() override { ResetEngine(); }

    /// The whole game, from its title on.
    static void StartGame() { Scenes::Load("Main"); }

    static void Press(std::string_view button) {
        RunFor(0.5f);  // what has just been opened moves in
        ASSERT_TRUE(RunUntil([=] { return Input::IsInReach(button); }, 5)) << button << " cannot be touched";
        Input::Tap(button);
        RunFor(0.5f);
    }
    static void PressBack() {
        Input::PressBack();
        RunFor(0.5f);
    }
    static bool IsShown(std::string_view name) {
        const Object* object = FindObject(name);
        return object && object->IsActive();
    }
};

}  // namespace bowling
