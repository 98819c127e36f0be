// Things that take time, written like a recipe: a coroutine that belongs to a component.
#pragma once

#include <coroutine>
#include <cstdint>
#include <memory>
#include <type_traits>
#include <utility>

namespace engine {

class Component;

/// What a routine waits for.
struct RoutineWait {
    enum class For { NextFrame, Time, EndOfFrame, Condition, Routine } what = For::NextFrame;
    float seconds                                                           = 0;
    bool (*test)(void* closure)                                             = nullptr;
    void*    closure                                                        = nullptr;
    uint64_t routine                                                        = 0;
};

/// Names a routine that was started; an ended one stays harmless.
struct RoutineHandle {
    uint64_t id = 0;
    bool     IsRunning() const;

    bool await_ready() const { return !IsRunning(); }
    template <class Promise>
    void await_suspend(std::coroutine_handle<Promise> frame) const {
        frame.promise().wait = {.what = RoutineWait::For::Routine, .routine = id};
    }
    void await_resume() const {}
};

/// A member function of a component that returns this may `co_await`; `Run` starts it.
class [[nodiscard]] Routine {
public:
    struct promise_type {
        RoutineWait wait;
        Component*  owner = nullptr;

        Routine             get_return_object() { return Routine(std::coroutine_handle<promise_type>::from_promise(*this)); }
        std::suspend_always initial_suspend() { return {}; }
        std::suspend_always final_suspend() noexcept { return {}; }
        void                return_void() {}
        void                unhandled_exception() { throw; }
        /// `co_await Other()` starts the other routine on the same component and goes on when it has ended.
        RoutineHandle await_transform(Routine other);
        template <class Awaiter>
        Awaiter&& await_transform(Awaiter&& awaiter) {
            return std::forward<Awaiter>(awaiter);
        }
    };
    using Frame = std::coroutine_handle<promise_type>;

    Routine(Routine&& other) noexcept : frame(std::exchange(other.frame, {})) {}
    Routine(const Routine&) = delete;
    ~Routine() {
        if (frame) frame.destroy();
    }

    Frame Release() { return std::exchange(frame, {}); }

private:
    explicit Routine(Frame frame) : frame(frame) {}
    Frame frame;
};

/// Goes on in a later frame, never in this one.
struct NextFrame {
    NextFrame() {}
    bool await_ready() const { return false; }
    void await_suspend(Routine::Frame frame) const { frame.promise().wait = {.what = RoutineWait::For::NextFrame}; }
    void await_resume() const {}
};

/// Goes on after so much game time.
class Seconds {
public:
    explicit Seconds(float seconds) : seconds(seconds) {}
    bool await_ready() const { return false; }
    void await_suspend(Routine::Frame frame) const {
        frame.promise().wait = {.what = RoutineWait::For::Time, .seconds = seconds};
    }
    void await_resume() const {}

private:
    float seconds;
};

/// Goes on when the frame is drawn and not yet shown.
struct EndOfFrame {
    EndOfFrame() {}
    bool await_ready() const { return false; }
    void await_suspend(Routine::Frame frame) const { frame.promise().wait = {.what = RoutineWait::For::EndOfFrame}; }
    void await_resume() const {}
};

/// Goes on as soon as the condition holds: tested at once, then every frame. The compiler frees captured texts and lists
/// twice inside a `co_await`, so capture by reference: the routine's frame lives on while it waits.
template <class Condition>
class Until {
public:
    static_assert(std::is_trivially_destructible_v<Condition>, "capture by reference: [&]");

    explicit Until(Condition condition) : condition(condition) {}
    bool await_ready() { return condition(); }
    void await_suspend(Routine::Frame frame) {
        frame.promise().wait = {.what    = RoutineWait::For::Condition,
                                .test    = [](void* closure) -> bool { return (*static_cast<Condition*>(closure))(); },
                                .closure = std::addressof(condition)};
    }
    void await_resume() const {}

private:
    Condition condition;
};

}  // namespace engine
