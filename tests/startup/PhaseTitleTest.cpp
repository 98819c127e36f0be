#include "core/PhaseManager.h"
#include "engine/loop/Loop.h"
#include "engine/storage/Files.h"
#include "engine/templates/Scenes.h"
#include "engine/templates/Template.h"
#include "engine/widgets/Label.h"
#include "startup/title/PhaseTitle.h"
#include "ui/PopupUI.h"

#include <gtest/gtest.h>

namespace bowling {
namespace {

/// The game as it starts, after its search for a server.
class Title : public testing::Test {
protected:
    void SetUp() override {
        Files::UseScratchFolders();
        LoadTheme();
        Scenes::Load("Main");
        RunFor(3);
        PopupUI::ClosePopupFail();
        RunFor(0.5f);
    }
    void TearDown() override { ResetEngine(); }

    static PhaseTitle& title() { return *FindFirst<PhaseTitle>(); }
    static Json        Reply(const char* text) { return *Json::Parse(text); }
    static bool        Shows(std::string_view name) {
               RunFor(0.4f);
               const Object* object = FindObject(name);
               return object && object->IsActive();
    }
};

TEST_F(Title, EveryRefusalOfTheVersionHasItsScreen) {
    struct Case {
        int         code;
        const char *reply, *shown;
    };
    for (const auto& [code, reply, shown] :
         {Case{3, "{}", "PanelPopupUpdate"},
          Case{4, R"({"closedservertext": "New lanes.", "closedserverbeginutctime": 5, "closedserverendutctime": 9})",
               "objServerMaintenance"},
          Case{0, "{}", "btnPlayOffline"}}) {
        title().OnVersionCheckFailed(code, Reply(reply));
        EXPECT_TRUE(Shows(shown)) << code;
        TearDown();
        SetUp();
    }
    title().OnVersionCheckFailed(2, Reply("{}"));
    RunFrames(5);
    EXPECT_EQ(title().CurrentState(), TitleState::VersionCheck) << "asks again, with the built-in data";
}

TEST_F(Title, ABannedPlayerGetsNoFurther) {
    title().OnSignInFailed(3, Reply(R"({"c04": 2})"));
    EXPECT_TRUE(Shows("btnBanQnA"));
    EXPECT_NE(FindObject("labelNoticeMsg")->Get<Label>()->Text().find("purchase"), std::string::npos);
    EXPECT_EQ(title().CurrentState(), TitleState::None);
}

}  // namespace
}  // namespace bowling
