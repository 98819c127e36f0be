#include "Stage.h"
#include "engine/clips/ClipPlayer.h"
#include "engine/draw/Camera.h"
#include "engine/widgets/Label.h"
#include "ui/AnimationTimeLine.h"
#include "ui/UIUtility.h"

namespace bowling {
namespace {

using ScreenHelpers = ScreenTest;

TEST_F(ScreenHelpers, CountUpToTheExactAmount) {
    Label* label = Object::Create("Label")->Add<Label>();
    label->Run(UIUtility::ChipLabelAnim(label, 1, 3, 0, 2'000'000'001));
    RunFor(0.98f);
    EXPECT_EQ(label->Text(), "0");
    RunFor(1);
    EXPECT_NEAR(std::stod(label->Text()), 1000, 40) << "half way, in millions before the first comma";
    RunFor(1.1f);
    EXPECT_EQ(label->Text(), "2,000,000,001");
}

TEST_F(ScreenHelpers, ShortenNames) {
    Label* label = Object::Create("Label")->Add<Label>();
    for (const auto& [name, shown] : {std::pair("Käthemarie", "Käthemari..."),
                                      {"Käthemari", "Käthemari"},
                                      {"Maximilianus Rex", "Maximilianus"},
                                      {" x", ""}}) {
        UIUtility::SetUserName(label, name);
        EXPECT_EQ(label->Text(), shown);
    }
    EXPECT_TRUE(UIUtility::IsConditionValueOk(5, 5, -1));
    EXPECT_FALSE(UIUtility::IsConditionValueOk(7, 5, 6));
}

TEST_F(ScreenHelpers, ATimeLineEndsOneStretchAndBeginsTheNextInOneCall) {
    static std::string story;
    struct Listener : SceneComponent {
        void Began(const std::string& clip, float, float) { story += "+" + clip; }
        void Ended(const std::string& clip, float, float) { story += "-" + clip; }
    };
    auto*    line = Object::Create("Line")->Add<AnimationTimeLine>();
    Listener listener;
    line->SetAnimationStartDelegate(Bind<&Listener::Began>(&listener));
    line->SetAnimationEndDelegate(Bind<&Listener::Ended>(&listener));
    line->AddAnimationEvent("a", 0, 1);
    line->AddAnimationEvent("b", 1, 2);
    for (const float time : {0.f, 0.5f, 1.f}) line->UpdateTime(time);
    EXPECT_EQ(story, "+a-a+b");
    line->PauseAnimationTimeLine();
    line->UpdateTime(2);
    EXPECT_EQ(story, "+a-a+b");
    line->ResumeAnimationTimeLine();
    line->UpdateTime(2);
    line->UpdateTime(0.5f);
    EXPECT_EQ(story, "+a-a+b-b+a");
}

TEST_F(ScreenHelpers, CamerasFitScreensOfAnyShape) {
    struct Case {
        const char* option;
        Vec2        screen;
        float       halfHeight, y;
    };
    for (const auto& [option, screen, halfHeight, y] : {Case{"CENTER", {1080, 1920}, 5.9259f, 0},
                                                        {"UP", {1080, 1920}, 5.9259f, -0.9259f},
                                                        {"CENTER", {768, 1024}, 5, 0},
                                                        {"WIDTH_BASE_CENTER", {768, 1024}, 4.4444f, 0}}) {
        Input::SetScreenSize(screen);
        RunFrames(1);
        const std::string xml =
            R"(<camera class="CameraResolution" orthographic="yes" halfHeight="5" cameraOption=")" + std::string(option) + "\"/>";
        Object* fitted = Template::Parse(xml, option)->Copy();
        EXPECT_NEAR(fitted->Get<Camera>()->halfHeight, halfHeight, 1e-4f) << option;
        EXPECT_NEAR(fitted->Position().y, y, 1e-4f) << option;
        Input::SetScreenSize({640, 960});
        RunFrames(2);
        EXPECT_FLOAT_EQ(fitted->Get<Camera>()->halfHeight, 5) << "and back";
        EXPECT_NEAR(fitted->Position().y, 0, 1e-6f);
    }
}

}  // namespace
}  // namespace bowling
