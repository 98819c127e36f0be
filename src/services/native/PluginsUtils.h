// Two things that the publisher's modules ask of every game, and how they reach its thread.
#pragma once

#include "engine/loop/Loop.h"

namespace bowling {

namespace PluginsUtils {
inline bool        IsDevelopmentBuild() { return false; }
inline const char* GetApplicationId() { return "com.pinparade.bowling"; }
}  // namespace PluginsUtils

/// The modules call back on threads of their own; the game hears of it in its next frame.
class CallbackEvents {
public:
    void AddEvent(std::function<void()> evt) const {
        if (evt) engine::Post(std::move(evt));
    }
};

}  // namespace bowling
