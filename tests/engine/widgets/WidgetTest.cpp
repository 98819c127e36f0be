/*
 * Drives the widgets with simulated fingers and keys and compares what they report with expected
 * lists. Show() builds a tree from a template, binds its buttons to a diary and runs a frame; a
 * test then queues input, lets Play() run frames until it is used up, and reads the diary, which
 * empties it. Touches count from the bottom left of a 640 by 960 screen but template positions
 * from the middle, so a widget at 0 0 is touched at 320, 480. Input and engine are shared state,
 * reset after each test.
 */
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/loop/Loop.h"
#include "engine/templates/Template.h"
#include "engine/text/Localisation.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Layout.h"
#include "engine/widgets/Screen.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Slider.h"
#include "engine/widgets/TextInput.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using namespace engine;
using testing::ElementsAre;

namespace {

/// Writes down what widgets report.
class Diary : public Component {
public:
    // Kept in the order of arrival, so a test can check the order of events as well as their
    // number.
    std::vector<std::string> lines;

    void OnPress(Object* object, bool down) { lines.push_back((down ? "down " : "up ") + object->Name()); }
    void OnClick(Object* object) { lines.push_back("click " + object->Name()); }
    void OnDoubleClick(Object* object) { lines.push_back("double " + object->Name()); }
    void OnToggle(Object* object, bool on) { lines.push_back(object->Name() + (on ? " on" : " off")); }
    void OnEnd() { lines.push_back("end"); }
    void OnHold(bool down) { lines.push_back(down ? "hold" : "let go"); }
    void OnPick(Object* object) { lines.push_back("pick " + object->Name()); }
    // Makes these two methods known by name, so that a template can write press="OnHold". The
    // others are bound from C++ and need no entry.
    OPERATIONS(OnHold, OnPick)
    std::vector<std::string> Read() { return std::exchange(lines, {}); }
};

// Registers the class under its name, which lets a template attach it with class="Diary".
COMPONENT(Diary, Component)

class WidgetTest : public testing::Test {
protected:
    void TearDown() override {
        RunFrames(2);
        ResetEngine();
    }
    // Builds the tree and returns its root. A template with faults fails the test here, before a
    // missing widget can confuse it further down. Handlers are added to the buttons that exist
    // now; a button created later reports nothing until the test binds it.
    Object* Show(std::string_view xml) {
        const auto screen = Template::Parse(xml, "test");
        EXPECT_THAT(screen->Faults(), ElementsAre());
        Object* root = screen->Copy();
        for (Button* button : root->GetAllBelow<Button>()) {
            button->press += Bind<&Diary::OnPress>(diary);
            button->click += Bind<&Diary::OnClick>(diary);
        }
        // One frame lets the layout settle, so that positions are right before the first touch.
        RunFrames(1);
        return root;
    }
    // Input calls only queue what the fingers do. Nothing reaches a widget until frames run, so a
    // test calls this before it looks at the diary.
    void Play() {
        while (Input::IsBusy()) RunFrames(1);
    }
    // Lives on an object of its own, outside the tree that Show() returns, so it still records
    // when a test switches that tree off.
    Diary* diary = Object::Create("diary")->Add<Diary>();
};

TEST_F(WidgetTest, TouchesGoToTheTopmostArea) {
    Object* root = Show(R"(
        <object>
          <panel depth="1">
            <button name="low" size="200 80"> <label name="text" size="200 80" text="x"/> </button>
            <button name="lifted" size="60 60" pos="-200 0" depth="1"/> <button name="later" size="60 60" pos="-180 0"/>
            <button name="drawnOnly" size="60 60" pos="200 0" touch="no"/>
          </panel>
          <panel name="high" depth="5" active="no"> <box name="blocker" size="640 960" blocks="yes"/> </panel>
        </object>)");
    Input::Tap("low");
    Play();
    EXPECT_THAT(diary->Read(), ElementsAre("down low", "up low", "click low"));
    // x = 130 is 190 left of the middle. "lifted" covers -230 to -170 and "later" covers -210 to
    // -150, so both are hit and the greater depth decides, although "later" comes after in the
    // template.
    Input::Tap(Vec2{130, 480});  // where both lie
    Input::Tap("drawnOnly");
    Play();
    EXPECT_THAT(diary->Read(), ElementsAre("down lifted", "up lifted", "click lifted"));
    // A disabled button lets the touch through to the next area below it, so the same point now
    // belongs to "later".
    root->FindBelow("lifted")->Get<Button>()->SetEnabled(false);
    Input::Tap(Vec2{130, 480});
    Play();
    EXPECT_THAT(diary->Read(), ElementsAre("down later", "up later", "click later"));
    EXPECT_TRUE(Input::IsInReach("low"));
    EXPECT_FALSE(Input::IsInReach("drawnOnly"));
    // The blocker covers the whole screen from a panel of depth 5. It has no handler, yet it
    // swallows the touch because it blocks; while its panel was inactive it did not count.
    root->FindBelow("high")->SetActive(true);
    EXPECT_FALSE(Input::IsInReach("low"));
    Input::Tap("low");
    Play();
    EXPECT_THAT(diary->Read(), ElementsAre());
}

TEST_F(WidgetTest, CamerasShowWhatStandsBelowThem) {
    Object*    root   = Show(R"(
        <object>
          <camera name="flat" layer="GUI" orthographic="yes" order="2" pos="5000 300 -100">
            <anchor name="corner" side="top-right"> <panel> <button name="close" size="60 60" pos="-50 -40"/> </panel> </anchor> </camera>
          <camera name="deep" order="1" fieldOfView="60"> <panel pos="0 0 1000"> <button name="sign" size="200 200"/> </panel> </camera>
        </object>)");
    const auto camera = [&](const char* name) { return root->FindBelow(name)->Get<Camera>(); };
    // The camera stands at 5000, 300 and sees 640 by 960 units, so its top right corner is 5000 +
    // 320, 300 + 480.
    EXPECT_EQ(root->FindBelow("corner")->Position().XY(), (Vec2{5320, 780}));
    // Seen from 1000 units away through 60 degrees, the sign is smaller on the screen than its 200
    // units. The last touch, 90 pixels right of the middle, would hit it without perspective and
    // must miss here.
    Input::Tap("close"), Input::Tap("sign"), Input::Tap(Vec2{410, 480});
    Play();
    EXPECT_THAT(diary->Read(), ElementsAre("down close", "up close", "click close", "down sign", "up sign", "click sign"));
    EXPECT_EQ(Pick(*camera("flat"), {590, 920}), root->FindBelow("close"));
    // The button names no layer of its own; it is found under GUI because its camera's element is
    // on that layer.
    EXPECT_EQ(Pick(*camera("flat"), {590, 920}, 1u << LayerNumber("GUI")), root->FindBelow("close"));
    EXPECT_EQ(Pick(*camera("flat"), {590, 920}, 1u << LayerNumber("Default")), nullptr);
    // The middle is empty for the flat camera, which is why the tap on the sign could pass on to
    // the deep one.
    EXPECT_EQ(Pick(*camera("flat"), {320, 480}), nullptr);
    EXPECT_EQ(Pick(*camera("deep"), {320, 480}), root->FindBelow("sign"));
}

TEST_F(WidgetTest, LeavingAButtonIsNoClick) {
    Object* root = Show(R"(<panel> <button name="a" size="200 80"/> <button name="b" size="200 80" pos="0 200"/> </panel>)");
    // The finger goes down on "a" and up over "b", 200 higher. "a" hears of the release but not of
    // a click, and "b" hears nothing.
    Input::Swipe({320, 480}, {320, 680}, 0.2f);
    Play();
    EXPECT_THAT(diary->Read(), ElementsAre("down a", "up a"));
    // Finger 0 touches "b" at 680 and finger 1 touches "a" at 480. The two fingers' inputs overlap
    // in time, so "a" goes down before "b" is released, and the first release takes the click.
    for (const int finger : {0, 1}) Input::Down({320, finger ? 480.f : 680.f}, finger), Input::Up(finger);
    Play();
    EXPECT_THAT(diary->Read(), ElementsAre("down b", "down a", "up b", "click b", "up a")) << "two at once are one click";
    root->GetBelow<Button>()->doubleClick += Bind<&Diary::OnDoubleClick>(diary);
    // Three quick taps make one double click: the third does not pair with the second, which is
    // used up already.
    Input::Tap("a"), Input::Tap("a"), Input::Tap("a");
    Play();
    EXPECT_EQ(std::count(diary->lines.begin(), diary->lines.end(), "double a"), 1);
    diary->Read();
    // Assigning replaces the handlers that Show() added, whereas += would report each press twice.
    root->GetBelow<Button>()->press = Bind<&Diary::OnPress>(diary);
    root->GetBelow<Button>()->click = nullptr;
    Input::Down({320, 480});
    RunFrames(2);
    // Switching the tree off under a finger releases the button, so a pressed look cannot stay
    // behind. The real release afterwards must not add a second "up a".
    root->SetActive(false);
    Input::Up();
    Play();
    EXPECT_THAT(diary->Read(), ElementsAre("down a", "up a"));
}

TEST_F(WidgetTest, ADoubleTouchDoesNotReachWhatLayBelow) {
    Object* root = Show(R"(<object> <panel> <button name="play" size="400 200"/> </panel>
                           <panel name="notice" depth="9"> <button name="ok" size="200 80"/> </panel> </object>)");
    Input::Tap("ok");
    Play();
    // "play" lies under the place where "ok" was. Taps that follow there in quick succession are
    // taken as the rest of the old touch and do not press what has just been uncovered.
    root->FindBelow("notice")->SetActive(false);
    for (int i = 0; i < 3; ++i) {  // a hasty finger
        Input::Tap(Vec2{322, 481});
        Play();
        RunFor(0.2f);
    }
    EXPECT_THAT(diary->Read(), ElementsAre("down ok", "up ok", "click ok"));
    // After a pause the same place answers again.
    RunFor(0.4f);
    Input::Tap("play");
    Play();
    EXPECT_THAT(diary->Read(), ElementsAre("down play", "up play", "click play"));
}

TEST_F(WidgetTest, TemplatesNameTheOperationsThatEventsCall) {
    // The press event carries the object and the state, and OnHold takes just the state, while
    // OnPick takes the object. Both are looked up on the Diary of the panel above the box, not on
    // the diary of the fixture.
    Object* root = Show(R"(<panel class="Diary"> <box name="gift" size="90 90" press="OnHold" click="OnPick"/> </panel>)");
    Input::Tap("gift");
    Play();
    EXPECT_THAT(root->Get<Diary>()->Read(), ElementsAre("hold", "let go", "pick gift"));
}

TEST_F(WidgetTest, TogglesReportEveryRealChange) {
    Object*              root    = Show(R"(
        <panel> <row gap="10"> <toggle name="one" size="80 60" group="tab" on="yes"/> <toggle name="two" size="80 60" group="tab"/>
                               <toggle name="free" size="80 60"/> </row> </panel>)");
    std::vector<Toggle*> toggles = root->GetAllBelow<Toggle>();
    // Drops the handlers that Show() added, so that the diary holds changes alone.
    for (Toggle* toggle : toggles)
        toggle->click = nullptr, toggle->press = nullptr, toggle->change += Bind<&Diary::OnToggle>(diary);
    // The second tap on "two" changes nothing, since a tap cannot leave a group without a choice.
    // "free" has no group and goes on and off. The toggle that loses its place reports before the
    // one that takes it.
    for (const char* name : {"two", "two", "free", "free"}) Input::Tap(name);
    Play();
    EXPECT_THAT(diary->Read(), ElementsAre("one off", "two on", "free on", "free off"));
    toggles[0]->click += Bind<&Diary::OnClick>(diary);
    // Code sets the state without a click, so the handler just bound stays silent. Setting the
    // same state twice reports once, and unlike a tap, code may switch off the last one of a
    // group.
    toggles[0]->SetOn(true);
    toggles[0]->SetOn(true);
    toggles[0]->SetOn(false);
    EXPECT_THAT(diary->Read(), ElementsAre("two off", "one on", "one off"));

    auto* late = Object::Create("late", root)->Add<Toggle>();
    late->change += Bind<&Diary::OnToggle>(diary);
    // The toggle has not been through a frame yet. Its change is held back and reported once the
    // frames run, not lost.
    late->SetOn(true);
    EXPECT_THAT(diary->Read(), ElementsAre());
    RunFrames(2);
    EXPECT_THAT(diary->Read(), ElementsAre("late on"));
}

TEST_F(WidgetTest, TextFieldsTakeTheKeyboardWhileTheyHaveTheFocus) {
    Object* root  = Show(R"(<panel> <textInput name="age" size="200 64" digitsOnly="yes" maxLength="3"/> </panel>)");
    auto*   field = root->GetBelow<TextInput>();
    field->submit += Bind<&Diary::OnEnd>(diary);
    // No field has the focus yet, so this digit goes nowhere.
    Input::Type("1");
    Input::Tap("age");
    Play();
    // Of these three characters the letter is dropped and the full-width digit becomes a plain 2,
    // which gives "42". The next call has room for one more digit, so "427" results.
    Input::Type("4a２");
    Input::Type("7777");
    Input::Enter();
    EXPECT_EQ(field->Text(), "427");
    TextInput::Erase();
    // While something is being composed, erasing and Enter belong to the composition: the text
    // stays "42" and no second submit is reported. When the focus goes, the composed letter is
    // refused because it is no digit.
    TextInput::Compose("ㅎ");
    TextInput::Erase();  // the composition's own key
    Input::Enter();
    Input::Tap(Vec2{10, 10});
    Play();
    Input::Type("9");
    EXPECT_EQ(field->Text(), "42");
    EXPECT_THAT(diary->Read(), ElementsAre("end"));
}

TEST_F(WidgetTest, WhatIsBeingComposedStaysWhenTheFocusGoes) {
    auto* field = Show(R"(<panel> <textInput name="word" size="200 64"/> </panel>)")->GetBelow<TextInput>();
    // Each syllable is left in composition and then taken over by a tap elsewhere, so the second
    // pass also shows that the text is appended to and not replaced.
    for (const char* syllable : {"한", "글"}) {
        Input::Tap("word");
        Play();
        TextInput::Compose(syllable);
        Input::Tap("word");  // it has the focus already
        Play();
        EXPECT_TRUE(TextInput::IsComposing());
        Input::Tap(Vec2{10, 10});
        Play();
        EXPECT_FALSE(TextInput::IsComposing());
    }
    EXPECT_EQ(field->Text(), "한글");
}

TEST_F(WidgetTest, LabelsAreAsLargeAsTheirText) {
    // Comes before Show() because the template refers to styles of the theme.
    LoadTheme();
    Object*    root  = Show(R"(
        <panel> <label name="free" style="label" sizing="Free" width="90" height="20"/> <label name="boxed" style="label" width="90"/>
                <label name="badge" style="badge" text="7"/> </panel>)");
    const auto label = [&](const char* name) { return root->FindBelow(name)->Get<Label>(); };
    EXPECT_EQ(label("free")->Size(), (Vec2{90, 20}));  // nothing in it yet
    label("free")->SetText("iii");
    const float narrow = label("free")->Width();
    // Free sizing follows the text, so three wide letters need far more room than three narrow
    // ones.
    label("free")->SetText("WWW");
    EXPECT_GT(label("free")->Width(), narrow * 1.5f);
    // Without free sizing the width of 90 is kept and the text wraps, which makes the label grow
    // in height.
    label("boxed")->SetText("much longer than ninety pixels");
    EXPECT_EQ(label("boxed")->Width(), 90);
    EXPECT_GT(label("boxed")->Height(), label("free")->Height());
    EXPECT_EQ(label("badge")->Height(), 34);

    // A key that is not in the table is shown as it is, so a missing entry is visible on the
    // screen.
    label("free")->SetKey("NoSuchKey");
    EXPECT_EQ(label("free")->Text(), "NoSuchKey");
    Localisation::SetLanguage("English");
    label("free")->SetKey("NumberK");
    EXPECT_NE(label("free")->Text(), "NumberK");
    // The label keeps its key and looks it up again when the language changes; nobody has to set
    // it anew.
    Localisation::SetLanguage("a language without a table");
    EXPECT_EQ(label("free")->Text(), "NumberK");
    Localisation::SetLanguage("English");
    label("free")->SetText("@name");  // a player may be called that
    EXPECT_EQ(label("free")->Text(), "@name");
}

TEST_F(WidgetTest, RowsAndAnchorsPlaceWhatStandsInThem) {
    Object*    root = Show(R"(
        <panel> <column name="card" width="400" gap="10" pad="20" anchor="top">
          <box name="head" size="100 40"/>
          <row name="buttons" fill="width" gap="20"> <box name="no" height="70" fill="width"/> <box name="yes" height="70" fill="width"/> </row>
          <box name="badge" size="30 30" anchor="top-right" pos="12 12"/>
        </column> </panel>)");
    const auto at   = [&](const char* name) { return root->FindBelow(name)->Position().XY(); };
    // The height is 20 + 40 + 10 + 70 + 20 = 160: padding, head, gap, row, padding. The badge has
    // an anchor, so it stands outside the stack and adds nothing.
    EXPECT_EQ(root->FindBelow("card")->Get<Widget>()->Size(), (Vec2{400, 160}));
    EXPECT_EQ(at("card"), (Vec2{0, 400}));
    EXPECT_EQ(at("head"), (Vec2{0, 440}));
    // The row is 400 - 2 * 20 = 360 wide. Less the gap of 20, each box gets 170, so the first one
    // has its middle at -180 + 85.
    EXPECT_EQ(at("no"), (Vec2{-95, 375}));
    EXPECT_EQ(at("yes"), (Vec2{95, 375}));
    // The badge's corner lies on the card's corner at 200, 480; its middle is 15 inside, and the
    // offset moves it out by 12: 200 - 15 + 12 and 480 - 15 + 12.
    EXPECT_EQ(at("badge"), (Vec2{197, 477}));
    root->FindBelow("head")->SetActive(false);
    Input::SetScreenSize({640, 1280});
    RunFrames(2);
    // Without the head and its gap the card is 20 + 70 + 20 = 110 high, and the top of the new
    // screen is at 640, so its middle is 640 - 55.
    EXPECT_EQ(at("card"), (Vec2{0, 585}));
    // The screen size is shared with the tests that follow, so it is put back.
    Input::SetScreenSize({640, 960});
}

TEST_F(WidgetTest, ARefilledRowPlacesWhoIsNew) {
    Object* root = Show(R"(<panel> <row name="row"> <box name="a" size="40 40"/> <box name="b" size="40 40"/> </row> </panel>)");
    Object* row  = root->FindBelow("row");
    for (const char* name : {"a", "b"}) {
        // The new box takes the name of the one destroyed in the same frame. The row must neither
        // leave room for the old box nor overlook the new one because the number of children is
        // the same.
        row->Child(name)->Destroy();
        Object::Create(name, row)->Add<Box>()->SetSize({40, 40});
    }
    RunFrames(1);
    EXPECT_EQ(row->Child("a")->LocalPosition().x, -20);
    row->Child("b")->SetSiblingIndex(0);
    RunFrames(1);
    EXPECT_EQ(row->Child("a")->LocalPosition().x, 20);
    // The row places its children when they change, not on each frame; otherwise it would pull the
    // box back to 20.
    row->Child("a")->SetLocalPosition({77, 0, 0});  // a clip may move it
    RunFrames(1);
    EXPECT_EQ(row->Child("a")->LocalPosition().x, 77);
}

TEST_F(WidgetTest, GridsOrderByTheBytesOfTheNames) {
    Object*                  root = Show(R"(
        <panel> <object name="grid" class="Grid" cellWidth="50" cellHeight="30" perLine="3" order="Name">
          <object name="9999"/> <object name="0001" pos="7 7 -5"/> <object name="gone" active="no"/> <object name="0000LFPrev"/> <object name="-005"/> <object name="-003"/>
        </object> </panel>)");
    std::vector<std::string> names;
    for (const Object* cell : root->GetBelow<Grid>()->Cells()) names.push_back(cell->Name());
    // By bytes the minus sign comes before the digits, and "-003" before "-005" although it is the
    // greater number. "gone" is inactive and takes no cell.
    EXPECT_THAT(names, ElementsAre("-003", "-005", "0000LFPrev", "0001", "9999"));
    // The fourth cell opens the second line. Its x and y are replaced, and its own depth of -5 is
    // kept.
    EXPECT_EQ(root->FindBelow("0001")->LocalPosition(), (Vec3{0, -30, -5}));
    EXPECT_EQ(root->FindBelow("0000LFPrev")->LocalPosition(), (Vec3{100, 0, 0}));
}

TEST_F(WidgetTest, TablesGiveEachRowItsOwnHeight) {
    Object*    root = Show(R"(
        <panel> <object name="table" class="Table" columns="2" padding="5">
          <box name="a" size="100 20"/> <box name="b" size="50 60"/> <object name="c"> <box size="40 30" pos="70 0"/> </object> <box name="d" size="80 10"/>
        </object> </panel>)");
    const auto at   = [&](const char* name) { return root->FindBelow(name)->LocalPosition().XY(); };
    // Columns are 100 + 10 and 80 + 10 wide, rows 60 + 10 and 30 + 10 high, with the padding on
    // both sides. Content stands at the top left of its cell: "a" is at 5 + 50 and -(5 + 10), "d"
    // at 110 + 5 + 40 and -(70 + 5 + 5).
    EXPECT_EQ(at("a"), (Vec2{55, -15}));
    EXPECT_EQ(at("b"), (Vec2{140, -35}));
    EXPECT_EQ(at("c"), (Vec2{-45, -90}));  // its content begins at x = 50
    EXPECT_EQ(at("d"), (Vec2{155, -80}));
}

// ---- scrolling -----------------------------------------------------------------------------------------------------

class ScrollTest : public WidgetTest {
protected:
    // The rows are 5 * 100 + 500 = 1000 high in a view of 300, so the list can move by 700. The
    // view shows the screen from y = 330 to 630; at rest r2 covers 330 to 430 and is the button
    // under a finger at 400.
    void SetUp() override {
        root = Show(R"(
            <panel> <box size="400 300"> <scrollView name="list" verticalBar="bar">
                <column name="rows" anchor="top" width="400"> <button name="r0" size="400 100"/> <button name="r1" size="400 100"/>
                  <button name="r2" size="400 100"/> <button name="r3" size="400 100"/> <button name="r4" size="400 100"/>
                  <box name="gap" size="400 500"/> </column>
              </scrollView> <scrollBar name="bar" size="14 300" pos="200 0"/> </box> </panel>)");
        list = root->GetBelow<ScrollView>();
    }
    // Scrolling moves the list's own object, and a greater value means that the content has gone
    // up.
    float       Y() const { return list->Owner()->LocalPosition().y; }
    Object*     root = nullptr;
    ScrollView* list = nullptr;
};

TEST_F(ScrollTest, TwoFingersMoveTheListAsOneDoes) {
    // Both fingers travel the same 120 pixels. Added together they would move the list by 240.
    for (const int finger : {0, 1}) {
        Input::Down({320, 400}, finger);
        for (const float height : {440.f, 480.f, 520.f}) Input::Move({320, height}, finger);
    }
    RunFrames(5);
    EXPECT_NEAR(Y(), 120, 1);
    Input::Up(1);
    RunFrames(5);
    EXPECT_NEAR(Y(), 120, 1) << "the first one still holds it";
    Input::Up();
    Play();
}

TEST_F(ScrollTest, AFingerMovesTheListAndItGlides) {
    Input::Swipe({320, 400}, {320, 500}, 0.1f);
    Play();
    // Once the list takes over the finger, the button is released without a click.
    EXPECT_THAT(diary->Read(), ElementsAre("down r2", "up r2"));
    const float left = Y();
    EXPECT_GT(left, 80);
    EXPECT_GT(list->Momentum().y, 0);
    // The clipping window moves against the list, so it stands still on the screen.
    EXPECT_EQ(list->ClipOffset(), (Vec2{0, -left}));
    // The momentum must end at exactly zero, not merely become small, or the list would never come
    // to rest.
    EXPECT_TRUE(RunUntil([&] { return list->Momentum() == Vec3(); }, 5));
    EXPECT_GT(Y(), left + 20);
    EXPECT_GT(root->GetBelow<ScrollBar>()->Value(), 0.1f);

    Input::Swipe({320, 600}, {320, 300}, 0.1f);  // far beyond the beginning: it springs back
    Play();
    EXPECT_TRUE(RunUntil([&] { return !list->IsSpringing() && list->Momentum() == Vec3(); }, 5));
    EXPECT_NEAR(Y(), 0, 0.5f);
    diary->Read();
    // r4 lies at about y = 180, below the lower edge of the view, so the tap must not reach it.
    Input::Tap("r4");  // clipped away
    Play();
    EXPECT_THAT(diary->Read(), ElementsAre());
}

TEST_F(ScrollTest, ADragHandleSaysWhatIsMoved) {
    auto* handle = root->FindBelow("r2")->Add<DragHandle>();
    // A disabled handle keeps the list still. The finger stays within r2 for its 40 pixels, so the
    // release counts as a click, which a moving list would have prevented.
    handle->SetEnabled(false);
    Input::Swipe({320, 400}, {320, 360}, 0.1f);
    Play();
    EXPECT_EQ(Y(), 0);
    EXPECT_THAT(diary->Read(), ElementsAre("down r2", "up r2", "click r2"));
    handle->SetEnabled(true);
    Object* outside = Object::Create("outside", root);
    outside->Add<Button>()->SetSize({100, 50});
    outside->SetLocalPosition({0, 300, 0});
    // This button stands outside the list, so it has to be told which view to move.
    outside->Add<DragHandle>()->scrollView = list;
    Input::Swipe({320, 780}, {320, 880}, 0.1f);
    Play();
    EXPECT_GT(Y(), 80);
}

TEST_F(ScrollTest, TheDirectionChoosesBetweenAListAndACarouselInIt) {
    Object* carousel = Template::Parse(R"(
        <box name="carousel" size="400 100"> <scrollView name="strip" axis="Horizontal">
          <row> <button name="c0" size="300 100"/> <button name="c1" size="300 100"/> <button name="c2" size="300 100"/> </row>
        </scrollView> </box>)",
                                       "carousel")
                           ->Copy(root->FindBelow("r2"));
    const Object* strip = carousel->FindBelow("strip");
    // 80 up against 10 sideways belongs to the vertical list, 100 sideways against 10 up to the
    // strip. The finger starts on the strip both times, so the direction alone decides.
    Input::Swipe({320, 390}, {330, 470}, 0.1f);
    Play();
    EXPECT_GT(Y(), 60);
    EXPECT_EQ(strip->LocalPosition().x, 0);
    // Brings r2 back under the starting point of the second swipe.
    list->ResetPosition();
    Input::Swipe({320, 390}, {220, 400}, 0.1f);
    Play();
    EXPECT_NEAR(Y(), 0, 0.01f);
    EXPECT_LT(strip->LocalPosition().x, -60);
}

TEST_F(ScrollTest, CodeMovesIt) {
    list->MoveTo({0, 250, 0});
    EXPECT_FALSE(list->Restrict());
    // At 250 the view shows the content from 250 to 550. r4 covers 400 to 500 and is seen, r1 ends
    // at 200 and is not.
    EXPECT_TRUE(list->Sees(*root->FindBelow("r4")->Get<Widget>()));
    EXPECT_FALSE(list->Sees(*root->FindBelow("r1")->Get<Widget>()));
    list->MoveTo({0, 5000, 0});
    // MoveTo() goes wherever it is told. Restrict() brings the list back to 1000 - 300 = 700 and
    // returns whether it had to.
    EXPECT_TRUE(list->Restrict());
    EXPECT_EQ(Y(), 700);
    list->SpringTo({0, 100, 0}, 8, Bind<&Diary::OnEnd>(diary));
    RunFrames(2);
    EXPECT_TRUE(list->IsSpringing());
    EXPECT_TRUE(RunUntil([&] { return !list->IsSpringing(); }, 3));
    // The spring ends on its target exactly and then calls back once.
    EXPECT_EQ(Y(), 100);
    EXPECT_THAT(diary->Read(), ElementsAre("end"));
    list->SpringTo({0, 300, 0});
    // Moving the list by hand ends a running spring, which would otherwise carry on to 300.
    list->MoveTo({0, 50, 0});  // other rows have come: they are shown from there
    RunFrames(5);
    EXPECT_EQ(Y(), 50);
    root->GetBelow<ScrollBar>()->SetValue(1);
    EXPECT_EQ(Y(), 700);
    list->ResetPosition();
    EXPECT_EQ(Y(), 0);
}

TEST_F(WidgetTest, AListThatFillsItsPlaceBeginsAtItsTop) {
    Object* root = Show(R"(
        <panel> <box name="page" active="no" width="400" fill="height" margin="0 200 0 60"> <scrollView name="list">
          <column anchor="top" width="400"> <box name="first" size="400 100"/> <box size="400 1500"/> </column>
        </scrollView> </box> </panel>)");
    root->FindBelow("page")->SetActive(true);
    // The page was inactive during the first frame, so its height has not been worked out yet. The
    // reset must not fix a position from the old size.
    root->FindBelow("list")->Get<ScrollView>()->ResetPosition();  // before it was ever drawn
    RunFrames(2);
    // The top of the screen is 480, the margin above the page 200, and half of the first box 50.
    EXPECT_EQ(root->FindBelow("first")->Position().y, 480 - 200 - 50);
}

TEST_F(WidgetTest, PagesComeToRestInTheMiddle) {
    Object* root     = Show(R"(
        <panel> <box size="400 300"> <scrollView axis="Horizontal">
          <object name="pages" class="Grid CentreOnChild" cellWidth="300" cellHeight="200">
            <button name="p0" size="280 200"/> <button name="p1" size="280 200"/> <button name="p2" size="280 200"/> </object>
        </scrollView> </box> </panel>)");
    auto*   centring = root->GetBelow<CentreOnChild>();
    auto*   view     = root->GetBelow<ScrollView>();
    centring->finished += Bind<&Diary::OnEnd>(diary);
    // The finger drags by 200 of a page width of 300, which leaves p1 nearer to the middle than
    // p0.
    Input::Swipe({420, 480}, {220, 480}, 0.3f);
    Play();
    RunFor(2);
    EXPECT_EQ(centring->CentredChild()->Name(), "p1");
    EXPECT_EQ(view->Owner()->LocalPosition().x, -300);
    diary->Read();
    // Even when nothing moves the end is reported, but from a later frame and not from within the
    // call.
    centring->Recentre();  // nothing has to move
    EXPECT_THAT(diary->Read(), ElementsAre());
    RunFrames(2);
    EXPECT_THAT(diary->Read(), ElementsAre("end"));
}

}  // namespace
