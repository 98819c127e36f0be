// The cameras, levels and theme that screens need, and fingers for their buttons.
#pragma once

#include "engine/input/Input.h"
#include "engine/loop/Loop.h"
#include "engine/storage/Files.h"
#include "engine/templates/Template.h"
#include "engine/widgets/Button.h"
#include "ui/PrefabManager.h"
#include "ui/UIPopupPanelManager.h"

#include <gtest/gtest.h>

namespace bowling {

class ScreenTest : public testing::Test {
protected:
    void SetUp() override {
        Files::UseScratchFolders();
        LoadTheme();
        Template::Parse(R"(<camera layer="GUI" orthographic="yes"><anchor side="center"/></camera>)", "ui")->Copy();
        RunFrames(1);
        UIPopupPanelManager::Instance()->Init();
    }
    void TearDown() override { ResetEngine(); }

    static void Press(std::string_view button) {
        const Object* object = FindObject(button);
        ASSERT_TRUE(object) << button;
        object->Get<Widget>()->click(FindObject(button));
        RunFor(0.5f);
    }
    /// A screen whose template is still empty would not open.
    static void Furnish(PrefabManager::Entry screen) { Object::Create("sample", Prefabs().Get(screen)->Owner()); }
    static void PressBack() {
        Input::PressBack();
        RunFor(0.5f);
    }
};

}  // namespace bowling
