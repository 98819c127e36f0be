/*
 * Tries the small helpers that screens are built from: counting labels, names and their fallbacks,
 * time lines, cameras that fit the screen, objects made on demand, buttons that close popups, and
 * components that templates put on drawn objects. The tests do not depend on each other. Most
 * build a tiny template or object, let some time pass and read the result off the components.
 */
#include "Stage.h"
#include "engine/clips/ClipPlayer.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Model.h"
#include "engine/draw/Particles.h"
#include "engine/draw/Texture.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "match/top/PanelPlayingTutorial.h"
#include "ui/AnimationTimeLine.h"
#include "ui/PrefabManager.h"
#include "ui/UIUtility.h"

namespace bowling {
namespace {

using ScreenHelpers = ScreenTest;

TEST_F(ScreenHelpers, CountUpToTheExactAmount) {
    Label* label = Object::Create("Label")->Add<Label>();
    // The count waits until 1 s and ends at 3 s. The checks fall at 0.98 s, 1.98 s and 3.08 s:
    // before it begins, about half way, and after the end.
    label->Run(UIUtility::ChipLabelAnim(label, 1, 3, 0, 900'000'001));
    RunFor(0.98f);
    EXPECT_EQ(label->Text(), "0");
    RunFor(1);
    // stod stops at the first comma, so a label such as "445,500,000" is read as 445.
    EXPECT_NEAR(std::stod(label->Text()), 450, 20) << "half way, in millions before the first comma";
    RunFor(1.1f);
    // The last digit matters: a float cannot hold 900,000,001, so the end must show the given
    // amount and not one computed in floats.
    EXPECT_EQ(label->Text(), "900,000,001");
    EXPECT_EQ(UIUtility::BalanceText(2'340'000'001), "2.34B") << "its places have no room for more";
}

TEST_F(ScreenHelpers, ShortenNames) {
    Label* label = Object::Create("Label")->Add<Label>();
    // Ten letters become nine and three dots, while nine fit. Letters are counted, not bytes:
    // "Käthemari" has ten bytes in UTF-8 and stays whole. A name with a blank is cut there and
    // gets no dots, even with twelve letters left; a leading blank leaves nothing.
    for (const auto& [name, shown] : {std::pair("Käthemarie", "Käthemari..."),
                                      {"Käthemari", "Käthemari"},
                                      {"Maximilianus Rex", "Maximilianus"},
                                      {" x", ""}}) {
        UIUtility::SetUserName(label, name);
        EXPECT_EQ(label->Text(), shown);
    }
    // The fallback "7" replaces a name of which nothing readable would remain, such as a lone
    // emoji or blanks. An emoji after readable letters does no harm.
    for (const auto& [name, shown] :
         {std::pair("Ali 🎳", "Ali 🎳"), {"민준", "민준"}, {"محمد", "7"}, {"🎳", "7"}, {" ", "7"}, {"", "7"}})
        EXPECT_EQ(UIUtility::SetLabelTextPossible(label, name, "7"), shown) << "no font has the letters of all names";
    // An upper end of -1 sets no limit, or 5 would not pass; with the range 5 to 6, the value 7 is
    // too high.
    EXPECT_TRUE(UIUtility::IsConditionValueOk(5, 5, -1));
    EXPECT_FALSE(UIUtility::IsConditionValueOk(7, 5, 6));
}

TEST_F(ScreenHelpers, ATimeLineEndsOneStretchAndBeginsTheNextInOneCall) {
    // Static because the methods of a local struct cannot use the function's ordinary local
    // variables.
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
    // The stretches touch at 1, so the last call has to end a and then begin b, in that order.
    for (const float time : {0.f, 0.5f, 1.f}) line->UpdateTime(time);
    EXPECT_EQ(story, "+a-a+b");
    line->PauseAnimationTimeLine();
    // While paused, even a time at the end of b tells nothing. The same time after resuming ends
    // b, so the end is not lost.
    line->UpdateTime(2);
    EXPECT_EQ(story, "+a-a+b");
    line->ResumeAnimationTimeLine();
    line->UpdateTime(2);
    // Time may also run backwards: 0.5 lies within a, which begins again.
    line->UpdateTime(0.5f);
    EXPECT_EQ(story, "+a-a+b-b+a");
}

TEST_F(ScreenHelpers, CamerasFitScreensOfAnyShape) {
    struct Case {
        const char* option;
        Vec2        screen;
        float       halfHeight, y;
    };
    // The half height of 5 belongs to a screen of 640 by 960, with a ratio of 1.5. For 1080 by
    // 1920 it grows to 5 × 1.7778 / 1.5 = 5.9259, which keeps the width; UP also moves the camera
    // by 5 − 5.9259, so the upper edge stays. On the wider 768 by 1024, CENTER keeps the 5, while
    // WIDTH_BASE_CENTER shrinks to 4.4444 to keep the width.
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
        // The fit must start from the original 5 each time; scaling the last result further would
        // not lead back to it.
        Input::SetScreenSize({640, 960});
        RunFrames(2);
        EXPECT_FLOAT_EQ(fitted->Get<Camera>()->halfHeight, 5) << "and back";
        EXPECT_NEAR(fitted->Position().y, 0, 1e-6f);
    }
}

TEST_F(ScreenHelpers, WhatStandsInDepthIsMadeOnce) {
    PrefabManager& scene = *PrefabManager::Instance();
    const auto     hint  = scene.panelPlayingTutorial();
    const auto     root  = scene.tfUIRoot3D();
    ASSERT_TRUE(hint && root);
    // The hint and the camera share one root: the hint hangs below it, and the camera sits on the
    // root itself.
    EXPECT_EQ(hint->Owner()->Parent(), root.Get());
    EXPECT_EQ(scene.UI3DCamera()->Owner(), root.Get());
    EXPECT_TRUE(hint->IsIn3DCamera());

    const auto preview = scene.shopCameraTransform();
    ASSERT_TRUE(preview);
    EXPECT_FALSE(preview->IsActive()) << "it would cover the screen";
    // Asking again gives the same object and not a second copy.
    EXPECT_EQ(scene.shopCameraTransform(), preview);
}

TEST_F(ScreenHelpers, ClosersTakeOtherPopupsAlong) {
    // Builds a panel whose button carries the closer under test, beside an open panel "side" that
    // the button names as the one to take along. Then 0.1 s pass, which count towards the delays
    // below.
    const auto shown = [](const char* closer, const char* name) {
        const std::string xml = R"(<object name="all"> <panel name="side" class="UIPopupPanel"/> <panel name=")" +
                                std::string(name) + R"(" class="UIPopupPanel" active="no"> <box name="btn" size="9" )" + closer +
                                R"( outSubPopupPanel="side"/> </panel></object>)";
        Object* all = Template::Parse(xml, name)->Copy();
        UIPopupPanelManager::Play(all->Child(name)->Get<UIPopupPanel>());
        RunFor(0.1f);
    };
    const auto isOpen = [](const char* name) { return std::pair(FindObject(name) != nullptr, FindObject("side") != nullptr); };
    const std::pair open(true, true), closed(false, false);

    shown(R"(class="UIPopupPanelOutFromButton" delayTime="1")", "clicked");
    Press("btn");
    // The delay applies to both panels: right after the press neither may be gone.
    EXPECT_EQ(isOpen("clicked"), open);
    RunFor(0.6f);
    EXPECT_EQ(isOpen("clicked"), closed);

    shown(R"(class="UIPopupPanelOutFromButton" bIsDelayAutoOut="yes" delayAutoTime="1")", "alone");
    // With the 0.1 s from above this is 0.9 s, just short of the delay of 1 s; the next step
    // reaches 1.1 s. Nobody presses anything here.
    RunFor(0.8f);
    EXPECT_EQ(isOpen("alone"), open);
    RunFor(0.2f);
    EXPECT_EQ(isOpen("alone"), closed);

    shown(R"(class="UIPopupPanelOutFromBackButton")", "back");
    PressBack();
    EXPECT_EQ(isOpen("back"), closed);
}

TEST_F(ScreenHelpers, TemplatesAdjustWhatIsDrawn) {
    Object* all = Template::Parse(R"(<object>
        <model name="late" class="RenderQueueChanger" renderQueue="3100"/>
        <picture name="cut" class="UITextureSubTexture" subTexture="art/alley/lane"/>
        <picture name="plain" class="UITextureSubTexture" subTexture="art/alley/lane" propertyName="_Gloss"/>
        <particles name="flat" burst="3"/> <object name="sparks" class="UIParticle" burst="3"/>
        <object name="bar" class="UIFilledSpriteFillAmountAnimation ClipPlayer"> <sprite name="fill"/>
          <clip name="Half" length="0.2"> <track set="fillAmount" keys="0:1 0.2:0.5"/> </clip> </object>
        <object name="tinted" class="UIColorAnimation Sprite" color="FF0000"/>
      </object>)",
                                  "drawn")
                      ->Copy();
    // The clip changes fillAmount on the bar, which has no sprite of its own. The value has to
    // arrive at the sprite below, which ends at 0.5.
    all->Child("bar")->Get<ClipPlayer>()->Play();
    RunFor(0.4f);
    EXPECT_EQ(all->Child("late")->Get<Model>()->material->queue, 3100);
    // The same part of a texture gives a mask by default, but none if the template names the
    // property _Gloss.
    EXPECT_TRUE(all->Child("cut")->Get<Picture>()->mask);
    EXPECT_FALSE(all->Child("plain")->Get<Picture>()->mask);
    EXPECT_TRUE(all->Child("flat")->Get<Drawn>()) << "hangs in the scene";
    EXPECT_FALSE(all->Child("sparks")->Get<Drawn>()) << "lies among the widgets";
    EXPECT_FLOAT_EQ(all->FindBelow("fill")->Get<Sprite>()->fillAmount, 0.5f);
    EXPECT_EQ(all->Child("tinted")->Get<Sprite>()->color, Color::Hex(0xFF0000));
}

}  // namespace
}  // namespace bowling
