// The base of everything that lives on a scene object: its hooks, routines and delayed calls.
#pragma once

#include "engine/objects/Fields.h"
#include "engine/objects/Routine.h"

namespace engine {

class Collider;
class Object;

/// Overriding a step hook is what subscribes to it: classes that don't cost nothing per frame.
class Component : public Linked {
public:
    Component() = default;

    Object*          Owner() const { return owner; }
    const ClassInfo& Class() const { return *info; }

    /// The component's own switch, apart from the object's.
    bool IsEnabled() const { return enabled; }
    void SetEnabled(bool enabled);
    /// Active in the tree and enabled.
    bool IsActiveAndEnabled() const { return running; }

    /// Short for the same on the owner.
    void               SetActive(bool active);
    bool               IsActive() const;
    const std::string& Name() const;

    /// Runs the routine up to its first wait. On an inactive object nothing happens and the handle is an ended one.
    RoutineHandle Run(Routine routine);
    void          Stop(RoutineHandle handle);
    void          StopAll();

    /// Calls a method later, in game time; calls survive deactivation and end with the owner. A second call does not
    /// replace the first.
    template <auto Method>
    void CallLater(float seconds) {
        Schedule(ActionFor<Method>(), seconds, -1);
    }
    template <auto Method>
    void Repeat(float first, float every) {
        Schedule(ActionFor<Method>(), first, every);
    }
    /// All pending calls of the method.
    template <auto Method>
    void Cancel() {
        Unschedule(ActionFor<Method>());
    }
    template <auto Method>
    bool IsPending() const {
        return IsScheduled(const_cast<Component*>(this)->ActionFor<Method>());
    }
    /// The same for a listed operation; false if there is none of that name.
    bool CallLater(std::string_view operation, float seconds);

    /// Does the class list the operation?
    bool Send(std::string_view operation, const Argument& argument = {});

private:
    friend class Object;
    friend class Life;
    friend class TreeCopy;
    friend struct ClassInfo;

    // ---- the hooks, in the order of a life
    virtual void Wake() {}       ///< once, when the object first becomes active, before the activating call returns
    virtual void OnEnabled() {}  ///< every time it becomes active in the tree
    virtual void Start() {}      ///< once, before its first step of any kind and before it is first drawn
    virtual void PhysicsStep() { LacksStep(0); }
    virtual void Step() { LacksStep(1); }
    virtual void LateStep() { LacksStep(2); }
    virtual void OnCollisionEnter(Collider& other, Vec3 point, Vec3 relativeVelocity) {
        (void)other, (void)point, (void)relativeVelocity;
    }
    virtual void OnTriggerEnter(Collider& other) { (void)other; }
    virtual void OnTriggerExit(Collider& other) { (void)other; }
    virtual void OnAppPaused(bool paused) { (void)paused; }
    virtual void OnAppFocus() {}
    virtual void OnAppQuit() {}
    virtual void OnDisabled() {}
    virtual void OnDestroyed() {}  ///< only if it ever woke

    template <auto Method>
    Action<> ActionFor() {
        return Bind<Method>(static_cast<typename MethodTraits<Method>::Class*>(this));
    }
    void Schedule(const Action<>& call, float seconds, float every);
    void Unschedule(const Action<>& call);
    bool IsScheduled(const Action<>& call) const;
    void LacksStep(int pass);

    Object*          owner   = nullptr;
    const ClassInfo* info    = nullptr;
    bool             enabled = true, running = false, woken = false, started = false, waitsForStart = false, hasRoutines = false;
    bool             inPass[3]  = {};
    uint64_t         activation = 0;  // which one of its activations the step passes have listed
};

}  // namespace engine
