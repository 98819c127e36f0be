/*
 * Drives the popup manager with small panels copied from templates and checks which panel is on
 * top, on which level, and which hooks it was told of. A test opens panels through Play or
 * PlayPopup, lets frames or time pass, and compares the words each panel has written down
 * meanwhile. Closing is followed by a frame or more before the new top is looked at. The engine is
 * reset after each test, so no open panel reaches the next one.
 */
#include "engine/draw/Camera.h"
#include "engine/loop/Loop.h"
#include "engine/templates/Template.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/ScrollView.h"
#include "ui/UIPopupPanelManager.h"

#include <gtest/gtest.h>

namespace bowling {

// Writes its hooks down as words with a trailing blank, so that one comparison checks their order
// and their number. "first lost " means shown for the first time, then covered.
class TestPopup : public UIPopupPanel {
public:
    std::string story;
    Action<>    then;            // done once, when it closes
    TestPopup*  next = nullptr;  // opened at once
    // Opens next from within the hook, while this panel is still coming in; that is the case in
    // which the focus could end up on the wrong one.
    void        OnIn(bool first) override {
        story += first ? "first " : "in ";
        if (next) next->OpenAgain();
    }
    // The word is written before the action runs, so a reopening from within shows as "out in ".
    // The action is taken out of then first, so closing again does not run it twice. Most tests
    // leave then empty and rely on an empty Action being callable.
    void        OnOut() override { story += "out ", std::exchange(then, nullptr)(); }
    void        OnFocus() override { story += "focus "; }
    void        OnLostFocus() override { story += "lost "; }
    void        OpenAgain() { UIPopupPanelManager::PlayPopup(this); }
    void        BlockAgain() { UIPopupPanelManager::Instance()->OpenTouchDefence(1); }
    // Hands over the record and empties it, so the next check sees just what has happened since.
    std::string Told() { return std::exchange(story, {}); }
};
COMPONENT(TestPopup, UIPopupPanel)

namespace {

using Stack = UIPopupPanelManager;

class PopupStack : public testing::Test {
protected:
    void SetUp() override {
        Template::Parse(
            R"(<camera layer="GUI" orthographic="yes"><anchor name="center" side="center"/><anchor side="top"/></camera>)", "ui")
            ->Copy();
        RunFrames(1);
        Stack::Instance()->Init();
    }
    void TearDown() override { ResetEngine(); }

    /// With clips of 0.1 s each, or without.
    static TestPopup* Make(bool moves = false) {
        // Parsed once and copied for each panel. The panels start inactive, so it is the stack
        // that brings them up.
        static const auto still  = Template::Parse(R"(<panel class="TestPopup" active="no" depth="5"><box/></panel>)", "still");
        // Coming and going take 0.1 s each, which lets a test look at a panel halfway; waiting 0.2
        // s is enough for either to end.
        static const auto moving = Template::Parse(R"(
            <panel class="TestPopup ClipPlayer" active="no" inAnimationName="In" outAnimationName="Out">
              <box/> <clip name="In" length="0.1"/> <clip name="Out" length="0.1"/>
            </panel>)",
                                                   "moving");
        return (moves ? moving : still)->Copy<TestPopup>(FindObject("center"));
    }
};

TEST_F(PopupStack, NestsAndGivesTheFocusBack) {
    TestPopup *a = Make(), *b = Make(), *c = Make();
    Stack::PlayPopup(a);
    Stack::PlayPopup(b);  // in the same frame
    Stack::PlayPopup(c);
    EXPECT_EQ(Stack::CurrentLevel(), 3);
    EXPECT_EQ(a->Told(), "first lost ");
    EXPECT_EQ(b->Told(), "first lost ");
    // The template gives the panel depth 5; on the third level it must stand at 3006 instead.
    EXPECT_EQ(c->Owner()->Get<Panel>()->Depth(), 3006);
    // Closing c uncovers b, and closing b uncovers a. Neither was closed meanwhile, so each is
    // told of the focus and not of coming in again.
    for (TestPopup* below : {b, a}) {
        Stack::CurrentMainPopupPanel()->Out();
        RunFrames(1);
        EXPECT_EQ(Stack::CurrentMainPopupPanel(), below);
        EXPECT_EQ(below->Told(), "focus ");
    }
    EXPECT_FALSE(c->IsActive());
    a->OutNow();
    RunFrames(1);
    EXPECT_TRUE(Stack::IsProcessed());
}

TEST_F(PopupStack, WhatAPanelOpensAsItComesTakesTheFocus) {
    TestPopup *lobby = Make(), *offer = Make();
    // The offer opens while Play is still bringing in the lobby. The focus has to stay with the
    // offer and return to the lobby once the offer is gone.
    lobby->next = offer;
    Stack::Play(lobby);
    EXPECT_TRUE(offer->IsFocus() && !lobby->IsFocus());
    offer->OutNow();
    RunFrames(1);
    EXPECT_TRUE(lobby->IsFocus());
}

TEST_F(PopupStack, ShowsTheNextOneWhenAPanelHasMovedOutOrAtAFirstOut) {
    for (const bool isFirstOut : {false, true}) {
        TestPopup *a = Make(true), *b = Make();
        Stack::Play(a);
        Stack::Play(b);
        // Play, unlike PlayPopup, does not put b above a: b waits until a gives up its place.
        EXPECT_TRUE(Stack::IsQueued(b));
        RunFrames(1);
        // Input is held back while the panel moves in, and must be free again once the clip of 0.1
        // s is over.
        EXPECT_TRUE(Stack::IsActiveInputDefence());
        RunFor(0.2f);
        EXPECT_FALSE(Stack::IsActiveInputDefence());
        a->Out(isFirstOut);
        RunFrames(1);
        // One frame into the closing clip, a plain Out still keeps a in its place, while a first
        // Out has already let b in.
        EXPECT_EQ(Stack::CurrentMainPopupPanel() == b, isFirstOut);
        if (isFirstOut) a->In();  // opened again while it still moves out: it stays
        RunFor(0.2f);
        EXPECT_EQ(Stack::CurrentMainPopupPanel(), b);
        // Only the round with the first Out has opened a again, so only there is it still active
        // beside b.
        EXPECT_EQ(a->IsActive(), isFirstOut);
        Stack::CloseAll();
        RunFrames(1);
    }
}

TEST_F(PopupStack, ClosesAllEvenIfAPanelOpensAnotherOne) {
    TestPopup *a = Make(), *b = Make(), *c = Make();
    Stack::PlayPopup(a);
    Stack::PlayPopup(b);
    Stack::Play(c);
    a->Told(), b->Told();
    // Closing b opens a again in the middle of CloseAll, which must still end with an empty stack.
    b->then = Bind<&TestPopup::OpenAgain>(a);
    Stack::CloseAll();
    EXPECT_EQ(Stack::CurrentLevel(), 0);
    EXPECT_FALSE(a->IsActive() || b->IsActive() || c->IsActive());
    // The record was emptied before, so this shows that b closed once and got no focus on the way
    // down.
    EXPECT_EQ(b->Told(), "out ");
    RunFrames(1);
    EXPECT_TRUE(Stack::IsProcessed());
}

TEST_F(PopupStack, TellsOfACloseOnceForEachShowing) {
    TestPopup* a = Make(true);
    Stack::PlayPopup(a);
    RunFor(0.2f);
    a->Told();
    // Three requests to close meet one showing: the first starts the clip, the others arrive while
    // it runs. The hook may run just once.
    a->Out();  // the back key
    a->Out();
    Stack::CloseAll();  // and a change of the phase
    EXPECT_EQ(a->Told(), "out ");
    Stack::PlayPopup(a);
    a->then = Bind<&TestPopup::OpenAgain>(a);
    a->OutNow();
    EXPECT_TRUE(a->IsActive()) << "its own hook has opened it again";
    // The first "in " is from PlayPopup, then OutNow writes "out ", and the action in that hook
    // opens the panel again.
    EXPECT_EQ(a->Told(), "in out in ");
    a->then = Bind<&TestPopup::OpenAgain>(a);
    // The same action is set once more, but CloseAll wins over it where OutNow did not.
    Stack::CloseAll();
    EXPECT_FALSE(a->IsActive());
}

TEST_F(PopupStack, WhatIsOnTopStaysOnItsLevel) {
    TestPopup *a = Make(), *blocker = Make();
    // Opening the panel that is already on top adds no level, however often it is repeated.
    for (int i = 0; i < 20; ++i) Stack::PlayPopup(a);
    EXPECT_EQ(Stack::CurrentLevel(), 1);
    Stack::PlayPopup(blocker);
    // With the blocker in between, a is no longer on top, so opening it again does take a further
    // level.
    Stack::PlayPopup(a);
    EXPECT_EQ(Stack::CurrentLevel(), 3);
    a->OutNow();
    RunFrames(1);
    EXPECT_EQ(Stack::CurrentMainPopupPanel(), blocker);
}

TEST_F(PopupStack, ABarThatAPopupBorrowsGoesBackAndNeverCloses) {
    TestPopup *room = Make(true), *bar = Make(true), *popup = Make(true), *button = Make(true);
    // The bar comes with the room; the popup then borrows it and brings a button of its own. While
    // borrowed, the bar must be drawn above cstDepth, or the popup would cover it.
    Stack::Play(room, {bar});
    RunFor(0.2f);
    Stack::PlayPopup(popup, {bar, button});
    RunFor(0.2f);
    EXPECT_GT(bar->Owner()->Get<Panel>()->Depth(), Stack::cstDepth);
    bar->Told();
    // The button belongs to the popup and leaves with it. The bar goes back to the room: below
    // cstDepth, still active, with no clip running, and told of the focus but not of a close.
    Stack::CloseShown();
    EXPECT_TRUE(button->IsLeaving());
    RunFor(0.2f);
    EXPECT_EQ(Stack::CurrentLevel(), 0);
    EXPECT_FALSE(button->_activeInHierarchy());
    EXPECT_TRUE(bar->_activeInHierarchy() && bar->IsStopAnimation());
    EXPECT_LT(bar->Owner()->Get<Panel>()->Depth(), Stack::cstDepth);
    EXPECT_EQ(bar->Told(), "focus ");
}

TEST_F(PopupStack, AListBeginsAtItsTopWhenItsPopupOpensAnewAndStaysUnderOthers) {
    TestPopup *popup = Make(), *other = Make();
    auto*      list = Template::Parse(R"(<scrollView/>)", "list")->Copy(popup->Owner())->Get<ScrollView>();
    Stack::PlayPopup(popup);
    // Being covered and uncovered must keep the 250 scrolled so far; only closing the popup itself
    // and opening it anew sets the list back to 0.
    list->MoveTo({0, 250, 0});
    Stack::PlayPopup(other);
    other->OutNow();
    RunFrames(1);
    EXPECT_EQ(list->Owner()->LocalPosition().y, 250);
    popup->OutNow();
    RunFrames(1);
    Stack::PlayPopup(popup);
    EXPECT_EQ(list->Owner()->LocalPosition().y, 0);
}

TEST_F(PopupStack, IsDarkBelowWhatIsShownAndNowhereElse) {
    // The shade of a level is found by name, such as "1/dim" for the first. None found counts as
    // not dark, the same as one with alpha 0.
    const auto isDark = [](int level) {
        const Object* dim = FindObject(std::to_string(level) + "/dim");
        return dim && dim->Get<Widget>()->alpha > 0;
    };
    TestPopup *         question = Make(), *notice = Make();
    UIPopupPanel* const blocker =
        Template::Load("UI/SlotMachine/Prefabs/PanelTouchDefence")->Copy<UIPopupPanel>(FindObject("center"));
    Stack::PlayPopup(question);
    RunFor(0.3f);
    EXPECT_TRUE(isDark(1));
    // The question closes once when it has stood for a while and once a frame after opening, when
    // its shade may still be changing. Neither may leave a shade for the blocker that takes over
    // level 1.
    for (const float shownFor : {0.3f, 0.f}) {
        Stack::PlayPopup(question);
        RunFor(shownFor), RunFrames(1);
        question->OutNow();
        RunFrames(1);
        Stack::PlayPopup(blocker);
        RunFor(0.3f);
        EXPECT_FALSE(isDark(1)) << "a blocker stands where the question was";
        blocker->OutNow();
        RunFrames(1);
    }

    Stack::PlayPopup(question);
    RunFor(0.3f);
    Stack::PlayPopup(notice);
    // The question closes from below while the notice stands on level 2, so the shade of level 1
    // goes and that of level 2 stays.
    question->OutNow();
    RunFor(0.3f);
    EXPECT_TRUE(isDark(2) && !isDark(1)) << "the question has left the notice alone";
}

TEST_F(PopupStack, TouchDefenceLiftsItselfAtTheFirstDelay) {
    Stack::Instance()->OpenTouchDefence(10);
    RunFor(5);
    // The second request comes after 5 s and must neither lift the blocker nor prolong it: it is
    // still there at 9.9 s and gone at 10.1 s.
    Stack::Instance()->OpenTouchDefence(0);
    const Ref<Object> blocker = FindObject("m_goCollider");
    ASSERT_TRUE(blocker);
    RunFor(4.9f);
    EXPECT_TRUE(blocker->IsActive());
    RunFor(0.2f);
    EXPECT_FALSE(blocker->IsActive());

    Stack::Instance()->OpenTouchDefence(1);
    // After 1 s the delegate blocks for another second, so the blocker stands at 1.5 s. It is gone
    // at 2.5 s, which shows that the delegate was not called a second time.
    Stack::Instance()->SetInvokeTouchDefenceDelegate(Bind<&TestPopup::BlockAgain>(Make()));  // asks the server again
    RunFor(1.5f);
    EXPECT_TRUE(blocker->IsActive());
    RunFor(1);
    EXPECT_FALSE(blocker->IsActive());
}

}  // namespace
}  // namespace bowling
