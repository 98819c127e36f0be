#pragma once

namespace bowling {

/// How much of the game's thread a thousand matches take at real pace; prints it as JSON. Sockets have a thread of their own.
int BenchLanes();

}  // namespace bowling
