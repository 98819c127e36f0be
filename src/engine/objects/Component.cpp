/*
 * Forwards a component's calls to its owner object or to Life, and runs listed operations by name.
 * Switching the component and its routines ends in Life. Send and CallLater both look the name up
 * in the class info, so that must be set first; one calls at once, the other hands the call to
 * Schedule.
 */
#include "engine/objects/Component.h"

#include "engine/log/Log.h"
#include "engine/objects/Life.h"

namespace engine {

// A null owner or one that is no component fails the cast, and then only the given text is logged.
void LogEscaped(const Linked* owner, std::string_view what, const std::exception& error) {
    const auto* component = dynamic_cast<const Component*>(owner);
    LogEscaped(component ? detail::Join(component->Owner()->Path(), " ", component->Class().name, ".", what) : std::string(what),
               error);
}

void Component::SetEnabled(bool now) {
    if (enabled == now) return;
    enabled = now;
    Life::Refresh(*this);
}

void               Component::SetActive(bool active) { owner->SetActive(active); }
bool               Component::IsActive() const { return owner->IsActive(); }
const std::string& Component::Name() const { return owner->Name(); }

RoutineHandle Component::Run(Routine routine) { return Life::StartRoutine(*this, std::move(routine)); }
void          Component::Stop(RoutineHandle handle) { Life::EndRoutine(handle.id); }
void          Component::StopAll() { Life::EndRoutines(*this); }

bool          RoutineHandle::IsRunning() const { return Life::IsRunning(id); }
RoutineHandle Routine::promise_type::await_transform(Routine other) { return owner->Run(std::move(other)); }

// True means the operation is listed, even if it threw: the exception is logged here and goes no
// further.
bool Component::Send(std::string_view name, const Argument& argument) {
    const Operation* operation = info->FindOperation(name);
    if (!operation) return false;
    try {
        operation->call(this, argument);
    } catch (const std::exception& error) { LogEscaped(this, name, error); }
    return true;
}

bool Component::CallLater(std::string_view name, float seconds) {
    const Operation* operation = info->FindOperation(name);
    if (!operation) return false;
    // The operation travels as a raw pointer into the class's operation list, so that list must
    // not change while a call is pending. An operation with a parameter gets its type's default,
    // because the argument is empty.
    const auto call = [](void* self, const void* data) {
        static_cast<const Operation*>(data)->call(static_cast<Component*>(static_cast<Linked*>(self)), {});
    };
    Schedule(Action<>(this, call, operation), seconds, -1);
    return true;
}

}  // namespace engine
