// The engine's side of a component's life: who wakes, steps and ends when. Game code does not need it.
#pragma once

#include "engine/objects/Object.h"

#include <functional>

namespace engine {

class Life {
public:
    enum Pass { Physics, Frame, Late };

    static void RunStarts();
    static void RunPass(Pass pass);
    static void RunRoutines();
    static void RunEndOfFrame();
    static void RunCalls();
    static void FreeDestroyed();
    static void Clear();

    static void CollisionEnter(Component& receiver, Collider& other, Vec3 point, Vec3 relativeVelocity);
    static void TriggerEnter(Component& receiver, Collider& other);
    static void TriggerExit(Component& receiver, Collider& other);
    static void AppPaused(bool paused);
    static void AppFocus();
    static void AppQuit();

    /// What lies below never wakes: the originals that copies are made of.
    static Object* Templates();
    static Object* Scene();

private:
    friend class Component;
    friend class Object;

    static void RefreshActivity(Object& object);
    static void Activate(Object& object);
    static void Deactivate(Object& object);
    static void MarkActive(Object& object, bool active, std::vector<Ref<Component>>& met);
    static void WakeUp(Component& component);
    static void Refresh(Component& component);  // running or not, after a change of activity or of its own switch
    static void Retire(Object& object);
    static void Free(Object& object);
    static void ForAllWoken(const Object& below, void (*visit)(Component&, bool), bool argument);
    static bool Has(const Component& component, Pass pass, uint64_t activation);

    static RoutineHandle StartRoutine(Component& owner, Routine routine);
    static void          Resume(uint64_t id);
    static void          EndRoutine(uint64_t id);
    static void          EndRoutines(const Component& owner);
    static bool          IsRunning(uint64_t id);
    friend struct RoutineHandle;
};

}  // namespace engine
