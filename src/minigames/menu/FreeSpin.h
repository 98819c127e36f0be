// One spin of the slot machine is free in a while.
#pragma once

#include "engine/time/DateTime.h"

#include <string>

namespace bowling::FreeSpin {

/// Looks at the clock: once the time has come the account knows of the free spin, without any message. Whether it is granted the
/// game server says when it is played.
void Notice();
/// That there is one, or how long it takes.
std::string Line();

}  // namespace bowling::FreeSpin
