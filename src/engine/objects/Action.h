// Callbacks that fall silent when their owner is gone.
#pragma once

#include "engine/objects/Ref.h"

#include <exception>
#include <string_view>
#include <tuple>
#include <type_traits>
#include <vector>

namespace engine {

/// Tells whose hook, operation or callback has thrown; whoever called it goes on.
void LogEscaped(const Linked* owner, std::string_view what, const std::exception& error);

template <auto Method>
struct MethodTraits;
template <class Owner, class Result, class... Params, Result (Owner::*Method)(Params...)>
struct MethodTraits<Method> {
    using Class                   = Owner;
    using Arguments               = std::tuple<Params...>;
    static constexpr size_t Count = sizeof...(Params);
};
template <class Owner, class Result, class... Params, Result (Owner::*Method)(Params...) const>
struct MethodTraits<Method> {
    using Class                   = const Owner;
    using Arguments               = std::tuple<Params...>;
    static constexpr size_t Count = sizeof...(Params);
};

/// A method and the object it belongs to, on its way into an Action.
template <auto Method>
struct Bound {
    typename MethodTraits<Method>::Class* owner;
};

/// `button->click += Bind<&PanelTip::OnClose>(this)`. The method may take fewer arguments than are passed.
template <auto Method>
Bound<Method> Bind(typename MethodTraits<Method>::Class* owner) {
    return {owner};
}

/// One callback: a method and its owner. The owner is an engine object, held weakly, or a plain object that lives for
/// the whole run. Calling an empty one, or one whose owner is gone, does nothing. What it throws goes to the log, not to the
/// caller.
template <class... Args>
class Action {
public:
    using Thunk = void (*)(void* owner, const void* data, Args... args);

    constexpr Action() = default;
    constexpr Action(std::nullptr_t) {}

    template <auto Method>
    Action(Bound<Method> bound) {
        using Class = typename MethodTraits<Method>::Class;
        if (!bound.owner) return;
        if constexpr (std::is_base_of_v<Linked, std::remove_const_t<Class>>) {
            linked = Ref<Linked>(const_cast<std::remove_const_t<Class>*>(bound.owner));
            call   = [](void* owner, const void*, Args... args) {
                Invoke<Method>(static_cast<Class*>(static_cast<Linked*>(owner)), std::forward_as_tuple(args...));
            };
        } else {
            plain = const_cast<std::remove_const_t<Class>*>(bound.owner);
            call  = [](void* owner, const void*, Args... args) {
                Invoke<Method>(static_cast<Class*>(owner), std::forward_as_tuple(args...));
            };
        }
    }
    /// For the engine's own binders: a function that also gets `data`, which must outlive the run.
    Action(Linked* owner, Thunk call, const void* data) : linked(owner), call(call), data(data) {}

    void operator()(Args... args) const {
        Linked* const object = linked;
        void* const   owner  = plain ? plain : object;
        if (!owner) return;
        try {
            call(owner, data, args...);
        } catch (const std::exception& error) { LogEscaped(object, "callback", error); }
    }
    /// Is there somebody who would hear it?
    explicit operator bool() const { return call && (plain || linked); }
    /// Equal when owner and method are equal.
    friend bool operator==(const Action& a, const Action& b) {
        return a.call == b.call && a.plain == b.plain && a.data == b.data && a.linked.SameAs(b.linked);
    }

    Ref<Linked> linked;  // read by the copy of a tree, which points it to the copied owner

private:
    template <auto Method, class Class, class Tuple>
    static void Invoke(Class* owner, Tuple&& args) {
        [&]<size_t... I>(std::index_sequence<I...>) { (owner->*Method)(std::get<I>(std::forward<Tuple>(args))...); }
        (std::make_index_sequence<MethodTraits<Method>::Count>{});
    }

    void*       plain = nullptr;
    Thunk       call  = nullptr;
    const void* data  = nullptr;
};

/// A list of callbacks, called in the order of adding. Raising walks a copy, so handlers may add, remove and destroy.
template <class... Args>
class Event {
public:
    using Handler = Action<Args...>;

    /// Replaces all handlers.
    Event& operator=(const Handler& handler) {
        handlers.clear();
        return *this += handler;
    }
    Event& operator+=(const Handler& handler) {
        if (handler) handlers.push_back(handler);
        return *this;
    }
    /// Removes the handler once, if it is there.
    Event& operator-=(const Handler& handler) {
        for (auto it = handlers.begin(); it != handlers.end(); ++it)
            if (*it == handler) {
                handlers.erase(it);
                break;
            }
        return *this;
    }
    void Clear() { handlers.clear(); }
    bool IsEmpty() const { return handlers.empty(); }

    void operator()(Args... args) const {
        constexpr size_t Usual = 4;  // most events have one or two handlers: no allocation for them
        if (handlers.size() <= Usual) {
            Handler copy[Usual];
            size_t  count = 0;
            for (const Handler& handler : handlers) copy[count++] = handler;
            for (size_t i = 0; i < count; ++i) copy[i](args...);
        } else {
            for (const Handler& handler : std::vector<Handler>(handlers)) handler(args...);
        }
    }

    std::vector<Handler> handlers;
};

}  // namespace engine
