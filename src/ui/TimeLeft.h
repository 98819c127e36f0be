// How long something still takes, in the player's language. Phrases around it take the whole as one value: "Ends in {0}".
#pragma once

#include "engine/time/DateTime.h"

#include <string>

namespace bowling::TimeLeft {

/// To watch: "2 d 03:04:05", "03:04:05", and "04:05" in the last hour.
std::string        Clock(engine::TimeSpan left);
inline std::string Clock(double seconds) { return Clock(engine::TimeSpan::FromSeconds(seconds)); }
/// To know: "2 d 3 h", "3 h 4 min", "4 min". What is not over yet takes a minute at least.
std::string Words(engine::TimeSpan left);

}  // namespace bowling::TimeLeft
