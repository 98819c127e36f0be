/*
 * Turns changes of the object tree into component hooks and runs what those components asked for,
 * frame by frame. Object reports a new switch, parent or end; Refresh compares that with a
 * component's running flag, and one shared State collects step subscriptions, waiting starts,
 * routines, delayed calls and objects to free. The Run functions work these lists off. Hooks may
 * change the tree or the lists meanwhile, so walks use copied Refs or indices, check again before
 * calling, and put off removal. FreeDestroyed erases from the step lists, so it must not be called
 * from within a step.
 */
#include "engine/objects/Life.h"

#include "engine/log/Log.h"
#include "engine/loop/Time.h"

#include <exception>

namespace engine {

namespace {

// The activation number tells an old entry from a new one. A component enabled as number 5,
// disabled and enabled again as 6 may have two entries for a while; the one with 5 no longer
// matches, so there is still one step per pass.
struct Subscription {
    Component* component;
    int        order;
    uint64_t   activation;
};
// New entries gather in added until the next RunPass merges them, and stale asks that pass to
// sweep out entries that no longer hold.
struct StepPass {
    std::vector<Subscription> list, added;
    bool                      stale = false;
};
// An ended entry has given up its coroutine frame but stays in the list until nothing executes, so
// that indices held by loops further up the stack keep their meaning.
struct RunningRoutine {
    uint64_t       id;
    Component*     owner;
    Routine::Frame frame;
    double         due       = 0;
    uint64_t       waitsFrom = 0;  // the frame in which it began to wait
    bool           executing = false, ended = false;
};
// A negative every means a single call, zero means once in each RunCalls, and a positive one is
// the interval in seconds. The number breaks ties between equal due times.
struct PendingCall {
    Action<> call;
    double   due;
    float    every;
    uint64_t number;
};

struct State {
    StepPass                    passes[3];
    std::vector<Ref<Component>> starts;
    std::vector<RunningRoutine> routines;  // in order of starting, so also of id
    std::vector<PendingCall>    calls;     // in order of due time
    std::vector<Object*>        destroyed;
    uint64_t                    lastActivation = 0, lastRoutine = 0, lastCall = 0;
    // Depth of nested Resume calls. Above zero, neither routine entries nor destroyed objects may
    // be removed.
    int                         executing = 0;
};
// Lives to the very end, whatever else is torn down before.
State& Now() {
    static auto* state = new State;
    return *state;
}

/// Runs one hook; what it throws ends there.
template <class Hook>
void Guarded(const Component& component, const char* what, Hook&& hook) {
    try {
        hook();
    } catch (const std::exception& error) { LogEscaped(&component, what, error); }
}

// Binary search, which works because ids are handed out in rising order and appended. The pointer
// holds only until the list grows or is swept.
RunningRoutine* FindRoutine(uint64_t id) {
    auto&      all = Now().routines;
    const auto found =
        std::lower_bound(all.begin(), all.end(), id, [](const RunningRoutine& one, uint64_t wanted) { return one.id < wanted; });
    // The search stops at the first id that is not smaller: with 3 and 7 in the list, asking for 5
    // lands on 7, which must not pass for a match.
    return found != all.end() && found->id == id ? &*found : nullptr;
}

}  // namespace

Object* Life::Scene() {
    static Object* scene = [] {
        auto* root         = new Object("scene");
        // Set by hand, because the root has no parent and RefreshActivity would work out false for
        // it.
        root->activeInTree = true;
        return root;
    }();
    return scene;
}
Object* Life::Templates() {
    static auto* templates = new Object("templates");
    return templates;
}

// ---- activity ------------------------------------------------------------------------------------------------------

void Life::RefreshActivity(Object& object) {
    // Without a parent an object counts as inactive, whatever its own switch says.
    const bool now = object.active && object.parent && object.parent->activeInTree;
    if (now == object.activeInTree) return;
    now ? Activate(object) : Deactivate(object);
}

// Sets the flags of the whole subtree before any hook runs, so that hooks see a consistent tree. A
// child that is switched off keeps its state, and so does everything below it.
void Life::MarkActive(Object& object, bool active, std::vector<Ref<Component>>& met) {
    object.activeInTree = active;
    met.insert(met.end(), object.components.begin(), object.components.end());
    for (Object* child : object.children)
        if (child->active && child->activeInTree != active) MarkActive(*child, active, met);
}

void Life::Activate(Object& object) {
    std::vector<Ref<Component>> met;
    MarkActive(object, true, met);
    // Two rounds: the components met here are woken before the first OnEnabled, which can
    // therefore rely on its neighbours' Wake. A Wake may destroy or switch off others, hence the
    // Refs and the question before each call.
    for (const Ref<Component>& component : met)
        if (component && component->IsActive()) WakeUp(*component.Get());
    for (const Ref<Component>& component : met)
        if (component) Refresh(*component.Get());
}

void Life::Deactivate(Object& object) {
    std::vector<Ref<Component>> met;
    MarkActive(object, false, met);
    for (const Ref<Component>& component : met) {
        if (component) Refresh(*component.Get());
        // Asked after OnDisabled has run, since a hook may have made the object active again.
        // Refresh itself ends no routines, so switching off just the component leaves them
        // running.
        if (component && component->hasRoutines && !component->IsActive()) EndRoutines(*component.Get());
    }
}

void Life::WakeUp(Component& component) {
    // The flag is set before the hook, so a Wake that changes activity and comes back here does
    // not run twice.
    if (std::exchange(component.woken, true)) return;
    Guarded(component, "Wake", [&] { component.Wake(); });
}

void Life::Refresh(Component& component) {
    const bool now = component.enabled && component.owner->activeInTree;
    if (now == component.running) return;
    // Changed before the hooks, so that a nested Refresh compares with the new state.
    component.running = now;
    if (!now) {
        // The entries stay in the lists, because a pass may be walking them right now; clearing
        // inPass is enough to have them skipped.
        for (int pass = 0; pass < 3; ++pass)
            if (std::exchange(component.inPass[pass], false)) ::engine::Now().passes[pass].stale = true;
        Guarded(component, "OnDisabled", [&] { component.OnDisabled(); });
        return;
    }
    component.activation = ++::engine::Now().lastActivation;
    for (int pass = 0; pass < 3; ++pass)
        if (component.info->steps[pass]) {
            component.inPass[pass] = true;
            ::engine::Now().passes[pass].added.push_back({&component, component.info->order, component.activation});
        }
    // waitsForStart keeps a component that is switched off and on before its first Start from
    // being queued twice.
    if (!component.started && !std::exchange(component.waitsForStart, true)) ::engine::Now().starts.push_back(&component);
    Guarded(component, "OnEnabled", [&] { component.OnEnabled(); });
}

// Runs the closing hooks at once, OnDisabled before OnDestroyed, then cuts the tree off and queues
// it. The memory stays until FreeDestroyed, so plain pointers held by a running pass can still be
// asked whether their component is destroyed.
void Life::Retire(Object& object) {
    if (object.IsDestroyed() || &object == Scene() || &object == Templates()) return;
    const Ref<Object> self = &object;
    if (object.activeInTree) Deactivate(object);
    ForAllWoken(
        object,
        [](Component& component, bool) {
            // Cleared before the hook: if OnDestroyed destroys the same object again, the nested
            // call finds nothing left to tell.
            component.woken = false;
            Guarded(component, "OnDestroyed", [&] { component.OnDestroyed(); });
        },
        false);
    // Going on would queue memory that the nested call has already queued, and it would be freed
    // twice.
    if (!self) return;  // a hook destroyed it, or what it stands in
    object.Detach();
    // Marks everything below as gone but leaves the child and component lists filled, because Free
    // walks them later. Just the top object is queued.
    const auto unlink = [](auto& again, Object& gone) -> void {
        for (Component* component : gone.components) component->Unlink();
        for (Object* child : gone.children) again(again, *child);
        gone.Unlink();
    };
    unlink(unlink, object);
    ::engine::Now().destroyed.push_back(&object);
}

void Life::Free(Object& object) {
    for (Object* child : object.children) Free(*child);
    for (Component* component : object.components) delete component;
    delete &object;
}

void Life::FreeDestroyed() {
    auto& state = ::engine::Now();
    // A routine still on the stack may belong to one of these objects, so they wait for a later
    // call.
    if (state.destroyed.empty() || state.executing > 0) return;
    for (StepPass& pass : state.passes) {  // subscriptions are plain pointers: none may stay
        const auto gone = [&](const Subscription& one) { return one.component->IsDestroyed(); };
        std::erase_if(pass.list, gone);
        std::erase_if(pass.added, gone);
    }
    // Routine entries hold plain owner pointers too and have to go before their owners do.
    std::erase_if(state.routines, [](const RunningRoutine& one) { return one.ended; });
    // The list is taken out first, so a destructor that destroys something else adds to a fresh
    // list and not to the one being walked.
    for (Object* object : std::exchange(state.destroyed, {})) Free(*object);
}

// Collects the whole subtree before the first visit, since a visit may change it. What was
// destroyed or lost its woken mark in the meantime is passed over.
void Life::ForAllWoken(const Object& below, void (*visit)(Component&, bool), bool argument) {
    std::vector<Ref<Component>> all;
    const auto                  collect = [&](auto& again, const Object& object) -> void {
        all.insert(all.end(), object.components.begin(), object.components.end());
        for (const Object* child : object.children) again(again, *child);
    };
    collect(collect, below);
    for (const Ref<Component>& component : all)
        if (component && component->woken) visit(*component.Get(), argument);
}

void Life::Clear() {
    auto& state = ::engine::Now();
    // Destroy takes each root out of the children list, so the loop needs its own copy.
    for (Ref<Object> root : std::vector<Ref<Object>>(Scene()->children.begin(), Scene()->children.end()))
        if (root) root->Destroy();
    // Comes after the destruction, so that calls scheduled by the closing hooks are dropped as
    // well.
    state.calls.clear();
    state.starts.clear();
    FreeDestroyed();
}

// ---- steps ---------------------------------------------------------------------------------------------------------

void Life::RunStarts() {
    auto& starts = ::engine::Now().starts;
    // A Start may activate further components. They form a new batch and start within this same
    // call.
    while (!starts.empty()) {
        auto batch = std::exchange(starts, {});
        // Stable, so components of equal order start in the sequence in which they were queued.
        std::stable_sort(batch.begin(), batch.end(), [](const Ref<Component>& a, const Ref<Component>& b) {
            return (a ? a->info->order : 0) < (b ? b->info->order : 0);
        });
        for (const Ref<Component>& component : batch) {
            if (!component) continue;
            // Cleared even if the component is not running now; otherwise Refresh would not queue
            // it again when it is next enabled.
            component->waitsForStart = false;
            if (!component->running || std::exchange(component->started, true)) continue;
            Guarded(*component.Get(), "Start", [&] { component->Start(); });
        }
    }
}

bool Life::Has(const Component& component, Pass pass, uint64_t activation) {
    return component.inPass[pass] && component.activation == activation;
}

void Life::RunPass(Pass which) {
    constexpr const char* names[] = {"PhysicsStep", "Step", "LateStep"};
    StepPass&             pass    = ::engine::Now().passes[which];
    const auto            gone    = [which](const Subscription& one) {
        return one.component->IsDestroyed() || !Has(*one.component, which, one.activation);
    };
    if (std::exchange(pass.stale, false)) std::erase_if(pass.list, gone);
    if (!pass.added.empty()) {
        std::erase_if(pass.added, gone);
        pass.list.insert(pass.list.end(), pass.added.begin(), pass.added.end());
        pass.added.clear();
        // Lower order first, then earlier activation: order and activation (0, 7), (-1, 9), (0, 3)
        // become (-1, 9), (0, 3), (0, 7).
        std::sort(pass.list.begin(), pass.list.end(), [](const Subscription& a, const Subscription& b) {
            return a.order != b.order ? a.order < b.order : a.activation < b.activation;
        });
    }
    // The list does not grow meanwhile: who is activated now has its first step in the next pass.
    for (const Subscription& one : pass.list) {
        Component& component = *one.component;
        // Asked anew for each entry, because an earlier step in this pass may have disabled or
        // destroyed this component. One that has not started yet keeps its place and is skipped.
        if (!component.started || !Has(component, which, one.activation) || component.IsDestroyed()) continue;
        Guarded(component, names[which], [&] {
            which == Physics ? component.PhysicsStep() : which == Frame ? component.Step() : component.LateStep();
        });
    }
}

// Notes in the class info that this step is missing, so Refresh no longer subscribes components of
// that class. The entry of this one is swept out by the next pass.
void Component::LacksStep(int pass) {
    info->steps[pass]        = false;
    inPass[pass]             = false;
    Now().passes[pass].stale = true;
}

// ---- routines ------------------------------------------------------------------------------------------------------

RoutineHandle Life::StartRoutine(Component& owner, Routine routine) {
    // Asks for the object's activity and not for the component's own switch, so a disabled
    // component can still start routines.
    if (!owner.owner->activeInTree || owner.IsDestroyed()) return {};
    owner.hasRoutines          = true;
    // From here on the list owns the coroutine frame, and Resume or EndRoutine destroys it.
    const Routine::Frame frame = routine.Release();
    frame.promise().owner      = &owner;
    const uint64_t id          = ++::engine::Now().lastRoutine;
    ::engine::Now().routines.push_back({.id = id, .owner = &owner, .frame = frame});
    // Runs up to the first wait before the handle is returned, so the routine may already be over
    // by then.
    Resume(id);
    return {id};
}

void Life::Resume(uint64_t id) {
    auto&           state = ::engine::Now();
    RunningRoutine* one   = FindRoutine(id);
    one->executing        = true;
    ++state.executing;
    // Copied, because routines started inside may make the list grow and move the entry.
    const Routine::Frame frame = one->frame;
    Guarded(*one->owner, "routine", [&] { frame.resume(); });
    --state.executing;
    one            = FindRoutine(id);  // others may have been started meanwhile
    one->executing = false;
    // Keeps RunRoutines from resuming it a second time in this frame.
    one->waitsFrom = Time::Frame();
    if (!one->ended && !frame.done()) {
        one->due = Time::Now() + frame.promise().wait.seconds;
        return;
    }
    // False if EndRoutine was called during the run. It leaves the frame of an executing routine
    // alone, so the frame is destroyed here in both cases.
    const bool finished = !one->ended;
    one->ended          = true;
    one->frame          = {};
    frame.destroy();
    // Those who wait for a routine that was ended from outside are not resumed here; RunRoutines
    // finds them due later.
    if (!finished) return;
    for (size_t i = 0; i < state.routines.size(); ++i) {  // whoever waits for this one goes on at once
        const RunningRoutine& other = state.routines[i];
        // The test for ended must come first, since an ended entry no longer has a frame to ask.
        if (other.ended || other.executing || other.frame.promise().wait.what != RoutineWait::For::Routine) continue;
        if (other.frame.promise().wait.routine == id) Resume(other.id);
    }
}

void Life::EndRoutine(uint64_t id) {
    RunningRoutine* one = FindRoutine(id);
    // The mark is set even while the routine executes; destroying a coroutine that is not
    // suspended is undefined, so Resume does that afterwards.
    if (!one || std::exchange(one->ended, true) || one->executing) return;  // one at work is dropped at its next wait
    std::exchange(one->frame, {}).destroy();
}

void Life::EndRoutines(const Component& owner) {
    auto& all = ::engine::Now().routines;
    // By index, because destructors of a routine's locals may start others and move the entries.
    for (size_t i = 0; i < all.size(); ++i)
        if (all[i].owner == &owner) EndRoutine(all[i].id);
}

bool Life::IsRunning(uint64_t id) {
    const RunningRoutine* one = FindRoutine(id);
    return one && !one->ended;
}

void Life::RunRoutines() {
    auto&        all   = ::engine::Now().routines;
    // Routines started during this call lie beyond count and wait for the next one.
    const size_t count = all.size();
    for (size_t i = 0; i < count; ++i) {
        const RunningRoutine& one = all[i];
        if (one.ended || one.executing || one.waitsFrom >= Time::Frame()) continue;
        const RoutineWait& wait = one.frame.promise().wait;
        bool               due  = false;
        switch (wait.what) {
            case RoutineWait::For::NextFrame: due = true; break;
            // The small margin absorbs rounding: with due at 2.0, a time of 1.9999995 is enough.
            case RoutineWait::For::Time: due = one.due <= Time::Now() + 1e-6; break;
            case RoutineWait::For::Condition: Guarded(*one.owner, "condition", [&] { due = wait.test(wait.closure); }); break;
            case RoutineWait::For::Routine: due = !IsRunning(wait.routine); break;
            case RoutineWait::For::EndOfFrame: break;
        }
        // Read through the index again, because the condition's test may have ended this routine
        // or made the list grow.
        if (due && !all[i].ended) Resume(all[i].id);
    }
    if (::engine::Now().executing == 0) std::erase_if(all, [](const RunningRoutine& one) { return one.ended; });
}

void Life::RunEndOfFrame() {
    auto&        all   = ::engine::Now().routines;
    const size_t count = all.size();
    // Does not look at waitsFrom, so a routine that began to wait in this frame still goes on in
    // it.
    for (size_t i = 0; i < count; ++i)
        if (!all[i].ended && !all[i].executing && all[i].frame.promise().wait.what == RoutineWait::For::EndOfFrame)
            Resume(all[i].id);
}

// ---- delayed calls -------------------------------------------------------------------------------------------------

static void Insert(PendingCall call) {
    // Keeps the list sorted, which lets RunCalls stop at the first entry not yet due. Of two calls
    // due at 3.0, number 5 stays ahead of number 8.
    auto& all = Now().calls;
    all.insert(std::upper_bound(all.begin(), all.end(), call,
                                [](const PendingCall& a, const PendingCall& b) {
                                    return a.due != b.due ? a.due < b.due : a.number < b.number;
                                }),
               call);
}

// A negative delay counts as none. Even then, a call scheduled from within RunCalls gets too high
// a number to run in that round.
void Component::Schedule(const Action<>& call, float seconds, float every) {
    Insert({call, Time::Now() + std::max(seconds, 0.f), every, ++Now().lastCall});
}
void Component::Unschedule(const Action<>& call) {
    std::erase_if(Now().calls, [&](const PendingCall& one) { return one.call == call; });
}
bool Component::IsScheduled(const Action<>& call) const {
    return std::any_of(Now().calls.begin(), Now().calls.end(), [&](const PendingCall& one) { return one.call == call; });
}

void Life::RunCalls() {
    auto&          all  = ::engine::Now().calls;
    const uint64_t last = ::engine::Now().lastCall;  // what is asked for meanwhile waits for the next frame
    const double   now  = Time::Now() + 1e-6;
    for (size_t i = 0; i < all.size() && all[i].due <= now;) {
        if (all[i].number > last) {
            ++i;
            continue;
        }
        const PendingCall one = all[i];
        // Taken out, and put back if it repeats, before it is called, so that the call can
        // unschedule itself.
        all.erase(all.begin() + static_cast<ptrdiff_t>(i));
        if (!one.call) continue;
        // Counts on from the due time and not from now, so repeats do not drift and missed ones
        // are made up: due 1.0, every 0.5 and now 2.1 gives runs for 1.0, 1.5 and 2.0, leaving
        // 2.5. With an interval of zero the old number would be due again without end, so it gets
        // a new one that waits for the next round.
        if (one.every >= 0)
            Insert({one.call, one.due + one.every, one.every, one.every > 0 ? one.number : ++::engine::Now().lastCall});
        one.call();
        i = 0;  // the call may have changed the list
    }
}

// ---- news from outside ---------------------------------------------------------------------------------------------

void Life::CollisionEnter(Component& receiver, Collider& other, Vec3 point, Vec3 relativeVelocity) {
    if (receiver.running)
        Guarded(receiver, "OnCollisionEnter", [&] { receiver.OnCollisionEnter(other, point, relativeVelocity); });
}
void Life::TriggerEnter(Component& receiver, Collider& other) {
    if (receiver.running) Guarded(receiver, "OnTriggerEnter", [&] { receiver.OnTriggerEnter(other); });
}
void Life::TriggerExit(Component& receiver, Collider& other) {
    if (receiver.running) Guarded(receiver, "OnTriggerExit", [&] { receiver.OnTriggerExit(other); });
}
void Life::AppPaused(bool paused) {
    ForAllWoken(
        *Scene(),
        [](Component& component, bool now) {
            // Asked at the visit, since an earlier component's hook may have stopped this one.
            if (component.running) Guarded(component, "OnAppPaused", [&] { component.OnAppPaused(now); });
        },
        paused);
}
void Life::AppFocus() {
    ForAllWoken(
        *Scene(),
        [](Component& component, bool) {
            if (component.running) Guarded(component, "OnAppFocus", [&] { component.OnAppFocus(); });
        },
        false);
}
// Unlike the other news, this also reaches woken components that are not running.
void Life::AppQuit() {
    ForAllWoken(
        *Scene(), [](Component& component, bool) { Guarded(component, "OnAppQuit", [&] { component.OnAppQuit(); }); }, false);
}

}  // namespace engine
