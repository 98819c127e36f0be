/*
 * Checks the life of objects and components: the order of hooks, changes made from inside hooks,
 * routines and delayed calls, copies, events, poses and app news. Components write down what
 * happens to them, and the tests run frames by hand and compare the record with the expected text.
 * The record of hooks is one shared string that reading empties, so a check covers what came since
 * the last reading. Where frames run between checks shows which effects are immediate and which
 * wait.
 */
#include "engine/loop/Loop.h"
#include "engine/loop/Time.h"
#include "engine/objects/Life.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

std::string story;  // what happened, one word a hook

/// Tells of every hook, and does what the test asks for in one of them.
class Teller : public Component {
public:
    std::function<void(std::string_view)> then = [](std::string_view) {};
    void                                  Tell(std::string_view what) {
                                         story += Owner()->Name() + "." + std::string(what) + " ";
                                         then(what);
    }

private:
    void Wake() override { Tell("wake"); }
    void OnEnabled() override { Tell("on"); }
    void Start() override { Tell("start"); }
    void Step() override { Tell("step"); }
    void OnDisabled() override { Tell("off"); }
    void OnDestroyed() override { Tell("end"); }
};

class LifeTest : public testing::Test {
protected:
    // The reset comes first because ending objects may still tell of their hooks; reading the
    // story afterwards keeps those words out of the next test.
    void TearDown() override {
        ResetEngine();
        Told();
    }
    static std::string Told() { return std::exchange(story, {}); }
    static Teller*     Make(const char* name, Object* parent = nullptr) { return Object::Create(name, parent)->Add<Teller>(); }
};

TEST_F(LifeTest, HooksRunInTheOrderOfALife) {
    Object* parent = Object::Create("parent");
    parent->SetActive(false);
    // Under an inactive parent even the wake hook waits, until the parent is activated.
    Teller* a = Make("a", parent);
    EXPECT_EQ(Told(), "");
    parent->SetActive(true);
    EXPECT_EQ(Told(), "a.wake a.on ");
    RunFrames(2);
    EXPECT_EQ(Told(), "a.start a.step a.step ");
    a->SetEnabled(false);
    RunFrames(1);
    a->SetEnabled(true);
    parent->Destroy();
    RunFrames(1);
    // Being enabled again gives no second start, and no step falls between, as no frame runs
    // before the destruction.
    EXPECT_EQ(Told(), "a.off a.on a.off a.end ");
}

TEST_F(LifeTest, WhatIsActivatedInAStepStepsInTheNextFrame) {
    Teller* a = Make("a");
    Teller* b = Make("b");
    b->SetActive(false);
    a->then = [&](std::string_view what) {
        if (what == "step") b->SetActive(true);
    };
    Told();
    RunFrames(1);
    // Switched on in the middle of a frame, b is started in that frame but has to wait for the
    // next one to step.
    EXPECT_EQ(Told(), "a.start a.step b.on b.start ");
    b->then = [&](std::string_view what) {
        if (what == "step") a->SetActive(false);
    };
    a->then = [](std::string_view) {};
    RunFrames(2);
    EXPECT_EQ(Told(), "a.step b.step a.off b.step ");
}

// Goes through six hooks and three victims, 18 cases. The first four hooks come up while the
// parent is activated and two frames run, the last two only when something is destroyed.
TEST_F(LifeTest, AnythingMayBeDestroyedFromAnywhere) {
    for (std::string_view hook : {"wake", "on", "start", "step", "off", "end"})
        for (std::string_view target : {"self", "parent", "sibling"}) {
            Ref<Object> parent = Object::Create("parent");
            parent->SetActive(false);
            Ref<Object>    before = Make("before", parent)->Owner();
            Teller*        actor  = Make("actor", parent);
            Ref<Component> after  = Make("after", parent);
            Ref<Object>    self   = actor->Owner();
            actor->then           = [&](std::string_view what) {
                if (what != hook) return;
                // The step hook can run in two frames, so the sibling may already be gone the
                // second time and its reference be empty.
                Object* victim = target == "self" ? actor->Owner() : target == "parent" ? parent.Get() : before.Get();
                if (victim) victim->Destroy();
                actor->Owner()->SetName("still here");  // the memory lives to the end of the frame
            };
            parent->SetActive(true);
            RunFrames(2);
            if (self) self->Destroy();
            RunFrames(1);
            EXPECT_FALSE(self) << hook << " " << target;
            EXPECT_EQ(after.Get() == nullptr, target == "parent") << hook;
            if (parent) parent->Destroy();
            RunFrames(1);
        }
    EXPECT_TRUE(Roots().empty());
}

class Cook : public Component {
public:
    int                      served = 0;
    std::vector<std::string> log;

    Routine Meal(float pause) {
        log.push_back("begin");
        co_await Seconds(pause);
        log.push_back("cooked");
        co_await Until([&] { return served > 0; });
        log.push_back("served");
    }
    Routine Feast() {
        co_await Meal(0.1f);
        log.push_back("feast");
    }
    Routine Leave() {
        // Deactivation ends the routines of the component, this one too, but the code still runs
        // on to its next co_await: the word after this line is logged and the last one is not.
        SetActive(false);
        log.push_back("gone");
        co_await NextFrame();
        log.push_back("never");
    }
    void Ring() { log.push_back("ring"); }
    void Tick() { log.push_back("tick"); }
    // Makes the two callable by name; a delayed call by a name that is not listed is refused with
    // false.
    OPERATIONS(Ring, Tick)
};

TEST_F(LifeTest, RoutinesWaitAndEndWithTheirObject) {
    Cook*         cook  = Object::Create("cook")->Add<Cook>();
    // A routine runs at once up to its first wait, so the first word is there before a frame has
    // run.
    RoutineHandle feast = cook->Run(cook->Feast());
    EXPECT_EQ(cook->log, std::vector<std::string>{"begin"});
    RunFor(0.2f);
    cook->served = 1;
    RunFrames(1);
    EXPECT_EQ(cook->log, (std::vector<std::string>{"begin", "cooked", "served", "feast"}));
    EXPECT_FALSE(feast.IsRunning());

    cook->log.clear();
    cook->Run(cook->Meal(0.02f));
    // The meal still in its pause ends together with the routine that switches the component off,
    // and activation later does not bring it back.
    EXPECT_FALSE(cook->Run(cook->Leave()).IsRunning());
    RunFor(1);
    cook->SetActive(true);
    RunFor(1);
    EXPECT_EQ(cook->log, (std::vector<std::string>{"begin", "gone"}));
    cook->SetActive(false);
    EXPECT_FALSE(cook->Run(cook->Meal(0)).IsRunning());
}

TEST_F(LifeTest, DelayedCallsSurviveDeactivationAndFollowTheGameClock) {
    Cook* cook = Object::Create("cook")->Add<Cook>();
    cook->CallLater<&Cook::Ring>(0.1f);
    cook->CallLater("Ring", 0.05f);
    cook->Repeat<&Cook::Tick>(0, 0.04f);
    EXPECT_TRUE(cook->IsPending<&Cook::Ring>());
    EXPECT_FALSE(cook->CallLater("Sing", 1));
    EXPECT_TRUE(cook->log.empty());
    cook->SetActive(false);
    RunFor(0.1f);
    // Ticks fall at 0, 0.04 and 0.08 s, the rings at 0.05 and 0.1 s, so the ring asked for second
    // comes first.
    EXPECT_EQ(cook->log, (std::vector<std::string>{"tick", "tick", "ring", "tick", "ring"}));
    cook->Cancel<&Cook::Tick>();
    cook->log.clear();
    // With the game clock stopped the 0.02 s never pass, however long the frames run.
    Time::SetScale(0);
    cook->CallLater<&Cook::Ring>(0.02f);
    RunFor(1);
    EXPECT_TRUE(cook->log.empty());
}

class Holder : public Component {
public:
    Ref<Object>              inside, outside;
    std::vector<Ref<Holder>> list;
    int                      number = 0;
    Event<Object*>           click;
    void                     Count(Object*) { ++number; }
    FIELDS(inside, OPTIONAL(outside), list, number, click)
};

// References to objects inside the copied tree, in fields, lists and event bindings alike, lead to
// their counterparts in the copy, while those to the outside stay as they are.
TEST_F(LifeTest, CopiesPointIntoThemselves) {
    Object* stranger = Object::Create("stranger");
    Object* original = Object::Create("original");
    original->SetActive(false);
    Object* child   = Object::Create("child", original);
    Holder* holder  = original->Add<Holder>();
    holder->inside  = child;
    holder->outside = stranger;
    holder->number  = 7;
    holder->list    = {child->Add<Holder>()};
    holder->click += Bind<&Holder::Count>(holder);

    Object* copy = original->Copy(nullptr, {1, 2, 3});
    Holder* twin = copy->Get<Holder>();
    EXPECT_EQ(twin->inside, copy->Child("child"));
    EXPECT_EQ(twin->outside, stranger);
    EXPECT_EQ(twin->list.at(0)->Owner(), copy->Child("child"));
    // Raises the twin's own binding: its copied 7 becomes 8 and the original keeps 7.
    twin->click(nullptr);
    EXPECT_EQ(twin->number, 8);
    EXPECT_EQ(holder->number, 7);
    EXPECT_EQ(copy->Position(), Vec3(1, 2, 3));
    EXPECT_FALSE(copy->IsActive());
    stranger->Destroy();
    // A reference is empty as soon as its object is destroyed, without a frame in between, and
    // going through it then throws.
    EXPECT_FALSE(twin->outside);
    EXPECT_THROW(twin->outside->Name(), std::logic_error);
}

TEST_F(LifeTest, EventsAllowChangesWhileTheyAreRaised) {
    struct Plain {
        Event<int> event;
        int        sum = 0;
        void       Once(int n) {
                  sum += n;
                  // Changes the handlers while they are being called: the one added here is first
                  // called by the next raise, so the sum is 1 and then 1 + 2 = 3.
                  event -= Bind<&Plain::Once>(this);
                  event += Bind<&Plain::Twice>(this);
        }
        void Twice(int n) { sum += 2 * n; }
    } plain;
    Holder* gone = Object::Create("gone")->Add<Holder>();
    plain.event += Bind<&Plain::Once>(&plain);
    Event<Object*> clicks;
    clicks += Bind<&Holder::Count>(gone);
    gone->Owner()->Destroy();
    // The binding of a destroyed component is skipped; its count can still be read because no
    // frame has run since.
    clicks(nullptr);
    EXPECT_EQ(gone->number, 0);
    plain.event(1);
    EXPECT_EQ(plain.sum, 1);
    plain.event(1);
    EXPECT_EQ(plain.sum, 3);
    // Assignment replaces the handlers: 3 + 2 * 10 = 23, where adding a second one would give 43.
    plain.event = Bind<&Plain::Twice>(&plain);
    plain.event(10);
    EXPECT_EQ(plain.sum, 23);
}

TEST_F(LifeTest, WorldPosesFollowAtOnce) {
    Object* parent = Object::Create("parent");
    Object* child  = Object::Create("child", parent);
    child->SetLocalPosition({0, 0, 1});
    parent->SetPosition({1, 0, 0});
    parent->SetEuler({0, 90, 0});
    // A quarter turn about y carries the child's offset from z to x, so it lies at 1 + 1 = 2
    // without a frame having run.
    EXPECT_LT(Distance(child->Position(), {2, 0, 0}), 1e-5f);
    child->SetParent(nullptr, KeepPose::World);
    EXPECT_LT(Distance(child->LocalPosition(), {2, 0, 0}), 1e-5f);
    EXPECT_NEAR(child->Euler().y, 90, 1e-3f);
}

TEST_F(LifeTest, AComponentMayGoAlone) {
    Object* kitchen = Object::Create("kitchen");
    Teller* teller  = kitchen->Add<Teller>();
    Cook*   cook    = kitchen->Add<Cook>();
    cook->Run(cook->Meal(0.1f));
    cook->CallLater<&Cook::Ring>(0.02f);
    const std::vector<std::string>& log = cook->log;  // good to the end of the frame
    kitchen->Remove(teller);
    kitchen->Remove(cook);
    EXPECT_EQ(Told(), "kitchen.wake kitchen.on kitchen.off kitchen.end ");
    // Has to be read before the next frame ends, after which the reference is no longer good.
    EXPECT_EQ(log, std::vector<std::string>{"begin"});
    EXPECT_FALSE(kitchen->Get<Cook>());
    RunFor(1);
    EXPECT_EQ(Told(), "");
    EXPECT_FALSE(kitchen->IsDestroyed());
}

TEST_F(LifeTest, HooksMayMoveThingsInTheTree) {
    Object* off = Object::Create("off");
    off->SetActive(false);
    for (std::string_view hook : {"wake", "on", "start", "step"}) {
        Object* parent = Object::Create("parent");
        parent->SetActive(false);
        Teller* mover = Make("mover", parent);
        Teller* moved = Make("moved", parent);
        mover->then   = [&](std::string_view what) {
            // The new parent is inactive, so the moved object must fall silent even when hooks or
            // steps are under way.
            if (what == hook) moved->Owner()->SetParent(off);
        };
        parent->SetActive(true);
        RunFrames(2);
        Told();
        RunFrames(1);
        EXPECT_EQ(Told(), "mover.step ") << hook;
        mover->then = [](std::string_view) {};
        moved->Owner()->SetParent(parent);
        RunFrames(2);
        // Earlier words differ with the hook, since an object moved away during the wake hook may
        // still have its own first hooks ahead.
        EXPECT_TRUE(Told().ends_with("mover.step moved.step ")) << hook;
        parent->Destroy();
        Told();
    }
}

class Listener : public Component {
public:
    std::string heard;

private:
    void OnAppPaused(bool paused) override { heard += paused ? "paused " : "back "; }
    void OnAppFocus() override { heard += "focus "; }
    void OnAppQuit() override { heard += "quit "; }
    void Hear(const std::string& text) { heard += text + " "; }
    OPERATIONS(Hear)
};

TEST_F(LifeTest, NewsReachAllWhoListen) {
    Object*   root = Object::Create("root");
    Listener* top  = root->Add<Listener>();
    Listener* off  = Object::Create("off", Object::Create("between", root))->Add<Listener>();
    off->SetActive(false);
    root->Send("Hear", std::string("one"), true);
    root->Send("Nobody", {}, true);
    EXPECT_EQ(off->heard, "");
    EXPECT_EQ(FindFirst<Listener>(), top);
    // This search includes the inactive listener, which the message above did not reach.
    EXPECT_EQ(FindLoaded<Listener>(), (std::vector<Listener*>{top, off}));
    Life::AppPaused(true);
    Life::AppPaused(false);
    Life::AppFocus();
    Quit();
    RunFrames(5);
    EXPECT_EQ(top->heard, "one paused back focus quit ");
}

}  // namespace
