#pragma once

#include "engine/formats/Json.h"

namespace bowling::ZephynEvents {

/// Publishes what the analytics service answers, item by item: "cms" and "norva" with a Key (or Trial) and its Value, "optimove"
/// and "feature". After an event that was sent alone a summary follows under that event's name.
void send(const engine::Json& reply, const std::string& vipEventName);

}  // namespace bowling::ZephynEvents
