// How modules of the publisher tell each other something without knowing each other.
#pragma once

#include "engine/formats/Json.h"
#include "engine/loop/Loop.h"
#include "engine/objects/Action.h"

#include <map>

namespace bowling {

/// Events by name, each with one value. For the main thread.
class EventDispatcher {
public:
    using Callback = engine::Action<const std::string&, const engine::Json&>;

    static EventDispatcher& GlobalInstance() {
        static EventDispatcher bus;
        return bus;
    }
    void AddSubscriber(const std::string& evt, const Callback& callback) { subscribers[evt] += callback; }
    void Publish(const std::string& evt, const engine::Json& argument) {
        if (const auto found = subscribers.find(evt); found != subscribers.end()) found->second(evt, argument);
    }

private:
    std::map<std::string, engine::Event<const std::string&, const engine::Json&>> subscribers;
};

namespace MainThreadDispatcher {
/// At once if this is the main thread, else in the next frame.
inline void Invoke(const std::function<void()>& action) { engine::IsMainThread() ? action() : engine::Post(action); }
}  // namespace MainThreadDispatcher

}  // namespace bowling
